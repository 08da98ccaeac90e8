-- Friends are found, asked, accepted, left and blocked; the lists follow. A gift goes to one of them.
login()
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Friend")
local page = open("FriendPage")
local friends = ProfileMgr.FriendSysProfile()
local function tab(number, name)
  tap("FriendPage/Body/Tabs/HypermarketBtn_" .. number)
  return open(name), "FriendPage/Body/Tab/" .. name .. "/"
end
assert(page.MyFriendCnt == "12/20" and page.BtnList[2].MarkVisible)

local requests, place = tab(1, "Friend_Apply")
assert(not page.BtnList[2].MarkVisible and #requests.ApplyList == 2)
tap(place .. "Scroll View/Viewport/Content/FriendApplyRow_0/Btn_Agree")
await("a new friend", function() return page.MyFriendCnt == "13/20" and #requests.ApplyList == 1 end)
tap(place .. "Scroll View/Viewport/Content/FriendApplyRow_0/Btn_Refuse")
await("no more requests", function() return requests.NoApply end)

-- All who are proposed can be asked at once, also by a server that sends no lists back; they answer after some seconds.
local found
found, place = tab(2, "Friend_Add")
await("suggestions", function() return found.CanAddBatch end)
local first = found.ResultList[1]
override(TarnGUI.Friend_Add, "OnFriendMyApplyListUpdate", function() end)
tap(place .. "Search/Btn_AddAll")
await("the marks", function() return not found.CanAddBatch and not first.CanApply and first.ApplyResult ~= "" end)
override(TarnGUI.Friend_Add, "OnFriendMyApplyListUpdate", nil)
await("as many friends as there may be", function() return page.MyFriendCnt == "20/20" end)
await("those for whom there was no room, who can be asked again", function() return found.CanAddBatch end)
found.scroll:SetPosition(1, 0)
tap(place .. "Search/Field")
enter("owl")
tap(place .. "Search/Btn_Search")
await("many owls", function() return found.NoResultTip == LanguageManager.GetValue("NoSearchFriendMsg") end)
assert(found.scroll:Position().y == 1, "He doesn't see the first one")
tap(place .. "Search/Field")
local oldest = friends:GetFriendList()[1].id
enter("#" .. PlayerTagManager.Encode(oldest, 9):lower())
tap(place .. "Search/Btn_Search")
await("the friend", function() return found.ResultList[1].playerId == oldest end)
assert(found.ResultList[1].ApplyResult == LanguageManager.GetValue("AlreadyFriend"))
tap(place .. "Search/Field")
enter("nobody has this name")
tap(place .. "Search/Btn_Search")
await("nobody", function() return found.NoResult end)
assert(not found.CanAddBatch)

-- The pages end with each battle. The new ones still know whom the server has proposed.
Tarn.Utils.LoadToHangar()
arrive()
PageMgr.ShowBasePage("FriendPage", {id = 2})
await("the suggestions", function() return #open("Friend_Add").ResultList > 0 end)

-- An application that is refused leaves no mark behind.
local met
met, place = tab(3, "Friend_Match")
await("players that he has met", function() return #met.MatchList > 0 end)
local row
for _, other in ipairs(met.MatchList) do row = row or other.CanApply and other end
row.playerId = 99
expect("-99998")
row:OnTapApply()
assert(not row.CanApply)
await("the button again", function() return row.CanApply and row.ApplyResult == "" end)

local mine
mine, place = tab(0, "Friend_My")
local former = mine.FriendList[1].playerId
tap(place .. "Scroll View/Viewport/Content/FriendRow_0/Btn_Delete")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
await("his end", function() return not friends:IsFriend(former) and #mine.FriendList == 19 end)
friends:AddToBlackList(former)
local blocked
blocked, place = tab(4, "Friend_Black")
await("his name", function() return not blocked.NoBlack end)
tap(place .. "Scroll View/Viewport/Content/FriendBlackRow_0/Btn_Moveout")
await("an empty list", function() return blocked.NoBlack end)

-- From the bubble beside an avatar to the card, and to the planes.
mine, place = tab(0, "Friend_My")
tap(place .. "Scroll View/Viewport/Content/FriendRow_0/Avatar")
open("ViewPlayerBubble")
hold(Key.Back)  -- closes the bubble alone
closed("ViewPlayerBubble")
tap(place .. "Scroll View/Viewport/Content/FriendRow_0/Avatar")
open("ViewPlayerBubble")
tap("ViewPlayerBubble/Body/Btn_ViewProfile")
local card = open("PopPage_Profile")
assert(not card.IsMe and card.PlayerAlias == mine.FriendList[1].Alias)
tap("PopPage_Profile/Body/Player/Btn_Planes")
await("the fleet", function() return PageMgr.IsPageActice("PlaneClusterPage") end)
done()
