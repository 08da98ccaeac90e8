-- Real money, by touch: diamonds with their first bonus, packs, the monthly card on two days, and the gift for all that.
login()
setClock("2026-05-02 10:00:00")  -- a Saturday
Clock.SetCalendar(DateTime.Parse("2026-05-02 10:00:00"))
local profile = UserProfile.Inst()
local function gives(diamonds, act)
  local before = profile:Diamond()
  act()
  await(diamonds .. " diamonds", function() return profile:Diamond() == before + diamonds end)
end
local function nameOf(pack) return LocalizeUtils.GetIAPName(pack) end
local function tab(index) tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_" .. index) end
local function buy(pack)
  tap(nameOf(pack))
  open("PopPage_GiftRwdPage")
  tap("PopPage_GiftRwdPage/Panel/Body/Btn_Buy")
  closed("PopPage_GiftRwdPage")
end

tap("MainPage/Canvas1/Top/Economy/Store")
open("HypermarketPage")
gives(120, function() tap(nameOf("100")) end)
gives(60, function() tap(nameOf("100")) end)

-- The day's pack, and one of the weekend: once each.
tab(1)
gives(60, function() buy("303") end)
local record = ProfileMgr.IAPRecordProfile()
local weekend = record:GetActiveWeekendOfferPack()[1]
buy(weekend)
await("the weekend's pack", function() return not record:CanReceiveWeekendOffer(weekend) end)
await("a list without it", function() return not FindText(nameOf(weekend)) end)
tap(nameOf("303"))
wait(Seconds(0.5))
assert(not PageMgr.IsPageActice("PopPage_GiftRwdPage"))

-- A festival ends while the player looks at its pack: that of the next one doesn't lend it its time.
tap(LocalizeUtils.GetOfferName(CfgDataCollection.GetIAPFestivalGiftCfgData():GetActiveFestivalGift().tag))
local offer = open("PopPage_GiftRwdPage")
setClock("2026-05-30 10:00:00")
await("its end", function() return offer.StandardModel.Time == LanguageManager.GetValue("Expired") end)
tap("PopPage_GiftRwdPage/Panel/Btn_Close")
setClock("2026-05-02 10:00:00")
closed("PopPage_GiftRwdPage")

-- A monthly card runs out while it still offers diamonds: the tap that would take them buys no other card.
tab(0)
set("IAPRecord", Json.Write({Monthly = {et = Tarn.TimeManager.Inst():ServerTimestamp() + 5}}))
await("the end of the card", function() return not record:MonthlyCardPurchased() end)
tap(nameOf("200"))
wait(RealSeconds(2))
assert(not record:MonthlyCardPurchased())
gives(300, function() tap(nameOf("200")) end)
for _ = 1, 2 do
  gives(50, function() tap(nameOf("200")) end)
  tap(nameOf("200"))
  skip(86400)
end

-- The gift of the first purchase is greeted in the hangar.
tap("HypermarketPage/Top/Btn_Return")
open("MainPage")
tap("Starter")
open("FirstPayPage")
gives(200, function() tap("FirstPayPage/Panel/Body/Btn_Charge") end)
assert(ProfileMgr.PlaneProfile():ContainsPlane(205))
open("PopPage_ShowReward")
await("the plane on the stand", function() return Han.Inst().CurrentPlaneId == 205 end)
done()
