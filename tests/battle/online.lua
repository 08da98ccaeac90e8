-- Each mode that a server leads, by what its room says: the numbers at the top, news, the scoreboard, and the reward.
private(RealtimePlugin)
login()
local Key, Event, M = CloudMsgKey, Realtime.EventCode, GameMode
local room, user, text = GameRoomMgr.Inst(), UserProfile.Inst(), LanguageManager.GetValue
local field
local function say(code, content)
  RealtimePluginServer.Inst():BroadcastEventToAll(code, content)
  wait(NextFrame)
end

-- The log names what happens in rooms and groups.
RealtimePlugin.DebugEventCode()
RealtimePlugin.DebugGroupEventCode()
assert(RealtimePlugin._eventCodeMap[190] == "UpdateGroup" and RealtimePlugin._eventCodeMap[47] == "ApplyDamage")

-- Two players on each side; the first one is he who sits here.
local scores, planes = {1.29, 3, 5, 0.7}, {104, 104, 202, 101}  -- the server counts a tenth of what players see
local function join()
  for i = 1, 4 do
    local player = SceneObject.Create("player"):Add(PlayerAgent)
    player.HashCode = i == 1 and HashCodeMgr.PlayerHashCode or 100 + i
    player.Camp = i <= 2 and Camp.Blue or Camp.Red
    player.HP, player.TotalHP, player.Score = 50, 100, scores[i]
    player.ActorProperties = {[Key.NickName] = "<size=99>Pilot</size> " .. i}
    local plane = Tarn.PlaneProperty()
    plane.Id = planes[i]
    player.UnitData = {[Key.UnitProperty] = plane}
    local list = field.AllPlayers
    list[#list + 1] = player
    if i == 1 then field.Player = player end
  end
end
local function fly(mode)
  RealtimeHelper.OfflineMode(mode, TerrainName.HL, {[Key.GameTime] = 180})
  await("the battlefield", function() return Scenes.Find("Level4").Loaded end)
  field, room.MyCamp = BattlefieldMgr.Inst(), Camp.Blue
  join()
  await("the battle", function() return room.FinishLoadBattlefield and PageMgr.IsPageActice("HUDPage") end)
  return await("the panel", function() return PageMgr.GetPage("HUDPage").TopDataAdapter.topData end)
end

local function leave()
  await("the pages", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(text("Back"))
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  check()
end

-- He is the second where everyone is ranked, and his side has won elsewhere. The server counts the others, too.
local function status(mode)
  local me = HashCodeMgr.PlayerHashCode
  return ([[{"gameMode": "%s", "random": 1, "battle": {"Blue": 5, "Red": 3, "%d": 2, "102": 3, "103": 1, "104": 4},
    "players": {"%d": {"c": 2, "md": 10, "_sc": 4}, "103": {"c": 1, "md": 10}}, "events": [{"e": 1, "p1": "%d", "p2": 10}]}]]):format(M[mode], me, me, me)
end

local function place(class, camp, x)
  local made = class()
  made.camp, made.position = camp, Vector(x, 1100, 1)
  return made
end
local function raiseFlags(lit)
  local bases = {place(BattleFlagBase, Camp.Red, -4000), place(BattleFlagBase, Camp.Blue, 4000)}
  say(Event.UpdateBattleFlagBase, {bases, lit and bases or {}})
  say(Event.UpdateBattleFlag, {place(BattleFlag, Camp.Red, -4000), place(BattleFlag, Camp.Blue, 4000)})
  await("the flags", function() return FindObject("Flag(Red)") and (not lit or FindObject("FlagLightBase(Blue)")) end)
end

-- A text tells who has taken a flag, and the flags' marks show it, also when his plane comes later. An unknown unit has no flag.
local function stealFlags()
  raiseFlags(true)
  local cloth = FindObject("Flag(Red)")
  local flag, taken = BattleFlagMgr.GetBattleFlag(Camp.Red), place(BattleFlag, Camp.Red, 100)
  taken.flagStatus, taken.hashCode = BattleFlagStatus.Moving, 102
  say(Event.UpdateBattleFlag, {taken, place(BattleFlag, Camp.Blue, 4000)})
  assert(flag.flagStatus == BattleFlagStatus.Moving and flag.position.x == 100)
  say(Event.CaptureFlag, {[Key.HashCode] = 99})
  local info = NpcUnitCreateInfo()
  info.aiID, info.hashCode, info.unitId, info.camp, info.alias, info.position = 11001, 102, 102, Camp.Blue, "Pilot 2", Vector(0, 1500, 0)
  local carrier = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
  assert(carrier.CaptureFlag and cloth:Parent())
  say(Event.CaptureFlag, {[Key.HashCode] = 102})
  await("the news", function() return FindText(LocalizeUtils.GetFlagInfo(text("OthersCarryOpponentFlag", "Pilot 2"), true)) end, 5)
end

-- A pilot hears who has hit him. There is nobody else whom he could turn on.
local function hitPilot()
  local function pilot(x)
    local info = NpcUnitCreateInfo()
    info.aiID, info.hashCode, info.unitId, info.camp, info.position = 20006, HashCodeMgr.GetHashCode(), 101, Camp.Blue, Vector(x, 2000, 0)
    return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
  end
  local victim, attacker = pilot(0), pilot(900)
  RealtimePluginServer.Inst():BroadcastEventToAll(
    Event.UpdateDamageContent, {[Key.HashCode] = victim.HashCode, [Key.AttackerHashCode] = attacker.HashCode, [Key.Damage] = 1})
  assert(victim.Keeper.Control.iEntity.AttackTargetUnit == attacker)
end

for _, case in ipairs({
  {M.REALTIME_VER_2V2, "PvP", sides = true},
  {M.REALTIME_ACT_BDB, "ActBDB", sides = true, also = hitPilot},
  {M.REALTIME_ACT_CFB, "ActCFB", sides = true, also = stealFlags},
  {M.REALTIME_ACT_CFB, "ActCFB", sides = true, also = raiseFlags},  -- in a room that lights no bases
  {M.REALTIME_ACT_TSC, "ActTSC", sides = true},
  {M.REALTIME_ACT_SC, "ActSC"},
  {M.REALTIME_ACT_MELEE, "ActSC"},
}) do
  local mode, name = table.unpack(case)
  local top = fly(mode)
  say(Event.UpdateBattlefieldInfo, {[Key.BlueScore] = 5, [Key.RedScore] = 3})
  wait(Seconds(1.5))
  assert(top.LabelMiddle ~= "" and (case.sides and top.LeftScore == 5 and top.RightScore == 3 or top.Rank == 3 and top.Score == 12))
  say(Event.NextRound, 1)
  wait(Seconds(2.2))
  assert(FindText(text("REALTIME_ACT_BDB_Round", 1)))
  if case.also then case.also() end

  local exp = user.Exp
  BattleUIAgent.Inst():CountdownTime(6)
  say(Event.GameOver, status(mode))
  await("the end of the countdown", function() return not TextManager.Inst().countdownItem:Stays() end, 1)
  local page = open("GameOver_" .. name)
  for _, marks in ipairs({TargetRectMgr.Inst(), Radar.Inst()}) do
    for _, mark in ipairs(marks:Owner():Children()) do assert(not mark:Active() or mark:LocalPosition().y < -1e4, mark.Name .. " lies over the result") end
  end
  local result = BattleStatusMgr.BattleResult
  assert(result.gold > 0 and result.exp > 0 and result["#win"] == (case.sides and 1 or -1) and user.Exp == exp + result.exp)
  assert(not case.sides or BattleStatusMgr.BattleStatus.gameResult == GameResult.Win)
  assert(case.sides or field.AllPlayers[1].HashCode == 103 and field.Player.Rank == 2)  -- as the server says
  await("the pages", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(text("BattleDetails"))
  await("the scoreboard", function() return FindText("Pilot 4") end)
  fits()
  if case.sides then
    tap(text("BattleBonus"))
    await("what planes add", function() return FindText(text("para_missileLockSpeed") .. " +10%") end)
  end
  tap("GameOver_" .. name .. "/Data/Panel/Btn_Close")
  leave()
end

-- The clock shows each second.
local top = fly(M.REALTIME_PRACTICE_1V1)
local function seconds()
  local minutes, rest = top.LabelMiddle:match("(%d+):(%d+)")
  return minutes and minutes * 60 + rest
end
local last = assert(seconds(), "the clock comes late")
for _ = 1, 65 do
  await("the next second", function() return seconds() ~= last end, 2)
  last = last - 1
  assert(seconds() == last, "the clock jumps to " .. top.LabelMiddle)
end

-- A text that makes no sense gives nothing, and the player is not stuck.
say(Event.GameOver, '{"gameMode": "REALTIME_PRACTICE_1V1", "players": {}')
open("GameOver_PvP")
assert(not BattleStatusMgr.BattleResult.gold)
leave()
done()
