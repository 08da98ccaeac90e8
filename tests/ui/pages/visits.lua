-- What a page was opened for ends with the visit: the next one begins as if there had been none.
login()
local menus = "MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/"
local function leave(page)
  tap(page .. "/Top/Btn_Return")
  return open("MainPage")
end

PageMgr.ShowBasePage("FriendPage", {id = 2})  -- as the chat does, to add friends
assert(open("FriendPage").SelectedIndex == 2)
leave("FriendPage")
tap(menus .. "Friend")
assert(open("FriendPage").SelectedIndex == 0)
leave("FriendPage")

-- A page that is open goes to the tab that it is asked for, once: then the player's own choice counts.
for _, case in ipairs({{"TaskPage", "Index", 3, "Task_GrowPage"}, {"ChatPage", "BtnId", 3, "Chat_GroupPage"},
  {"FriendPage", "id", 2, "Friend_Add"}, {"RefitPage", "Index", 3, "Refit_CoatPage"}}) do
  local page, key, number, tab = table.unpack(case)
  PageMgr.ShowBasePage(page, {[key] = number == 3 and 1 or 0})
  open(page)
  PageMgr.ShowBasePage(page, {[key] = number})
  open(tab)
  PageMgr.ShowBasePage(page, {[key] = 1})
  closed(tab)
  PageMgr.ShowBasePage(page)
  assert(not PageMgr.IsPageActice(tab), page)
end
PageMgr.ShowBasePage("MainPage")
open("MainPage")

-- A filter also cuts what is found later, and says so.
tap(menus .. "Team")
local search = open("Team_SearchPage")
local function shown()
  local count = 0
  for _, team in ipairs(search.TeamList) do if team.Visible then count = count + 1 end end
  return count
end
local all = await("teams", function() return shown() > 0 and shown() end)
tap("Team_SearchPage/Body/Btn_Filter")
open("Team_AdvancedSearchPage")
tap(LanguageManager.GetValue("OpenTeamsOnly"))
tap("Team_AdvancedSearchPage/Panel/Body/Btn_Ok")
await("fewer teams", function() return search.IsFiltered and shown() < all end)
leave("Team_SearchPage")
tap(menus .. "Team")
open("Team_SearchPage")
await("all teams", function() return not search.IsFiltered and shown() == all end)

tap("Team_SearchPage/Body/Btn_Create")
open("Team_CreatePage").TeamName = "Night Owls"
tap("Team_CreatePage/Panel/Body/Btn_Create")
open("Team_MyPage")
leave("Team_MyPage")
PageMgr.ShowBasePage("Team_MyPage", {TeamProfile = ProfileMgr.TeamProfile(), IsRankPage = true})
open("Team_MyPage")
tap("Team_MyPage/Top/Btn_Return")
open("RankPage")
leave("RankPage")
tap(menus .. "Team")
open("Team_MyPage")
leave("Team_MyPage")

-- Where friendship is not offered, it isn't after a list that offers it either.
for _, offers in ipairs({true, false}) do
  PageMgr.ShowPopPage("ViewPlayerBubble", {playerId = 99, userAlias = "Eve", showFriendBtn = offers or nil})
  local bubble = open("ViewPlayerBubble")
  assert(bubble.ShowFriendBtn == offers)
  bubble:Hide()
  closed("ViewPlayerBubble")
end

-- Nor does a code that he has left behind run out in the middle of something else.
PageMgr.ShowPopPage("PopPage_DeviceLink")
local page = open("PopPage_DeviceLink")
tap("PopPage_DeviceLink/Panel/Body/Store/Btn_Store")
tap("PopPage_DeviceLink/Panel/Body/Which/Ways/Btn_Old")
tap("PopPage_DeviceLink/Panel/Body/System/Ways/Btn_Other")
await("the code", function() return page.Step == 4 end)
PageMgr.ShowBasePage("RepositoryPage")
open("RepositoryPage")
closed("PopPage_DeviceLink")
skip(page.EffectiveTime + 2)
wait(Seconds(2))
assert(not PageMgr.IsPageActice("ConfirmPage"))
PageMgr.ShowPopPage("PopPage_DeviceLink")
open("PopPage_DeviceLink"):OnTapClose()
closed("PopPage_DeviceLink")
done()
