-- Lucky coins buy a plane, once. A player who has looked at a prize comes back to the page that offers it.
login()
give("coinL:100")  -- he has as many already
tap("Chests")
open("LuckyChestPage")
-- A task that is about a chest leads to that one, whichever he has looked at last.
for _, way in ipairs({{1004, 1}, {1003, 0}}) do
  PageHepler.RedircetToPage(way[1])
  await("its chest", function() return open("LuckyChestPage").ActiveIndex == way[2] end)
end
tap("Exchange")
local page = open("PopPage_LuckyExchange")
local cells = "PopPage_LuckyExchange/Panel/Body/Scroll View/Viewport/Content/LuckyExchangeCell_"
local signIn = table.concat(CfgDataCollection.GetDailySignRwdCfgData():GetRewardsWithScheme(0), " ")
for _, offer in ipairs(page.ExchangeList) do
  assert(not (offer.Target.resId:find("FJ_") and signIn:find(offer.Target.resId)), "the sign-in gives him that")
end
local offer = page.ExchangeList[6]
assert(offer.Target.resId == "FJ_108" and offer.CanExchange and offer.MoneyEnough)
drag(cells .. 5, {0, 200})
wait(Seconds(2))  -- until the list has come to rest
tap(cells .. "5/Btn_Exchange")
await("the plane", function() return ProfileMgr.PlaneProfile():ContainsPlane(108) end)
assert(page.CoinL == 80 and not offer.CanExchange)
tap(cells .. "5/Btn_Exchange")
wait(Seconds(1))
assert(page.CoinL == 80)

-- A coat, too, even for a plane that he hasn't got.
local coat = page.ExchangeList[7]
assert(coat.Target.resId:find("TZ_") and coat.CanExchange)
give("coinL:200")
tap(cells .. "6/Btn_Exchange")
await("the coat", function() return not coat.CanExchange end)

tap(cells .. "5/Reward")
open("CloseUpPage")
tap("CloseUpPage/Top/Btn_Return")
open("LuckyChestPage")
open("PopPage_LuckyExchange")

-- Nor does the store offer a newcomer what the sign-in gives him.
for key, value in pairs({Exp = 0, CreateAt = "2020-01-01 10:00:00", PushPlane = "{}"}) do set(key, value) end
local offers = ProfileMgr.PushPlaneProfile()
offers:RefreshPushPlane()
assert(#offers:GetCurrentPushPlanes() > 0)
for _, plane in ipairs(offers:GetCurrentPushPlanes()) do assert(not signIn:find("FJ_" .. plane)) end
done()
