#!/bin/sh
# Downloads voices, records them like the app, and trains an ear. All intermediate files are written to the given
# folder.
set -e
here=$(cd "$(dirname "$0")" && pwd)
project="$here/../../../.."
mkdir -p "$1/voices"
cd "$1"
work=$PWD
(cd voices && apt-get download tuxpaint-stamps-default ktuberling-data klettres-data pocketsphinx-testdata \
  asterisk-core-sounds-fr-g722 asterisk-core-sounds-it-g722 asterisk-core-sounds-ru-g722 &&
  for package in *.deb; do dpkg-deb -x "$package" . && rm "$package"; done)
(cd "$project" && npx tsx "$here/words.ts" "$work")
export OMP_NUM_THREADS=1 OPENBLAS_NUM_THREADS=1
python3 "$here/collect.py"
for part in 0 1 2 3; do (cd "$project" && npx tsx "$here/record.ts" "$work" $part 4) & done
wait
python3 "$here/teach.py" label
python3 "$here/teach.py" features
for part in 0 1 2 3; do python3 "$here/teach.py" learn "${MINUTES:-60}" $part 4 & done
wait
python3 "$here/teach.py" write "$here/../model/second-ear"
