-- An offer that ends under the player's finger: he sees the new price before he pays it.
login()
tap("MainPage/Canvas1/Top/Economy/Store")
open("HypermarketPage")
tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_2")
tap(LocalizeUtils.GetPlaneName(203))
local page, profile = open("Hypermarket_Plane_BuyPage"), UserProfile.Inst()
assert(page.Price == 480 and page.Discount ~= "")
skip(20 * 86400)  -- more planes may be offered then, and this one has to wait its turn

local before = profile:Diamond()
local function buy() tap("Hypermarket_Plane_BuyPage/Panel/Body/Btn_Buy") end
buy()
assert(page.Price == 600 and page.Discount == "")
wait(Seconds(1))
assert(page:IsOpen() and profile:Diamond() == before)
buy()
closed("Hypermarket_Plane_BuyPage")
assert(ProfileMgr.PlaneProfile():ContainsPlane(203))
skip(0)
assert(profile:Diamond() == before - 600)

-- What the server offers, and the tables give no price for, is not to be had for nothing.
set("PushPlane", ('{"tm": %d, "planes": {"205": 0, "210": 0}}'):format(Tarn.TimeManager.Inst():ServerTimestamp() // 1))
PageMgr.ShowBasePage("MainPage")
open("MainPage")
tap("MainPage/Canvas1/Top/Economy/Store")
tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_2")
await("the offer", function() return FindText(LocalizeUtils.GetPlaneName(210)) end)
assert(not FindText(LocalizeUtils.GetPlaneName(205)))

-- Nor does he pay gold for a price in diamonds, when he reaches the plane's level while he looks at it.
tap("HypermarketPage/Top/Btn_Return")
open("MainPage")
set("Exp", 500)
Han.Inst():FocusPlane(201, 0)
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Buy/Btn_Buy")
open("Hypermarket_Plane_BuyPage")
assert(page.PriceIcon == "Icon_Diamond")
set("Exp", 40000)
local gold = profile.Gold
buy()
await("the price in gold", function() return page.PriceIcon == "Icon_Gold" end)
wait(Seconds(1))
assert(page:IsOpen() and profile.Gold == gold)
buy()
closed("Hypermarket_Plane_BuyPage")
assert(profile.Gold == gold - page.Price)
done()
