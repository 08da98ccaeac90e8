-- Two against two fight for flags: one is taken, escorted, dropped, returned, and another one brought home.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
BattleContext.GameMode = GameMode.Demo_AI_CFB
battlefield("HD", 2)

local function put(class, camp, place)
  local made = class()
  made.camp, made.position = camp, place
  return made
end
local homes = {[Camp.Red] = Vector(-2500, 1500, 0), [Camp.Blue] = Vector(2500, 1500, 0)}
local red, blue = put(BattleFlag, Camp.Red, homes[Camp.Red]), put(BattleFlag, Camp.Blue, homes[Camp.Blue])
BattleFlagMgr.SyncFlagBaseList({put(BattleFlagBase, Camp.Red, homes[Camp.Red]), put(BattleFlagBase, Camp.Blue, homes[Camp.Blue])})
BattleFlagMgr.SyncFlagList({red, blue})

local function add(camp)
  local info = NpcUnitCreateInfo()
  info.aiID, info.camp, info.hashCode, info.unitId = 20006, camp, HashCodeMgr.GetHashCode(), 101
  info.position = homes[camp] + Random.InSphere() * 500
  info.rotation = Euler(0, camp == Camp.Red and 90 or 270, 0)
  return {camp = camp, unit = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager}
end
local pilots, seen, before = {add(Camp.Red), add(Camp.Red), add(Camp.Blue), add(Camp.Blue)}, {}, {}
await("all that can happen to a flag", function()
  BattleFlagMgr.UpdateFlag()
  for i, pilot in ipairs(pilots) do
    if not live(pilot.unit) then pilots[i] = add(pilot.camp)
    elseif pilot.unit.Keeper.Control.iEntity.MajorStateMachine:CurrentStateType() == AIPlaneStateType.Flag_Protect then seen.escorted = true end
  end
  for _, flag in ipairs {red, blue} do
    local was, is = before[flag], flag.flagStatus
    if is == BattleFlagStatus.Moving then seen.taken = true end
    if is == BattleFlagStatus.Idle then seen.dropped = true end
    if was == BattleFlagStatus.Idle and is == BattleFlagStatus.AtTheBase then seen.returned = true end
    if was == BattleFlagStatus.Moving and is == BattleFlagStatus.AtTheBase then seen.home = true end
    before[flag] = is
  end
  return seen.taken and seen.escorted and seen.dropped and seen.returned and seen.home
end, 1200)
wait(NextFrame)
assert((FindObject("BattleFlag"):Position() - red.position).Length < 1)  -- its mark
done()
