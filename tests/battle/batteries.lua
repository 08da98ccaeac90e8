-- Batteries turn to a plane that comes near, hit it, and are destroyed in turn.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
expect("baseGuardBattleUnitAttr")  -- its rows come with the battles for bases
Scenes.Load("Level4")
wait(NextFrame)

local function battery(type, place)
  local info = NpcUnitCreateInfo()
  info.hashCode, info.unitType, info.position = HashCodeMgr.GetHashCode(), type, place
  return GameObjectCreator.CreateOfflineNpcUnit(info)
end
local cannon = battery(Tarn.UnitType.CannonBattery, Vector(400, 100, 0))
local launcher = battery(Tarn.UnitType.MissileBattery, Vector(-400, 100, 0))
local gun, rocket = cannon.UnitManager.Action.CannonProperty, launcher.UnitManager.Action.MissilePropertyToAir
gun.HotTime, gun.ColdTime, gun.SparkInterval, gun.Distance, gun.ColliderSize = 5, 0.5, 0.1, 1500, 30
rocket.TraceAbility, rocket.ReloadTime, rocket.LockDistance, rocket.MaxRotateAngle = 60, 1, 2000, 90

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 500, -500), Vector(0, 0, 0), 1)
local player = keeper:PlayerPlaneAction()
local source, last = {}
Messenger.AddListener("UnitDecreaseHP", "Dictionary", function(hit)
  source[hit[CloudMsgKey.DamageSource]], last = true, hit
end)
player.PlaneProperty.ArmorRecoverPerSec = 1000
await("both weapons", function() return source[DamageSource.Cannon] and source[DamageSource.Missile] end)
local towards = keeper.Root:Position() - cannon.Root:Position()
assert(towards.x * cannon.Model:Find("Horizontal"):Forward().x > 0)

for _, target in ipairs({cannon, launcher}) do
  local unit = target.UnitManager
  unit.Action.HP, last[CloudMsgKey.HashCode] = 1, unit.HashCode
  Game.CloudContainer():ApplyDamage(last)
  wait(NextFrame)
  assert(not live(unit))
end
assert(not BattleContext.IsPlayerEnemyExist())
done()
