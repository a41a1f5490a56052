import type { Reporter, TestModule } from 'vitest/node';

/** Lists the roads that passed only at the second try, because such a road may hide a fault. */
export default class SecondTries implements Reporter {
  onTestRunEnd(modules: readonly TestModule[]) {
    const tests = modules.flatMap((module) => [...module.children.allTests()]);
    const flaky = tests.filter((test) => test.diagnostic()?.flaky);
    if (flaky.length === 0) return;
    console.log(
      `Passed only at the second try:\n${flaky.map((test) => `  ${test.module.relativeModuleId}: ${test.fullName}`).join('\n')}`,
    );
  }
}
