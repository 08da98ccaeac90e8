#!/bin/sh
# The long tables are what their lists make of them: a number or text that was changed in a table alone would be lost with the next list.
root=$(dirname "$(readlink -f "$0")")/../..
copy=$PWD/test-data/tables
rm -rf "$copy"
mkdir -p "$copy/tools" "$copy/content"
cp -r "$root/tools/tables" "$copy/tools"
cp -r "$root/content/encrypted" "$root/content/languages" "$copy/content"
"$copy/tools/tables/make.py" || exit 1
for folder in encrypted languages; do
  diff -r "$root/content/$folder" "$copy/content/$folder" && continue
  echo "Made from the lists in tools/tables/: change these, then run make.py there. content/encrypted/configfile/README.md says which list makes what."
  exit 1
done
python3 "$root/tools/sound/ids.py" | diff "$root/content/audio/AudioConfig.json" - && exit
echo "Made from tools/sound/ids.py: change that, then run make.py there."
exit 1
