-- Over every landscape planes that nobody flies hunt each other, at 60 and at 30 frames a second. They shoot, and stay clear of the ground
-- and in the arena.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
local deaths, last = {[DamageSource.Cannon] = 0, [DamageSource.Missile] = 0}, {}
Messenger.AddListener("UnitDecreaseHP", "Dictionary", function(hit)
  last[hit[CloudMsgKey.HashCode]] = hit[CloudMsgKey.DamageSource]
end)

local function add(id, camp)
  local info = NpcUnitCreateInfo()
  info.aiID, info.camp, info.hashCode = id, camp, HashCodeMgr.GetHashCode()
  info.unitId = CfgDataCollection.GetAIPlaneAttrCfgData():GetAIPlaneAttr(id):GetPlaneId()
  info.position, info.rotation = Random.InSphere() * 2000 + Vector(0, 2500, 0), Euler(0, Random.Range(0.0, 360.0), 0)
  return {unit = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager, outside = 0}
end

for seed, terrain in ipairs {"HD", "HM", "HL", "XS", "HG", "HY"} do
  battlefield(terrain, seed)
  Clock.Scale = 1 + seed % 2  -- with twice the time in a frame, they fly as with 30 a second
  local pilots = {}
  for _, id in ipairs {11002, 11324, 20001, 20010} do
    pilots[#pilots + 1], pilots[#pilots + 2] = add(id, Camp.Red), add(id, Camp.Blue)
  end
  local over = Clock.Game() + 60
  while Clock.Game() < over do
    for i, pilot in ipairs(pilots) do
      if not live(pilot.unit) then
        local source = last[pilot.unit.HashCode]
        assert(deaths[source], "a plane crashed over " .. terrain)
        deaths[source] = deaths[source] + 1
        pilots[i] = add(11004, pilot.unit.Camp)
      else
        local place = pilot.unit:Owner():Position()
        local isInside = place.y < 4000 and Vector(place.x, 0, place.z).Length < 8000
        pilot.outside = isInside and 0 or pilot.outside + Clock.Frame()
        assert(pilot.outside < 20, "a plane got lost over " .. terrain)
      end
    end
    wait(NextFrame)
  end
end
assert(deaths[DamageSource.Cannon] > 0 and deaths[DamageSource.Missile] > 0)
done()
