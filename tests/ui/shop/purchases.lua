-- Through the shop: what each step costs the player on his screen, it costs him at the server, too.
login()
tap("MainPage/Canvas1/Top/Economy/Store")
open("HypermarketPage")
local shop = UserProfile.Inst()

local function tab(index, page)
  tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_" .. index)
  return open(page)
end
-- Runs the purchase, and compares the balances with those before.
local function costs(diamonds, gold, buy)
  local before = {shop:Diamond(), shop.Gold}
  buy()
  local function left() return shop:Diamond() == before[1] - diamonds and shop.Gold == before[2] - gold end
  await("a price of " .. diamonds .. " diamonds and " .. gold .. " gold", left)
  skip(0)  -- the server tells what the player has
  assert(left(), "the server has " .. shop:Diamond() .. " diamonds and " .. shop.Gold .. " gold")
end

-- A plane that is on offer for now, at the price of its offer.
local planes = tab(2, "Hypermarket_PlanePage")
costs(480, 0, function()
  tap(LocalizeUtils.GetPlaneName(203))
  open("Hypermarket_Plane_BuyPage")
  -- He may look at it first: the offer is still there when he comes back.
  tap("Hypermarket_Plane_BuyPage/Panel/Body/Left/Btn_Look")
  open("CloseUpPage")
  tap("CloseUpPage/Top/Btn_Return")
  assert(open("Hypermarket_Plane_BuyPage").Price == 480)
  tap("Hypermarket_Plane_BuyPage/Panel/Body/Btn_Buy")
  closed("Hypermarket_Plane_BuyPage")
end)
assert(ProfileMgr.PlaneProfile():ContainsPlane(203))
await("a list without it", function() return not planes.PlaneItemList[1] end)
-- The next offer is due, but the server keeps the old one: it is asked once.
local offers, asked = ProfileMgr.PushPlaneProfile(), 0
override(Client, "Tell", function()
  asked = asked + 1
  offers:LoadProfile('{"tm": 1}')
end)
shop.CreateAtTimestamp = 0  -- on his first day none is due
offers:LoadProfile('{"tm": 1}')
wait(Seconds(3.5))
assert(asked == 1, asked .. " times")
override(Client, "Tell", nil)

-- Another class begins with its first row.
local coats = tab(3, "Hypermarket_CoatPage")
await("all coats", function() return #coats.CoatItemList > 12 end)
wait(NextFrame)
coats.rect:SetPosition(1, 0)
tap("HypermarketPage/Bg/Tab/Hypermarket_CoatPage/Classes/ClassFilterBtn_3")
assert(coats.rect:Position().y == 1)
tap("HypermarketPage/Bg/Tab/Hypermarket_CoatPage/Classes/ClassFilterBtn_0")

-- A coat, and things for the depot.
costs(100, 0, function()
  tap(LocalizeUtils.GetCoatName(10101))
  open("Hypermarket_Coat_BuyPage")
  tap("Hypermarket_Coat_BuyPage/Panel/Body/Btn_Buy")
  closed("Hypermarket_Coat_BuyPage")
end)
assert(ProfileMgr.CoatProfile():GetActiveCoat(101) == 10101)

tab(4, "Shop_PropPage")
costs(36, 0, function()
  tap(LocalizeUtils.GetResNameByResId("VIP_1"))
  open("PopPage_PurchaseProp")
  for _ = 1, 2 do tap("PopPage_PurchaseProp/Panel/Body/Amount/Btn_More") end
  tap("PopPage_PurchaseProp/Panel/Body/Btn_Buy")
end)
-- Time as a VIP, and as much of another kind of money as he says.
tab(5, "Shop_VipPage")
costs(50, 0, function()
  tap("HypermarketPage/Bg/Tab/Shop_VipPage/Scroll View/Viewport/Content/VipCell_3")
  open("PopPage_BuyVip")
  tap("PopPage_BuyVip/Panel/Body/Btn_Buy")
end)
assert(ProfileMgr.VipProfile():IsVip())

local exchange = tab(6, "Hypermarket_ExchangePage")
local fragments = exchange.ExchangeItemList[4]
assert(fragments.toResId == "powerFragment" and fragments.ExchangeAmount == 100 and fragments.Price == 10)
fragments.TopIconActive, fragments.ExchangeAmount = false, 1  -- as if he could say how many he wants
fragments:Add()
assert(fragments.ExchangeAmount == 101 and fragments.Price == 20)  -- one piece of a second pack costs the whole pack
local keys = shop.KeyC
costs(30, 0, function()
  local cell = "HypermarketPage/Bg/Tab/Hypermarket_ExchangePage/Scroll View/Viewport/Content/ExchangeCell_5/"
  for _ = 1, 2 do tap(cell .. "Steps/Btn_More") end
  tap(cell .. "Icon")
  open("Hypermarket_Exchange_PopPage")
  give("gold:1")  -- the list begins anew, but not what he has been asked
  tap("Hypermarket_Exchange_PopPage/Panel/Body/Btn_Ok")
  await("the keys", function() return shop.KeyC == keys + 3 end)
  give("gold:-1")
end)

-- In the hangar, a plane for more gold than he has: diamonds make up for it, and he needs no more than that.
tap("HypermarketPage/Top/Btn_Return")
open("MainPage")
set("Gold", 59900)
Han.Inst():FocusPlane(201, 0)
costs(1, 59900, function()
  tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Buy/Btn_Buy")
  open("Hypermarket_Plane_BuyPage")
  tap("Hypermarket_Plane_BuyPage/Panel/Body/Btn_Buy")
  open("PopPage_NeedMoreMoney")
  tap("PopPage_NeedMoreMoney/Panel/Body/Diamonds/Btn_Diamond")
  closed("Hypermarket_Plane_BuyPage")
end)
assert(ProfileMgr.PlaneProfile():ContainsPlane(201))

-- The gold may also come while he is asked, as with a battle's report. Then he pays no diamonds.
set("Gold", 1000)
PurchaseWorkflow.Inst():StartPurchase("gold", 1800, 47, function() ProfileUtils.RequestResExchange_Store(10, 1) end)
assert(open("PopPage_NeedMoreMoney").NeedDiamond == 7)
set("Gold", 2000)
costs(0, 1800, function() tap("PopPage_NeedMoreMoney/Panel/Body/Diamonds/Btn_Diamond") end)

-- Without diamonds he is led to where they are sold.
set("Diamond", 0)
Han.Inst():FocusPlane(302, 0)
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Buy/Btn_Buy")
open("Hypermarket_Plane_BuyPage")
tap("Hypermarket_Plane_BuyPage/Panel/Body/Btn_Buy")
local more = open("PopPage_NeedMoreMoney")
assert(not more.UseDiamond)
tap("PopPage_NeedMoreMoney/Panel/Body/Btn_Shop")
closed("Hypermarket_Plane_BuyPage")
assert(open("HypermarketPage").StandardModel.SelectedIndex == 0)
set("Diamond", 100)

-- What the server refuses costs nothing.
expect("-32609")
costs(0, 0, function()
  PurchaseWorkflow.Inst():StartPurchase("diamond", 10, 47, function() ProfileUtils.RequestPurchaseStoreProp(99, 1) end)
end)
done()
