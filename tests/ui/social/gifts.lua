-- Two players: one finds the other by his tag, and gives him a plane and a coat. Then he sells what he has left.
local bob = partner("Bob", [[
  login()
  local friends = ProfileMgr.FriendSysProfile()
  local ann = await("Ann's request", function()
    for _, player in ipairs(friends:GetOthersApplyList()) do if player.id > 1000 then return player end end
  end, 300)
  friends:HandleFriendApply(ann.id, 1)
  -- The hangar welcomes the plane once he has read who it is from.
  await("a plane", function() return ProfileMgr.PlaneProfile():ContainsPlane(105) end, 300)
  tap("MainPage/Canvas1/Top/Economy/Mail")
  open("PopPage_GiftMsg")
  tap("PopPage_GiftMsg/Panel/Body/Btn_Ok")
  await("the plane on the stand", function() return Han.ShownPlane() == 105 end)
  await("a coat", function() return ProfileMgr.CoatProfile():IsCoatAvailable(105, 10501) end, 300)
  done()
]])
login()
local friends, user = ProfileMgr.FriendSysProfile(), UserProfile.Inst()
give("coinF:400")
local bobId = await("Bob", function()
  friends:RequestSearch("Pilot")
  wait(Seconds(3))
  for _, player in ipairs(friends:GetSearchResultList()) do if player.id ~= user.id then return player.id end end
end, 300)
friends:RequestSearch(PlayerTagManager.Encode(bobId, 9))
await("Bob by his tag", function()
  local found = friends:GetSearchResultList()
  return #found == 1 and found[1].id == bobId
end)
friends:ApplyForFriend(bobId)
await("a friend", function() return friends:IsFriend(bobId) end, 300)

tap("MainPage/Canvas1/Top/Economy/Store")
open("HypermarketPage")
tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_7")
local place = "HypermarketPage/Bg/Tab/"
local function giveTo(page, goods)
  tap(goods)
  open(page)
  local row = await("Bob's row", function()
    for i, row in ipairs(PageMgr.GetPage(page).TargetList) do if row.playerId == bobId then return i end end
  end)
  local list = PageMgr.GetPage(page)
  list.scroll:SetPosition(1, 1 - (row - 1) / (#list.TargetList - 1))
  tap(page .. "/Panel/Body/List/Scroll View/Viewport/Content/GiveTargetRow_" .. row - 1)
  tap("ConfirmPage/Panel/Body/Two/Btn_Right")
end
open("Give_PlanePage")
giveTo("PopPage_GivePlane", LocalizeUtils.GetPlaneName(105))
await("its price", function() return user.CoinF == 320 end)
tap(place .. "Give_PlanePage/Gifts/Coats")
open("Give_CoatPage")
giveTo("PopPage_GiveCoat", LocalizeUtils.GetCoatName(10501))
await("its price", function() return user.CoinF == 220 end)

tap(place .. "Give_CoatPage/Gifts/Coins")
local coins = open("Give_CoinPage")
tap(place .. "Give_CoinPage/Ways/Sell")
for _ = 1, 2 do tap(place .. "Give_CoinPage/Sale/Btn_More") end
set("VSPoint", 301)  -- other news
assert(coins.GotDiamond == 3)
local diamonds = user:Diamond()
tap(place .. "Give_CoinPage/Sale/Btn_Sell")
await("diamonds", function() return user.CoinF == 217 and user:Diamond() == diamonds + 3 end)
bob()
done()
