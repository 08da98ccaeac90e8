-- The chat lists the groups that look for players, his own too. One is full; in another one the player flies with those who have made it.
login()
SelectPlaneManager.SetPlaneList(GameMode.REALTIME_PRACTICE_2V2, {101, 102, 103})
SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_2V2, {101, 102, 103})

-- He sends the first who comes to his own group away, and looks for opponents with the next one, but not for long.
tap("Fight")
tap("Team Battle")
local page = open("GroupRoomPage")
for _, mode in ipairs({1, 0}) do
  page.SubModeIndex = mode
  assert(page.SubModeIndex == mode, "The list shows something else until the server has answered")
end
tap("GroupRoomPage/Body/Sides/Right/GroupRoomItem_0/Btn_Invite")
local list = open("PopPage_Invitation").scroll
list:SetPosition(1, 0)
tap("PopPage_Invitation/Panel/Body/Tabs/Team")
tap("PopPage_Invitation/Panel/Body/Tabs/Friends")
assert(list:Position().y == 1, "Another list doesn't begin with its first row")
tap("PopPage_Invitation/Panel/Body/Tabs/Everybody")
tap("PopPage_Invitation/Panel/Body/Recruit/Btn_Send")
PageMgr.GetPage("PopPage_Invitation"):Hide()
local function guests(count) await(count .. " guests", function() return RealtimePlugin.Group:PlayerCount() == 1 + count end) end
guests(1)
tap("GroupRoomPage/Body/Sides/Right/GroupRoomItem_0/Player/Btn_Kick")
tap("OK")
guests(0)

-- The next one comes while he still chooses what to play: that stays, and the page says so.
tap("GroupRoomPage/Body/Modes/MainMode")
guests(1)
tap("Practice")
local tip = LanguageManager.GetValue("CanNotChangeWhenHaveOtherPlayer")
await("the reason", function() return TipsMar.Inst():AnimatedObject().label.Content == tip end)
assert(page.MainModeIndex == 0 and page.SubModeIndex == 0 and find("Versus"))

-- He has a look at his planes, and comes back to his group and what it has said.
tap("GroupRoomPage/Top/Btn_Return")
open("MainPage")
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Fleet")
open("PlaneClusterPage")
tap("PlaneClusterPage/Top/Btn_Return")
arrive()
tap(LanguageManager.GetValue("ReturnGroup"))
assert(open("GroupRoomPage").Msgs ~= "")
await("his ready sign", function() return RealtimePlugin.Group:AllReady() end)
tap("GroupRoomPage/Body/Btn_Right")
open("PopPage_MatchingPage")
hold(Key.Back)
closed("PopPage_MatchingPage")
assert(not RealtimePlugin.Group.IsMatching)
tap("GroupRoomPage/Body/Btn_Quit")
open("MainPage")

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat")
open("ChatPage")
tap("Group")
local function join(mode)
  local scroll, place = PageMgr.GetPage("Chat_GroupPage").ScrollRect, 1
  local button = await("the group", function()
    for _, group in ipairs(RealtimePlugin.DisplayGroupList) do
      local name = LocalizeUtils.GetGameModeName(mode)
      local text = find("Looking for players: " .. name .. "\nMessage: " .. group.GameMsg)
      if group.GameMode == mode and text then return text:Parent():Find("Btn_Join") end
    end
    place = place > 0 and place - 0.25 or 1  -- it may be out of sight
    scroll:SetPosition(Vector2(0, place))
  end)
  scroll:Show(button)
  tap(button)
end
local list = PageMgr.GetPage("Chat_GroupPage")
list.FakeMgr.Space = 100  -- so that not all fits
list:UpdateMsg()
wait(Seconds(1))
local function ids()
  local all = {}
  for i, group in ipairs(RealtimePlugin.DisplayGroupList) do all[i] = group.GroupId end
  return table.concat(all, " ")
end
local last
repeat  -- it follows a new group, and one that goes leaves a gap
  last = ids()
  wait(Seconds(1))  -- until it has come to rest
  list.ScrollRect:SetPosition(Vector2(0, 0.5))
  list:UpdateMsg()
  wait(Seconds(1))
until last ~= "" and last == ids()
assert(list.ScrollRect:Position().y > 0.4)  -- it doesn't move below his finger
private(TarnGUI.Chat_GroupPage)
list:HasNews()
local groups = RealtimePlugin.DisplayGroupList
groups[#groups + 1] = groups[1]  -- another one is the last, as when the newest has gone
assert(not list:HasNews())
groups[#groups] = nil
join(GameMode.REALTIME_VER_2V2)
await("a shorter list", function() return #RealtimePlugin.DisplayGroupList == 3 end)
wait(Seconds(1))  -- until it has come to rest
join(GameMode.REALTIME_PRACTICE_2V2)
open("GroupRoomPage")
assert(not RealtimePlugin.IsMasterUser())
tap("GroupRoomPage/Body/Btn_Quit")
open("MainPage")
assert(not RealtimePlugin.Group)

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat")
open("ChatPage")
tap("Group")
join(GameMode.REALTIME_PRACTICE_2V2)
open("GroupRoomPage")
tap("GroupRoomPage/Body/Btn_Right")
await("the room", function() return RealtimeClient.Rooms().Current end)
done()
