#!/bin/sh
# Includes that go up the floors of ARCHITECTURE.md stand in floors.txt.
here=$(dirname "$(readlink -f "$0")")
cd "$here/../../src" || exit 1
grep -r '^#include "' --include='*.h' --include='*.cpp' -- */ | sed 's|:#include "| |; s|".*||' | awk '
  BEGIN {
    split("engine|core config text pages|server platform profiles messaging activities|app net battle hangar|ui dev", rows, "|")
    for (row in rows) { count = split(rows[row], names, " "); for (i = 1; i <= count; i++) floors[names[i]] = row }
  }
  function floor(file) { sub(/^ui\/(pages|binding|widgets)\//, "pages/", file); sub(/\/.*/, "", file); return floors[file] }
  floor($2) > floor($1)' | LC_ALL=C sort | diff "$here/floors.txt" - && exit
echo "Does what goes up belong further down? Read \"Floors\" in ARCHITECTURE.md, then change floors.txt."
exit 1
