#!/bin/sh
# The player's settings outlast the client: killed after their page has closed, or at any time when its terminal closes.
tests=$(dirname "$(readlink -f "$0")")/..
for case in "KILL closed" "HUP open"; do
  set -- $case
  files=$PWD/test-data/killed/$1
  rm -rf "$files"
  mkdir -p "$files"
  cat > "$files/walk.lua" <<END
wait(Stage("MainPage"))
open("MainPage")
tap("MainPage/Canvas1/Top/Economy/Settings")
tap("PopPage_Setting/Panel/Body/Music/Switch")
if "$2" == "closed" then
  tap("PopPage_Setting/Panel/Btn_Close")
  closed("PopPage_Setting")
end
assert(not ProfileMgr.LocalSettings().MusicOn)
print("switched off")
wait(Seconds(1e9))
END
  ./client --writable "$files" --fast --library "$tests/walk.lua" --lua "$files/walk.lua" > "$files/told.txt" 2>&1 &
  for _ in $(seq 600); do
    grep -q "switched off" "$files/told.txt" && break
    sleep 0.1
  done
  kill -"$1" $!
  wait $!
  grep -q 'MusicOn": 0' "$files/settings.json" || { cat "$files/settings.json"; echo "After $1 the music plays again."; exit 1; }
done
