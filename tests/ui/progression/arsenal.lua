-- The player buys missiles and arms them: they hang below his wings, here and in the next battle.
login()
give("gold:20000")
local user = UserProfile.Inst()
local function hanging()
  for _, missile in ipairs(Han.Inst().PlanePendantMgr.Keeper:Owner():Find("ML0"):Children()) do
    if missile:Active() then return missile.Name end
  end
end

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Weapons/Panel/Missile")
local page = open("WeaponPage")
local rows = "WeaponPage/Body/Scroll View/Viewport/Content/WeaponCard_"
local fire = page.WeaponList[4]
assert(page.SelectIndex == 0 and fire.weaponId == 14 and fire.State == 0)
local fifth, room = find(rows .. "4"):Get(Box), page.scroll:Owner():Get(Box):Size().x
assert(fifth.AnchoredPosition.x - fifth:Size().x / 2 < room - 32, "no edge shows that there are more")
page.scroll:SetPosition(0, 1)
tap(rows .. "3/Unlock/More")
assert(fire.CostVal == 900 and not fire.IsMin)
local gold = user.Gold
tap(rows .. "3/Unlock/Price")
open("PopPage_BuyWeapon")
tap("PopPage_BuyWeapon/Panel/Body/Btn_Buy")
await("240 missiles", function() return fire.LeftAmtStr == "240" end)
assert(user.Gold == gold - 900 and fire.State == 2 and fire.CostVal == 450)  -- new ones are armed
page.scroll:SetPosition(0, 0)
tap(rows .. "0/Btn_Equip")
assert(fire.State == 1 and page.WeaponList[1].State == 2 and page.SelectIndex == 0)
page.scroll:SetPosition(0, 1)
tap(rows .. "3/Btn_Equip")
assert(fire.State == 2 and page.WeaponList[1].State == 1 and page.SelectIndex == 3)

-- The other kinds, and one that there is not.
for index, tab in ipairs({"Cannons", "Ground", "Decoys"}) do
  tap("WeaponPage/Body/Tabs/" .. tab)
  assert(page.WeaponList[1].weaponId == index * 10 + 11 and page.ShowTip == (tab == "Ground"))
end
page:OnTapBtn({9})
assert(#page.WeaponList == 3)
tap("WeaponPage/Top/Btn_Return")
open("MainPage")
assert(hanging():find("MissileD"), hanging())

BattleContext.MissionIndex = 1
RealtimeHelper.OfflineMode(GameMode.DUEL, TerrainName.HD)
local me = await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
assert(me.Keeper.MissileAirId == 14)
done()
