#!/bin/sh
# In a folder with a blank in its name, too, the descriptions are only made when a header has changed.
describe=$(dirname "$(readlink -f "$0")")/../../tools/describe
mkdir -p 'test-data/a b'
cd 'test-data/a b' || exit 1
echo 'struct A {};' > A.h
"$describe" --root "$PWD" --out "$PWD/types.cpp" A.h
grep '/a\\ b/types.cpp: .*/a\\ b/A.h' types.cpp.d
