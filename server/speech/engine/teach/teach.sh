#!/bin/sh
# Fetches voices, records them as the app does, and teaches the ear. The folder is for everything in between.
set -e
here=$(cd "$(dirname "$0")" && pwd)
mkdir -p "$1/voices"
cd "$1"
(cd voices && apt-get download tuxpaint-stamps-default ktuberling-data klettres-data pocketsphinx-testdata \
  asterisk-core-sounds-fr-g722 asterisk-core-sounds-it-g722 asterisk-core-sounds-ru-g722 &&
  for package in *.deb; do dpkg-deb -x "$package" . && rm "$package"; done)
python3 "$here/collect.py"
(cd "$here/../../../.." && npx tsx "$here/record.ts" "$OLDPWD")
export OMP_NUM_THREADS=1
python3 "$here/teach.py" features
python3 "$here/teach.py" begin "${MINUTES:-5}"
for round in 1 2; do
  for part in 1 2 3 4 5 6; do python3 "$here/teach.py" refine "${MINUTES:-5}" $part & done
  wait
  python3 "$here/teach.py" join
done
python3 "$here/teach.py" write "$here/../model/ear"
