-- The player uses what he has won, or sells it, until nothing is left. His balances are those of the server.
login()
setClock("2026-12-01 10:00:00")  -- a season of the pass runs
give("DJ_1:2,YG_3:5,VIP_7:1")
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Repository")
local page = open("RepositoryPage")
local items, gold = ProfileMgr.RepositoryProfile(), UserProfile.Inst().Gold
local function choose(id)
  for i, row in ipairs(page.RepositoryItemList) do
    if row.id == id and row.RepositoryItemActive then return tap("RepositoryPage/Body/Scroll View/Viewport/Content/RepositoryCell_" .. i - 1) end
  end
  error("there is no " .. id)
end
local function confirm(button)
  tap("Repository_SellPage/Panel/Body/" .. button)
  closed("Repository_SellPage")
end

-- All boosts of a kind, by the slider's end.
local boosts = items:GetAmount("DJ_1")
assert(UIMark.MarkManager.IsNewReposItem("DJ_1"))
choose("DJ_1")
assert(not UIMark.MarkManager.IsNewReposItem("DJ_1"))
tap("RepositoryPage/Body/Info/Buttons/Btn_Use")
local ask = open("Repository_SellPage")
ask.slider.Value = 1
assert(ask.SellNum == boosts .. "/" .. boosts, ask.SellNum)
confirm("Btn_Ok")
await("the boosts", function() return items:GetAmount("DJ_1") == 0 end)
await("a tip that names the boost", function() return TipsMar.Inst():AnimatedObject().label.Content:find(LocalizeUtils.GetBoostTips(2), 1, true) end)
assert(ProfileMgr.PremiumProfile():GetTimeLeft(1) > boosts * 1800 - 60)
give("DJ_2:1,DJ_11:1")
choose("DJ_11")
assert(page.ItemInfoDuration == "")
choose("DJ_2")
assert(page.ItemInfoDuration ~= "")

-- Three smokes, one by one.
local smokes = items:GetAmount("YG_3")
choose("YG_3")
assert(not find("RepositoryPage/Body/Info/Buttons/Btn_Use"), "smoke is used in battles")
tap("RepositoryPage/Body/Info/Buttons/Btn_Sell")
ask = open("Repository_SellPage")
for count = 2, 5 do
  ask:OnAddClick()
  assert(ask.SellNum == tostring(count), ask.SellNum)
end
ask:OnAddClick()
ask:OnReduceClick()
ask:OnReduceClick()
assert(ask.SellNum == "3" and ask.Sold == 180)
confirm("Btn_Sell")
await("the gold", function() return UserProfile.Inst().Gold == gold + 180 end)
assert(items:GetAmount("YG_3") == smokes - 3)

-- A card of the first season does nothing any more, one of this season brings levels.
local season = CfgDataCollection.GetGoldenHelmetCfgData():GetSeasonAtGivenTime(TimeManager.Inst():ServerTimestamp()).number
give("S0_5:2,S1_1:1")
assert(find(LanguageManager.GetValue("JFK", season, 5)))
choose("S1_1")
tap("RepositoryPage/Body/Info/Buttons/Btn_Use")
open("Repository_SellPage")
tap("Repository_SellPage/Panel/Body/Btn_Ok")
assert(TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("UseJFKTip", 1))
tap("Repository_SellPage/Panel/Body/Btn_Cancel")
closed("Repository_SellPage")
choose("S0_5")
tap("RepositoryPage/Body/Info/Buttons/Btn_Use")
open("Repository_SellPage")
local score = ProfileMgr.GoldenHelmetProfile():GetCurrentScore()
confirm("Btn_Ok")
await("five levels", function() return ProfileMgr.GoldenHelmetProfile():GetCurrentScore() == score + 500 end)

-- It is no use where there aren't so many, and is kept for the next season.
set("GoldenHelmet", Json.Write({id = season, sc = 4700}))
choose("S0_5")
tap("RepositoryPage/Body/Info/Buttons/Btn_Use")
open("Repository_SellPage")
tap("Repository_SellPage/Panel/Body/Btn_Ok")
assert(TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("PassLevelsLeft", 2))
tap("Repository_SellPage/Panel/Body/Btn_Cancel")
closed("Repository_SellPage")

-- All the rest, but for vouchers, which nobody buys.
while not page.RepositoryItemList[1].id:find("DB_") do
  local before = page.RepositoryItemList[1].id
  choose(before)
  tap("RepositoryPage/Body/Info/Buttons/Btn_Sell")
  open("Repository_SellPage").slider.Value = 1
  confirm("Btn_Sell")
  await("the sale of " .. before, function() return items:GetAmount(before) == 0 end)
end
set("Repo", "{}")
assert(find("RepositoryPage/Body/Empty") and not find("RepositoryPage/Body/Info"))
done()
