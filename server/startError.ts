/** An error whose message tells the person who starts the server what to do: no stack is printed. */
export class StartError extends Error {}
