-- What the game server mends by a script while the game runs is mended, and the player goes on as if nothing had been.
login()
local function fix(script) LuaEnvManager.RunForGameServer(script) end

-- The player's own "OK" counts.
local function confirm(text)
  local confirmed = false
  TarnGUI.ConfirmPage.Show("Info", "ExitInfo", "Cancel", nil, "Ok", function() confirmed = true end)
  open("ConfirmPage")
  assert(FindText(LanguageManager.GetValue(text or "ExitInfo")))
  tap(LanguageManager.GetValue("Ok"))
  await("his answer", function() return confirmed end)
end

-- A notice that closes itself.
fix([[
  TarnGUI.ConfirmPage.Show("Info", "ServerError", "Ok", nil)
  Task.Run(function() wait(Seconds(1)) PageMgr.GetPage("ConfirmPage"):OnTapCenterBtn() end)
]])
open("ConfirmPage")
closed("ConfirmPage")
confirm()

-- Pages that get no values.
fix([[TarnGUI.PurchaseConfirmPage.Show("Advanced", "ExitInfo", function() end, "diamond", 5, nil)]])
open("PurchaseConfirmPage")
fix([[TarnGUI.PageHepler.RedircetToBasePage("RankPage", "MainPage", nil, nil, nil, nil)]])
open("RankPage")

-- What stands in the place of all dialogs and hands them on, as they are or with a text put right.
fix([[override(TarnGUI.ConfirmPage, "Show", function(...) return original(TarnGUI.ConfirmPage, "Show")(...) end)]])
confirm()
fix([[override(TarnGUI.ConfirmPage, "Show", function(title, message, ...)
  return original(TarnGUI.ConfirmPage, "Show")(title, message == "ExitInfo" and "ServerError" or message, ...)
end)]])
confirm("ServerError")
fix([[override(TarnGUI.ConfirmPage, "Show", nil)]])
confirm()

-- A page that is shown with what it needs.
fix([[PageMgr.ShowPopPage("PopPage_ScoreBoxRwds", PageParam.Hash("reward", "gold:100", "live", 20))]])
assert(open("PopPage_ScoreBoxRwds").ItemList[1].ItemNum == "100")
fix([[assert(PageMgr.GetPage("PopPage_ScoreBoxRwds").Param:Entries().live == 20)]])

-- A text whose key is also the name of a class that is closed to them.
fix([[
  override(LanguageManager, "GetValue", function() return "mended" end)
  assert(LanguageManager.GetValue("Group") == "mended")
  override(LanguageManager, "GetValue", nil)
]])

-- A page's steps, one by one.
fix([[PageMgr.ShowPopPage("DailyFilexiblePage"):InitPage(1)]])
local hub = open("Task_DailyActivePage")
fix([[local hub = PageMgr.GetPage("Task_DailyActivePage") hub.BtnList[1].NameLabel = "?" hub:SetBtnInfo() hub:SetBtn()]])
assert(hub.BtnList[1].NameLabel ~= "?")
PageMgr.Hide("DailyFilexiblePage")
fix([[PageMgr.ShowBasePage("RankPage")]])
local ranking = open("Rank_TopPlayerPage")
fix([[local ranking = PageMgr.GetPage("Rank_TopPlayerPage") ranking:GetListInfo() ranking:SetMyRank(17)]])
assert(ranking.MyRank == "17")
fix([[PageMgr.ShowPopPage("PopPage_AvatarEdit")]])
local portraits = open("AvatarEdit_Avatar")
fix([[
  local page = PageMgr.GetPage("AvatarEdit_Avatar")
  page.FreeList[1].Icon = "?"
  page:RefreshAvatarList(1, page.FreeList)
]])
assert(portraits.FreeList[1].Icon ~= "?")
PageMgr.Hide("PopPage_AvatarEdit")
fix([[PageMgr.ShowPopPage("SelectPlanePage", PageParam.Hash("Mode", GameMode.REALTIME_VER_1V1)):SetPlane({101})]])
local lineUp = open("SelectPlanePage").PlaneCardList
assert(lineUp[1].Active and not lineUp[2].Active)
PageMgr.Hide("SelectPlanePage")
fix([[PageMgr.ShowPopPage("PopPage_Calibrate"):Cancel()]])
closed("PopPage_Calibrate")

fix([[
  local shop = PageMgr.ShowBasePage("HypermarketPage")
  Task.Run(function() wait(Seconds(1)) shop:BtnOnClick(shop:GetTabBtn("Package")) end)
]])
open("Shop_GiftPage")
local daily = LocalizeUtils.GetIAPName("303")
assert(FindText(daily))
fix([[
  override(TarnGUI.GiftPage, "DailyOfferSet", function(_, index) return index end)
  PageMgr.GetPage("Shop_GiftPage"):InitPage()
]])
await("one offer less", function() return not FindText(daily) end)
local holiday = LocalizeUtils.GetOfferName(CfgDataCollection.GetIAPFestivalGiftCfgData():GetActiveFestivalGift().tag)
assert(FindText(holiday))
fix([[
  override(Tarn.IAPFestivalGiftCfgData, "GetActiveFestivalGift", function() end)
  PageMgr.GetPage("Shop_GiftPage"):InitPage()
]])
await("no holiday", function() return not FindText(holiday) end)
fix([[
  override(TarnGUI.REALTIME_ACTPage, "InitPage", function(page)
    original(TarnGUI.REALTIME_ACTPage, "InitPage")(page)
    page.StandardModel.TitleName = "Storm"
  end)
  PageMgr.ShowBasePage("REALTIME_ACTPage")
]])
open("REALTIME_ACTSubPage")
assert(FindText("Storm"))

-- Steps of the newcomers' guide.
fix([[
  local guide = HangarGuider.Inst()
  guide:EnterStateDelay(HangarGuideState.T1_02, 1, HangarGuideState.None)
  guide:Clear()
]])

-- The order of players in a battle where each one is on his own.
fix([[
  override(Realtime.MeleeController, "CalcRankSortWeight", function(_, player) return player.KillCount end)
  override(Realtime.MeleeController, "CalcRankSortWeight", nil)
]])

-- A part of what the server tells of the activities, under a wrong name.
fix([[
  override(Tarn.OAProfile, "Load", function(own, text)
    original(Tarn.OAProfile, "Load")(own, (text:gsub("GiftCodes", "GiftCode")))
  end)
]])
ProfileMgr.OAProfile():LoadProfile('{"GiftCodes": {"STORM": 1}}')
assert(not ProfileMgr.GiftCodeExchangeProfile():CanDoExchange("STORM"))

-- What each player is to read once.
local tell = [[
  local own = ProfileMgr.LocalUserProfile()
  local isNews = not own:GetBool("KnowsOfStorm", false)
  own:SetBool("KnowsOfStorm", true)
  return isNews
]]
assert(LuaEnvManager.RunForGameServer(tell)[1] == true)
assert(LuaEnvManager.RunForGameServer(tell)[1] == false)

-- A chat with a row that a script adds behind the others.
override(TarnGUI.Chat_WorldPage, "UpdateRealyMsg", function(self, index)
  index = original(TarnGUI.Chat_WorldPage, "UpdateRealyMsg")(self, index)
  local lines = MessageHandler.Inst().GlobalChatMessageHandler:Msgs()
  if #lines == 0 then return index end
  self.FakeMgr:AddFakeItem(index, TarnGUI.ChatAlignment.Left, Vector2(400, 200), Vector2(300, 50), lines[#lines])
  return index + 1
end)
PageMgr.ShowBasePage("ChatPage")
local chat = open("Chat_WorldPage")
say(1, "Who flies with me?")
await("the line, twice", function() return chat.FakeMgr:Length() == 2 end)
done()
