#!/bin/sh
# A client that ends in the middle of a battle comes back to it with its next login, also when nobody else is in its world. The
# battle takes five minutes, as fast clocks run on while the game loads again.
tests=$(dirname "$(readlink -f "$0")")/.. world=$PWD/test-data/net/restart
rm -rf "$world"
mkdir -p "$world"
cat > "$world/fight.lua" <<'END'
Scenes.Load("Level0")
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
local room = GameRoomMgr.Inst()
await("his place", function() return room:IsInBattle() or PageMgr.IsPageActice("MainPage") end)
if not room:IsInBattle() then
  print("begins")
  SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_4V4, {101, 102, 103})
  RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_4V4, 0, nil, 0, true)
end
await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield end, 300)
local own = await("the plane", function()
  local player = BattlefieldMgr.Inst().Player
  return player and player.Bridge and player
end)
assert(room.GameMode == GameMode.REALTIME_VER_4V4 and own.ActorNr == 1)
wait(Seconds(5))
done()
END
fight() {
  ./local "$world" data ./client --quiet --fast --seed 1 --seconds 2000 --library "$tests/walk.lua" --lua "$world/fight.lua" \
    > "$world/told.txt"
  [ $? = 7 ] || { cat "$world/told.txt"; exit 1; }
}
fight
grep -q begins "$world/told.txt" || exit 1
fight
grep begins "$world/told.txt" && echo "He has found another battle." && exit 1
kill "$(cat "$world/services.lock")"  # they wait for him again
