#!/bin/sh
# Two players in one world: each has his own purchase, also after both clients and the services were killed.
tests=$(dirname "$(readlink -f "$0")")/..
world=$PWD/test-data/two-players
rm -rf "$world"
mkdir -p "$world"

# play PLAYER WEAPON END: buys a pack of the weapon, and tells how many there are now.
play() {
  cat > "$world/$1.lua" <<END
login()
local weapons = ProfileMgr.WeaponProfile()
local before = weapons:GetAmount($2)
weapons:RequestPurchase($2, 1, false)
await("the weapon", function() return weapons:GetAmount($2) > before end)
print("$1 has " .. weapons:GetAmount($2))
$3
END
  exec ./local "$world" data ./client --player "$1" --fast --library "$tests/walk.lua" --lua "$world/$1.lua"
}
# has FILE TEXT: until the client has told it, for a minute.
has() {
  for _ in $(seq 600); do
    grep -qs -e "$2" "$1" && return
    sleep 0.1
  done
  cat "$1"
  exit 1
}

# Where the services can't start, the player hears why, and his client ends.
mkdir -p "$world/odd/pace/folder"
./local "$world/odd" data ./client --fast > "$world/odd.txt" 2>&1 && exit 1
has "$world/odd.txt" "can.*pace"
has "$world/odd.txt" "services can't start"

# With --help one reads all options, and no world begins.
./local "$world/asked" data ./client --help > "$world/help.txt"
has "$world/help.txt" "--experienced"
has "$world/help.txt" "--headless"
[ ! -e "$world/asked" ] || exit 1

# Also among newcomers a pilot may begin for whom everything is open. Others find him by his name.
echo "login() assert(UserProfile.Inst().Level == 15 and UserProfile.Inst().UserAlias == 'Ida') done()" > "$world/pilot.lua"
./local "$world" data ./client --new-player --experienced --player Ida --fast \
  --library "$tests/walk.lua" --lua "$world/pilot.lua"
[ $? = 7 ] || exit 1

# A player who has begun as a newcomer stays one, and is told so.
ann() { XDG_DATA_HOME=$world/home ./local "$world/build" data ./client --at-home --player Ann "$@" --fast --seconds 1 2>&1; }
ann
ann --experienced | grep "Ann began as a newcomer" || exit 1

play Eve 12 "wait(Seconds(1e9))" > "$world/eve.txt" 2>&1 &
eve=$!
play Bob 13 "wait(Seconds(1e9))" > "$world/bob.txt" 2>&1 &
bob=$!
trap 'kill $eve $bob' EXIT  # also where this fails
has "$world/eve.txt" "Eve has 240"
has "$world/bob.txt" "Bob has 150"

# No request fills the memory of the services. Only of a plain body they know the length.
lines=$(yes 'A: 0123456789012345678901234567890123456789\r\n' | head -n 1500 | tr -d '\n')
address=$(grep -o -m 1 '127.0.0.1:[0-9]*' "$world/addresses.json")
for header in "Content-Length: 2000000" "Content-Length: 5\r\nContent-Encoding: gzip" "Transfer-Encoding: chunked" \
  "A: b" "${lines}Content-Length: 0"; do
  bash -c "exec 3<> /dev/tcp/${address%:*}/${address#*:}
    (printf 'POST /user/login HTTP/1.1\r\nHost: x\r\n$header\r\n\r\n' && head -c 2000000 /dev/zero) >&3 2> /dev/null
    head -n 1 <&3" | grep "^HTTP/1.1 4" || { echo "$header is read."; exit 1; }
done
(play Eve 12 "done()") 2>&1 | grep "Another client plays" || exit 1
kill -9 $eve $bob "$(cat "$world/services.lock")"
wait $eve $bob 2> /dev/null  # a killed program takes some time to go
trap - EXIT

# Nobody else on this machine may look into the world, also where an older version has let him.
closed() {
  open=$(find "$world"/players* "$world"/services* -maxdepth 0 -perm /077)
  [ -z "$open" ] || { ls -ld $open; exit 1; }
}
closed
chmod -R go+rwX "$world"/players* "$world"/services*

(play Eve 12 "done()") | grep "Eve has 480" || exit 1
closed
(play Bob 13 "done()") | grep "Bob has 270" || exit 1

# The services end with the last client. In some containers nobody collects what has ended.
running() {
  read -r services < "$world/services.lock"  # leaves out the spaces behind the number
  grep -qs '^State:.[^Z]' "/proc/$services/status"
}
for _ in $(seq 100); do
  running || break
  sleep 0.1
done
running && echo "The services still run." && exit 1

# A damaged world goes on from its older copy, and the player hears of it.
echo "{" > "$world/players.json"
(play Eve 12 "done()") > "$world/eve.txt" 2>&1
grep "players.json.* can't be read" "$world/eve.txt" && grep "Eve has 720" "$world/eve.txt"
