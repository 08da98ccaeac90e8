#!/bin/sh
# What the player has chosen outlasts the client: killed after the page of settings has closed or in a battle, or at any time when its
# terminal closes.
tests=$(dirname "$(readlink -f "$0")")/..

# A program that is killed right after its start leaves no services behind, which would keep out the next one.
world=$PWD/test-data/killed/start
rm -rf "$world"
mkdir -p "$world"
for time in 0.05 0.08 0.11 0.14 0.17 0.2 0.3 0.5; do
  ./local "$world" data ./client --fast > "$world/told.txt" 2>&1 &
  sleep $time
  kill -KILL $!
  wait $!
  flock --wait 20 "$world/clients.lock" true || { echo "The services never end after $time s."; exit 1; }
done

# play_until TEXT SIGNAL [SERVICES]: runs the walk in $files, and ends it when it has said this.
play_until() {
  said=$1 signal=$2
  shift 2
  "$@" ./client --fast --library "$tests/walk.lua" --lua "$files/walk.lua" > "$files/told.txt" 2>&1 &
  for _ in $(seq 600); do
    grep -q "$said" "$files/told.txt" && break
    sleep 0.1
  done
  kill -"$signal" $!
  wait $!
}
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
  play_until "switched off" "$1" env --default-signal=HUP XDG_DATA_HOME="$files"
  grep -q 'MusicOn": 0' "$files"/*/settings.json || { cat "$files"/*/settings.json; echo "After $1 the music plays again."; exit 1; }
done

# Started with nohup, it outlasts its terminal.
files=$PWD/test-data/killed/nohup
rm -rf "$files"
mkdir -p "$files"
cat > "$files/walk.lua" <<'END'
print("begun")
local last = os.time() + 2
while os.time() < last do wait(NextFrame) end
Frame.Quit(7)
END
play_until "begun" HUP env --ignore-signal=HUP XDG_DATA_HOME="$files"
[ $? = 7 ] || { echo "It has ended with its terminal."; exit 1; }

files=$PWD/test-data/killed/battle
rm -rf "$files"
mkdir -p "$files"
cat > "$files/walk.lua" <<'END'
login()
ProfileMgr.LocalUserProfile():SetPlane1(102)
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded end)
print("in the air")
wait(Seconds(1e9))
END
play_until "in the air" KILL ./local "$files" data
grep -q '_Plane1": 102' "$files/players/me/settings.json" || { echo "He has lost his choice of planes."; exit 1; }
