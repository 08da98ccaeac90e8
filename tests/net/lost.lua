-- A player who drops out of a battle comes back to it by himself. When it can't be reached, he is asked once, logs in anew,
-- and is in the hangar.
login()
local text, room, rooms = LanguageManager.GetValue, GameRoomMgr.Inst(), RealtimeClient.Rooms()
SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_1V1, {101, 102, 103})
RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_1V1, 0, nil, 0, true)
private(RoomClient)
await("his way into the room", function() return rooms._state == RoomState.Entering end)
DeviceClock.Pass(20)  -- the machine sleeps
await("the battle's scene", function() return Scenes.Find("Level4").Loaded end)
rooms:Lose("The line is cut.")  -- while the landscape loads
await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield end)
local player = await("the plane", function()
  local player = BattlefieldMgr.Inst().Player
  return player and player.Bridge and player
end)
await("the battle's clock", function() return BattlefieldMgr.Inst().GameTimeFromServer >= 1000 end, 15)

rooms:Disconnect()
await("a word of it", function() return PageMgr.IsPageActice("PopPage_WifiBroken") end)
closed("PopPage_WifiBroken")
assert(rooms.Current and not Tarn.TimeEx.IsPaused())
local place = player.Bridge:Position()
await("his flight", function() return (player.Bridge:Position() - place).Length > 100 end)

rooms._lastRoom, room.RoomName = "another one", "another one"  -- now there is no way back
rooms:Disconnect()
tap(text("Retry"))
await("the last word", function() return FindText(text("ReturnToHangar")) end)
open("SelectServerPage")
assert(not Tarn.TimeEx.IsPaused())
tap("SelectServerPage/Place/Btn_Start")
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
assert(not rooms.Current)

RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_1V1, 0, nil, 0, true)  -- nobody flies two battles at once
await("his battle", function()
  local player = BattlefieldMgr.Exist() and BattlefieldMgr.Inst().Player
  return room.FinishLoadBattlefield and player and player.Bridge
end)

-- The battle goes on at the device where the player's account has logged in last.
logInElsewhere()
assert(open("ConfirmPage").Message == text("KickedByAppMsg"))
done()
