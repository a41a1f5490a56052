#!/bin/sh
# Builds recogniser.wasm from Debian's sources of PocketSphinx. Needs a "deb-src" line in apt's sources and
#   apt-get install dpkg-dev clang lld wasi-libc libclang-rt-14-dev-wasm32
set -e
here=$(cd "$(dirname "$0")" && pwd)
work=$(mktemp -d)
cd "$work"
apt-get source sphinxbase pocketsphinx
base=$(echo sphinxbase-*/)
pocket=$(echo pocketsphinx-*/)

mkdir shim
cat > shim/setjmp.h <<'END'
/* WebAssembly has no setjmp. The code calls longjmp only when memory runs out. */
typedef int jmp_buf[1];
#define setjmp(place) 0
#define longjmp(place, value) __builtin_trap()
END

clang --target=wasm32-wasi -mexec-model=reactor -O3 -ffast-math -msimd128 -w \
  -nostdlibinc -isystem shim -isystem /usr/include/wasm32-wasi -L/usr/lib/wasm32-wasi \
  -DHAVE_UNISTD_H -DHAVE_SYS_STAT_H -DHAVE_SYS_TYPES_H -DHAVE_SNPRINTF -D'popen(a,b)=NULL' -D'pclose(a)=0' \
  -D_WASI_EMULATED_MMAN -D_WASI_EMULATED_PROCESS_CLOCKS \
  -I"$base/include" -I"$base/include/sphinxbase" -I"$base/src/libsphinxbase/fe" -I"$base/src/libsphinxbase/lm" \
  -I"$pocket/include" -I"$pocket/src/libpocketsphinx" \
  "$here"/*.c \
  $(ls "$base"src/libsphinxbase/*/*.c | grep -v sbthread) "$pocket"src/libpocketsphinx/*.c \
  -lwasi-emulated-mman -lwasi-emulated-process-clocks \
  -Wl,--export=malloc -Wl,--export=free -Wl,--strip-all -Wl,-z,stack-size=1048576 \
  -o "$here/recogniser.wasm" 2>log || { cat log; exit 1; }
rm -r "$work"
ls -l "$here/recogniser.wasm"
