#!/bin/bash
# What is built already starts at once: CMake, Ninja and the packages are asked only when something has changed.
root=$(readlink -f "$(dirname "$0")/../..")
data=$PWD/test-data/setup checkout=$PWD/test-data/setup/checkout
rm -rf "$data"
mkdir -p "$data/tools" "$checkout"/{tools,src,content}
cp "$root"/tools/{setup,packages} "$checkout/tools"
ln -s /bin/true "$data/tools/cmake"
printf '#!/bin/sh\nsleep 0.1\necho built >> %s\ntest ! -e %s/src/wrong.cpp\n' "$data/log" "$checkout" > "$data/tools/ninja"
chmod +x "$data/tools/ninja"

# builds TIMES WHEN: two starts in a row have to build so often.
builds() {
  : > "$data/log"
  for _ in 1 2; do
    PATH=$data/tools:$PATH bash -c 'source "$0/tools/setup" && build build play' "$checkout" > "$data/told" 2>&1
  done
  [ "$(wc -l < "$data/log")" = "$1" ] || { cat "$data/told"; echo "$2: built $(wc -l < "$data/log") times, not $1"; exit 1; }
}
builds 1 "at first"
builds 0 "later"
touch "$checkout/src/new.cpp" && builds 1 "with a new file"
rm "$checkout/src/new.cpp" && builds 1 "without it"
touch "$checkout/content/table.json" && builds 0 "with other content"
touch "$checkout/src/wrong.cpp" && builds 2 "with a mistake"
mv "$checkout" "$data/moved" && checkout=$data/moved builds 1 "elsewhere"
