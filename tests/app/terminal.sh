#!/bin/sh
# A player's terminal stays calm: it has the line that says where the log is, and no more as long as nothing goes wrong.
rm -rf test-data/calm
told=$(./local test-data/calm data ./client --headless --seconds 3 2>&1)
echo "$told"
[ "$(echo "$told" | wc -l)" = 1 ] && [ -s test-data/calm/players/me/log.txt ] || exit 1

# A script that fails ends the client, also where the picture of it can't be written.
mkdir -p test-data/fails/failed.png
./client --writable test-data/fails --fast --seconds 3 --lua missing.lua
[ $? = 1 ]
