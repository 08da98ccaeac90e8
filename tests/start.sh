#!/bin/sh
# Before all others the client packs the content, which most of them load, and runs a script. A wait of 0.05 s takes three
# frames; the exit code tells that the script came to its end.
tests=$(dirname "$(readlink -f "$0")")
mkdir -p test-data
cat > test-data/start.lua <<'END'
local before = Clock.FrameCount()
coroutine.yield(Seconds(0.05))
assert(Clock.FrameCount() - before == 3)
Frame.Quit(7)
END
./client --content "$tests/../content" --headless --seconds 20 --writable test-data/start --lua test-data/start.lua
[ $? = 7 ]
