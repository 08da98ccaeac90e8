-- Whatever keeps the player from a mode, each way into its battles tells him so. When he may fly it, none of them stops him.
for _, class in ipairs({TarnGUI.GroupRoomPage, TarnGUI.GroupItem, Level2}) do private(class) end
login()
setClock("2026-05-05 10:00:00")  -- a Tuesday: Base Defense is open, and Team Score closed
local M, text = GameMode, LanguageManager.GetValue

-- He is in a group, so nothing else begins, and the server knows that it flies freely.
SelectPlaneManager.SetPlaneList(M.REALTIME_FREE_FLIGHT, {101})
RealtimeHelper.FreeFightMatch()
local group = await("a group", function() return RealtimePlugin.Group end)
PageMgr.ShowBasePage("GroupRoomPage")
local room = open("GroupRoomPage")
local row, label = room:Owner():Add(TarnGUI.GroupItem), TipsMar.Inst():AnimatedObject().label
-- As if his group played this, and he or somebody else led it.
local function gather(mode, master)
  group.Properties[ParameterKey.GameMode], group.Properties[ParameterKey.MasterUserId] = mode, master
end

-- As if he weren't alone there.
local function inCompany(act)
  local own = group:ActorsProperties()[1]
  group:Update(group.Properties, {own, own})
  local result = act()
  group:Update(group.Properties, {own})
  return result
end

local me = RealtimeClient.UserId()
local ways = {
  {"a task's \"Go\"", function(mode) TarnGUI.PageHepler.RedircetToPage(mode < M.REALTIME_ACT_BDB and 1008 or 1009) end,
    explains = true, isToPage = true},
  {"the list of groups", function(mode)
    row._group.GameMode = mode
    row:OnTapJoin()
  end},
  {"an invitation", function(mode)
    local message = BattleInviteMessage()
    message.GameMode = mode
    RealtimePlugin.Group = nil
    PageMgr.ShowPopPage("PopPage_BattleInvitePage", {Msg = message})
    PageMgr.GetPage("PopPage_BattleInvitePage"):OnTapAgree()
    RealtimePlugin.Group = group
  end, explains = true},
  {"inviting others", function(mode)
    gather(mode, me)
    TarnGUI.GroupRoomItem():OnTapInvite()
  end, explains = true},
  {"the group's mode", function(mode)
    gather(M.REALTIME_FREE_FLIGHT, me)
    inCompany(function() room:Choose(mode) end)
  end},
  {"Start", function(mode)
    gather(mode, me)
    room:OnTapRightButton()
  end, needsPlanes = "SelectPlanePage"},
  {"Ready", function(mode)
    gather(mode, "p9")
    group:ActorsProperties()[1][ParameterKey.Opinion] = false
    room:OnTapRightButton()
  end, needsPlanes = "SelectPlanePage"},
  {"the page of modes", function(mode)
    local isEvent = mode >= M.REALTIME_ACT_BDB
    local item = isEvent and TarnGUI.REALTIME_ACTItem() or TarnGUI.REALTIME_VERItem()
    if isEvent then item:ItemBinding(mode, CfgDataCollection.GetACTModeOpenTimeCfgData():GetModeWeek(mode)) else item:CellBinding(mode) end
    item:Click()
  end, needsPlanes = "SelectPlanePage", Level = "LevelLimite", Closed = "Open: Wednesday, Friday, Sunday"},
}
-- What he reads, or the page that he gets to.
local function answer(go, mode)
  label.Content = ""
  go(mode)
  wait(NextFrame)
  for _, name in ipairs({"ConfirmPage", "SelectPlanePage", "PopPage_Invitation"}) do
    if PageMgr.IsPageActice(name) then
      local page = open(name)
      page:Hide()
      closed(name)
      return name == "ConfirmPage" and page.Message or name
    end
  end
  return label.Content
end
local function expected(way, reason, mode)
  if reason == "Planes" and way.needsPlanes then return way.needsPlanes end
  if reason == "Reputation" then return text(way.explains and "PvpMatchFailedMsg" or "PvpMatchFailedTip") end
  if reason == "Level" and way.Level then return text(way.Level, GameFuncMgr.LimitLevel(mode)) end
  if reason == "Closed" and way.Closed then return way.Closed end
  return text(({Level = "ModeLocked", Closed = "EventClosedChooseModeAgain"})[reason] or "")
end
local past = {[""] = true, PopPage_Invitation = true}
for _, key in ipairs({"AlreadyInGroupRoom", "JoinRoomFailedTip2", "JoinRoomFailedTip3", "CanNotChangeWhenHaveOtherPlayer"}) do past[text(key)] = true end

local function setLevel(level) set("Exp", CfgDataCollection.GetExpCfgData():GetMinExp(level)) end
local function try(state, reasons)
  local forAll = reasons[M.REALTIME_VER_2V2] == "Reputation" and "Reputation" or "None"  -- the page of modes tells the rest
  for mode, own in pairs(reasons) do
    for _, way in ipairs(ways) do
      local said, reason = answer(way[2], mode), way.isToPage and forAll or own
      local isFree = reason == "None" or reason == "Planes" and not way.needsPlanes
      local isRight = isFree and past[said] or said == expected(way, reason, mode)
      assert(isRight, state .. ", " .. M[mode] .. ", " .. way[1] .. ": " .. said)
    end
  end
end
local versus, four, base, score = M.REALTIME_VER_2V2, M.REALTIME_VER_4V4, M.REALTIME_ACT_BDB, M.REALTIME_ACT_TSC
try("without planes", {[versus] = "Planes", [four] = "Planes", [base] = "Planes", [score] = "Closed"})
RealtimePlugin.ChangeOpinion(false)
await("news of the group", function() return group:GameMode() == M.REALTIME_FREE_FLIGHT end)
local planes = group:ActorsProperties()[1][CloudMsgKey.PlaneIds]
assert(planes[1] == 101, "a look at others has taken his plane")
SelectPlaneManager.SetPlaneList(versus, {101, 102, 103})
SelectPlaneManager.SetPlaneList(base, {101})
try("all is well", {[versus] = "None", [four] = "None", [base] = "None", [score] = "Closed"})
for mode, mayLeave in pairs({[base] = false, [score] = true}) do  -- what can't begin may change with all who are there
  gather(mode, me)
  assert(inCompany(function() return room:OnTapMode() end) == mayLeave, M[mode])
end
setLevel(3)
try("too young", {[versus] = "None", [four] = "Level", [base] = "Level", [score] = "Level"})
setLevel(20)
local function lost(ago) return Json.Write({time = Tarn.TimeManager.Inst():ServerTimestamp() - ago, value = 50}) end
set("Reputation", lost(0))
try("of a bad reputation", {[versus] = "Reputation", [four] = "Reputation", [base] = "Reputation", [score] = "Closed"})
local function back(mode) return Level2.OpenModePage(mode).PageName end  -- from a battle
assert(back(versus) == "SingleModePage" and back(base) == "SingleModePage")
ProfileMgr.ReputationProfile():LoadProfile(lost(2 * 7200))  -- the server has yet to say that it is over
try("after two times two hours", {[versus] = "None", [four] = "None", [base] = "None", [score] = "Closed"})
assert(back(versus) == "REALTIME_VERPage" and back(base) == "REALTIME_ACTPage")

-- A player who leaves the group's page isn't ready any more, even if he leaves at once.
PageMgr.ShowBasePage("GroupRoomPage")
open("GroupRoomPage")
RealtimePlugin.ChangeOpinion(false)
await("his second thoughts", function() return not group:IsReady(me) end)
local answers = 0
RealtimePlugin.OnChangeOpinionEvent:Add(function() answers = answers + 1 end)
RealtimePlugin.ChangeOpinion(true)
PageMgr.ShowBasePage("MainPage")
await("the server's answers", function() return answers == 2 end)
assert(not group:IsReady(me))
-- A script that chooses what a list doesn't have changes nothing. What another list has still counts.
for _, list in ipairs({"MainModeIndex", "SubModeIndex", "GameTimeIndex", "TerrainIndex"}) do room[list] = 900000000 end
room.TerrainIndex = 1
assert(ProfileMgr.Prefs():GetInt("LastSelectTerrain", 0) == 1)
done()
