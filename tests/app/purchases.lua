-- What players read after they have paid real money.
wait(Stage("BlockPage"))
local products = CfgDataCollection.GetIAPProductCfgData(true)
Loader.ScriptableConfigLoader("ProductIdData").PlatformProductId =
  {Default = {d6 = "d6", coins = "coins", card = "card", plane = "plane"}}
products:LoadConfig([[{
  "1": {"iapType": "Diamond", "primaryKey": "d6", "index": 0, "diamond": 60, "firstRwd": 40, "firstTime": "2020-01-01 00:00:00"},
  "2": {"iapType": "Token", "primaryKey": "coins", "index": 0, "token": 10, "firstRwd": 5, "firstTime": "2020-01-01 00:00:00"},
  "3": {"iapType": "MonthlyCard", "primaryKey": "card", "index": 0, "diamond": 300, "monthly": "30_50"},
  "4": {"iapType": "HolidayOffer", "primaryKey": "plane", "index": 0, "gold": 5, "rwd": "FJ_201:1"}}]])

private(Level2)
local function reads(product, text)
  Level2.OnPurchaseSuccess("order", product, true)
  local shown = TipsMar.Inst():AnimatedObject().label.Content
  assert(shown == text, shown)
end
local function got(amount, money) return LanguageManager.GetValue("YouGotThe", amount, LanguageManager.GetValue(money)) end
local thanks = LanguageManager.GetValue("PackagePurchasedSuccessful")

local record = ProfileMgr.IAPRecordProfile()
reads("d6", got(60, "Store_Diamond"))
record:PreOperaDiamondIsFirstPurchase("d6", 1)
reads("d6", got(100, "Store_Diamond"))
record.tokenFirstPurchase = true
reads("coins", got(15, "coinF"))
reads("card", thanks)
reads("unknown", thanks)
assert(ProfileMgr.PlaneProfile().LastGotPlane == 0)
reads("plane", thanks)
assert(ProfileMgr.PlaneProfile().LastGotPlane == 201)
done()
