#!/bin/bash
# What is built already starts at once: CMake, Ninja and the packages are asked only when something has changed.
root=$(readlink -f "$(dirname "$0")/../..")
data=$PWD/test-data/setup checkout=$PWD/test-data/setup/checkout
rm -rf "$data"
mkdir -p "$data/tools" "$checkout"/{tools,src,content}
cp "$root"/tools/{setup,packages} "$checkout/tools"
ln -s /bin/true "$data/tools/cmake"
cat > "$data/tools/ninja" <<END
#!/bin/sh
sleep 0.1
echo built >> '$data/log'
touch "\$2/client" "\$2/local" "\$2/tests" "\$2/benchmarks"
test ! -e '$checkout/src/wrong.cpp'
END
chmod +x "$data/tools/ninja"

# builds TIMES WHEN [TARGET]: two starts in a row have to build so often.
builds() {
  : > "$data/log"
  for _ in 1 2; do
    PATH=$data/tools:$PATH bash -c 'source "$0/tools/setup" && build build "$1"' "$checkout" "${3-play}" \
      > "$data/told" 2>&1
  done
  local times
  times=$(wc -l < "$data/log")
  [ "$times" = "$1" ] || { cat "$data/told"; echo "$2: built $times times, not $1"; exit 1; }
}
builds 1 "at first"
builds 0 "later"
rm "$checkout/build/client" && builds 1 "without the client"
builds 1 "at the first test" all
rm "$checkout/build/tests" && builds 1 "without the tests" all
touch "$checkout/src/new.cpp" && builds 1 "with a new file"
rm "$checkout/src/new.cpp" && builds 1 "without it"
touch "$checkout/content/table.json" && builds 0 "with other content"
touch -d tomorrow "$checkout/src" "$checkout/build/done/play" && builds 1 "after a clock that was ahead"
header=$data/header.h
touch -d "1 minute ago" "$checkout/build/a.pch" && touch -d yesterday "$header" && echo "a.pch: ${header// /\\ }" > "$checkout/build/a.pch.d"
touch "$checkout/src" && builds 1 "with a new header"
[ ! -e "$checkout/build/a.pch" ] || { echo "What was precompiled before the header came is still there."; exit 1; }
touch "$checkout/src/wrong.cpp" && builds 2 "with a mistake"
mv "$checkout" "$data/moved" && checkout=$data/moved builds 1 "elsewhere"
