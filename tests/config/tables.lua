-- The client's own tables answer scripts by their getters.
wait(OpenContent())

local planes = CfgDataCollection.GetPlaneEtcInfoCfgData(true)
assert(planes:GetBasicPlane() == 101)
assert(planes:GetPlaneEtcInfo(203).Price.CostType == "diamond")
local looks, numbers = CfgDataCollection.GetPlaneMiscCfgData(), CfgDataCollection.GetPlaneParameterCfgData()
local common = CfgDataCollection.GetPlaneCommonAttrCfgData()
for _, id in ipairs(planes:GetPlaneList()) do
  assert(looks:GetHangarPlaneScale(id) > 0)
  assert(numbers:GetPlaneParameter(id):GetCombineAttr(ParameterType.armor, common) >= 100)
end
assert(CfgDataCollection.GetPlaneBasePropertyCfgData():GetUpperValue(ParameterType.armor) == 460)
assert(CfgDataCollection.GetPlaneParaRelateRefCfgData():GetRefVal(ParameterType.armor) == 100)
local misc = CfgDataCollection.GetMiscCfgData()
assert(misc:Get("MaxTeamMembers", 7) == 30 and misc:Get("Absent", 7) == 7)

local weapons, prices = CfgDataCollection.GetWeaponAttrCfgData(), CfgDataCollection.GetWeaponPriceCfgData()
for kind, id in pairs({Missile = 11, Cannon = 21, MissileGr = 31, Decoy = 41}) do
  assert(prices:GetFreeWeapon(WeaponType[kind]) == id)
  assert(weapons:GetWeaponAttr(id))
end
assert(CfgDataCollection.GetMissileColliderSizeCfgData():GetColliderSize(GameMode.DUEL) == 10)
assert(Loader.ScriptableConfigLoader("GunFireCfgData"):GetGunFire(21) == "GunFireA")

-- The best planes cost more to develop.
local techs, equipment = CfgDataCollection.GetTechCfgData(), CfgDataCollection.GetEquipmentCfgData()
for id, factor in pairs({[101] = 1, [401] = 2.5}) do
  local first = techs:GetTechIdOnPosition(id, 1)
  assert(techs:GetPrice(id, first, 1).CostValue == 200 * factor)
  assert(techs:GetPrice_Dark(id, first, 1).CostValue == 1)
  assert(techs:GetFullTech(id)[first] == 5)
  assert(equipment:GetEquipmentPrice(id, 2, 1, 0).CostValue == 20 * factor)
  local coat = CfgDataCollection.GetCoatCfgData():GetDefaultCoat(id)
  assert(coat == id * 100)
  assert(MatchFactorCalc.GetDisplayCombatPower(id, coat) > 1500)
end
-- A script that changes one number of planes changes what is made of it.
local power = MatchFactorCalc.GetDisplayCombatPower(101, 10100)
override(PropertyCfg, "GetHP", function(plane) return plane == 101 and 400 or 0 end)
assert(MatchFactorCalc.GetDisplayCombatPower(101, 10100) > power)
override(PropertyCfg, "GetHP", nil)
assert(MatchFactorCalc.GetDisplayCombatPower(101, 10100) == power)
assert(CfgDataCollection.GetTerrainBoundaryCfgData():GetMinHeight(TerrainName.HD) == -20)
assert(CfgDataCollection.GetMatchAreaCfgData():GetMathAreaData(5000.5).Area == 6)
assert(CfgDataCollection.GetNavalBattleCfgData():GetOpenMissionCnt() == 4)

assert(CfgDataCollection.GetAppCfgData().FakeBulletSpeed == 800)
assert(CfgDataCollection.GetMiscCfgData().MaxFriendCount == 20)
assert(CfgDataCollection.GetUIMiscCfgData():GetIconNameWithResId("gold") == "Icon_gold")
assert(CfgDataCollection.GetAnimationCfgData().ButtonDownDuration > 0)
done()
