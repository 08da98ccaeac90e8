-- Each mode that a server leads, by what its room says: the numbers at the top, news, the scoreboard, and the reward.
login()
local Key, Event, M = CloudMsgKey, Realtime.EventCode, GameMode
local room, user, text = GameRoomMgr.Inst(), UserProfile.Inst(), LanguageManager.GetValue
local field
local function say(code, content)
  RealtimePluginServer.Inst():BroadcastEventToAll(code, content)
  wait(NextFrame)
end

-- Two players on each side; the first one is he who sits here.
local scores = {12.9, 30, 50, 7}
local function join()
  for i = 1, 4 do
    local player = SceneObject.Create("player"):Add(PlayerAgent)
    player.HashCode = i == 1 and HashCodeMgr.PlayerHashCode or 100 + i
    player.Camp = i <= 2 and Camp.Blue or Camp.Red
    player.HP, player.TotalHP, player.Score = 50, 100, scores[i]
    player.ActorProperties = {[Key.NickName] = "Pilot " .. i}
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

-- He is the second where everyone is ranked, and his side has won elsewhere. The server counts the others, too.
local function status(mode)
  local me = HashCodeMgr.PlayerHashCode
  return ([[{"gameMode": "%s", "random": 1, "battle": {"Blue": 5, "Red": 3, "%d": 2, "102": 3, "103": 1, "104": 4},
    "players": {"%d": {"c": 2, "md": 10, "_sc": 4}, "103": {"c": 1, "md": 10}}, "events": [{"e": 1, "p1": "%d", "p2": 10}]}]]):format(M[mode], me, me, me)
end
for _, case in ipairs({
  {M.REALTIME_VER_2V2, "PvP", sides = true},
  {M.REALTIME_ACT_BDB, "ActBDB", sides = true},
  {M.REALTIME_ACT_CFB, "ActCFB", sides = true},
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
  picture(name .. "_top")

  local exp = user.Exp
  say(Event.GameOver, status(mode))
  local page = open("GameOver_" .. name)
  local result = BattleStatusMgr.BattleResult
  assert(result.gold > 0 and result.exp > 0 and result["#win"] == (case.sides and 1 or -1) and user.Exp == exp + result.exp)
  assert(not case.sides or BattleStatusMgr.BattleStatus.gameResult == GameResult.Win)
  assert(case.sides or field.AllPlayers[1].HashCode == 103 and field.Player.Rank == 2)  -- as the server says
  await("the pages", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(text("BattleDetails"))
  wait(RealSeconds(0.5))
  picture(name .. "_board")
  tap("GameOver_" .. name .. "/Data/Panel/Btn_Close")
  tap(text("Back"))
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  check()
end
done()
