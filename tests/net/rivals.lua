-- Two players meet in a duel: each sees the other fly, and fall. Both hear the same result.
login()
local eve = partner("Eve", [[
  login()
  RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_1V1, 0, nil, 100, true)
  local room = GameRoomMgr.Inst()
  await("the battle", function()
    return room:IsInBattle() and room.FinishLoadBattlefield and BattlefieldMgr.Inst().OtherUnits[1]
  end)
  assert(room.MaxGameTime == 100000)
  local field = BattlefieldMgr.Inst()
  local other = field.OtherUnits[1]
  assert(other.ActorNr < 500 and other:IsMirror() and not field.Player:IsMirror())
  await("the other's plane", function() return other.Bridge and other.ContinuousExtrapolationTimes == 0 end)
  local place = other.Bridge:Position()
  await("his flight", function() return (other.Bridge:Position() - place).Length > 500 end)
  await("his shots", function()
    local unit = BattleContext.GetUnit(other.HashCode)
    return unit and unit.Action and unit.Action.IsRemoteCannonPressed
  end)
  await("the end", BattleManager.IsGameOver, 400)
  local status = BattleStatusMgr.BattleStatus
  assert(status:OwnScore() == 0 and status:OpponentScore() == 3 and field.Player.DieCount == 3)
  done()
]])

-- A player who has looked for an opponent for too long gets a pilot of the services.
local room = GameRoomMgr.Inst()
local function isFound() return RealtimePlugin.Group and RealtimePlugin.Group.MatchSuccess or room:IsInBattle() end
while not isFound() do
  RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_1V1, 0, nil, 100, true)
  local latest = Clock.Real() + 1
  await("an opponent", function() return isFound() or Clock.Real() > latest end)
  if not isFound() then
    RealtimePlugin.LeaveGroup()
    wait(Seconds(0.3))
  end
end
await("the battle", function()
  return room:IsInBattle() and room.FinishLoadBattlefield and BattlefieldMgr.Inst().OtherUnits[1]
end)
local field = BattlefieldMgr.Inst()
local me, other = field.Player, field.OtherUnits[1]
assert(other.ActorNr < 500)
-- So the room's server looks at it, by a script.
assert(LuaEnvManager.RunForRoom("return BattlefieldMgr.Inst():GetUnit(" .. other.HashCode .. ").HP")[1] == other.HP)
wait(Seconds(10))
hunt(me, other)
assert(BattleStatusMgr.BattleStatus:OwnScore() == 3 and BattleStatusMgr.BattleStatus:OpponentScore() == 0)
eve()
done()
