-- The player's weapons run hot and run out; his manoeuvres take energy, and soften the hit of a missile.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
ProfileMgr.WeaponProfile():AddWeaponAmount(12, 1)
ProfileMgr.LocalUserProfile():SwitchWeapon(12, false)
Scenes.Load("Level4")
wait(NextFrame)

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, 0), Vector(0, 0, 0), 1)
local player = keeper:PlayerPlaneAction()

-- A finger that stays on the button: a burst, a pause, and the next burst by itself.
local cannon = player.CannonProperty
local function firing() return player:IsCannonFiring() end
player:CannonPress(true)
local begun = Clock.Game()
await("the heat", function() return not firing() end)
assert(player:GetCannonProgress() == 1 and math.abs(Clock.Game() - begun - cannon.HotTime) < 0.1)
player:CannonPress(true)  -- is lost
await("the next burst", firing)
assert(math.abs(Clock.Game() - begun - cannon.HotTime - cannon.ColdTime) < 0.2 and player.LastCannonFireId == 2)
player:CannonPress(false)
assert(FightConsumeMgr.GetConsumeWeaponAmount(cannon.Id) > 20)

-- The last bought missile has left: the free one hangs in its place.
assert(player.MissilePropertyToAir.Id == 12)
player:MissileFire(WeaponType.Missile)
assert(player.MissilePropertyToAir.Id == 11 and ProfileMgr.WeaponProfile():GetAmount(12) == 0)
wait(NextFrame)
assert(keeper:LeftMissile(0):Child(0).Name == CfgDataCollection.GetPlaneMiscCfgData():GetWeaponId2Name(11))

-- Energy, and what it buys.
local plane, common = player.PlaneProperty, CfgDataCollection.GetPlaneCommonAttrCfgData()
plane.MotionConsumeReduce, plane.DamageReduce, player.nowEnergy = 0.5, 10, common.ClimboutConsumption / 2
assert(not player:EnoughEnergyToClimbout())
player.nowEnergy = common.ClimboutConsumption
FightOperateController.Inst():Climbout()
assert(player:IsAerobatic() and not player:EnoughEnergyToHoriRoll())
for _, hit in ipairs({{DamageSource.Missile, 20, 10}, {DamageSource.Cannon, 30, 0}}) do
  local rest, absorbed = player:ModifyDamage(30, hit[1], 0)
  assert(rest == hit[2] and absorbed == hit[3])
end
await("the end of the climb", function() return not player:IsAerobatic() end)
assert(player:EnoughEnergyToClimbout())
assert(player.nowEnergy < common.ClimboutConsumption)
done()
