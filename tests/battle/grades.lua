-- Pilots that are state machines: on equal planes the best beats the worst, and nothing that one does needs its target to stay.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()

local function add(grade, camp, x, yaw)
  local info = NpcUnitCreateInfo()
  info.aiID, info.camp, info.hashCode, info.unitId = 20005, camp, HashCodeMgr.GetHashCode(), 101
  info.position, info.rotation = Vector(x, 2000, 0), Euler(0, yaw, 0)
  local unit = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
  local brain = unit.Keeper.Control.iEntity
  brain:SetIntelligent(20000 + grade)
  assert(brain.BehaviourParam.behaviourLevel == grade)
  return unit, brain
end

local wins = 0
for seed = 1, 10 do
  battlefield(seed % 2 == 0 and "HD" or "HM", seed)
  local best, worst = add(10, Camp.Red, -2000, 90), add(1, Camp.Blue, 2000, 270)
  await("the end of duel " .. seed, function() return not (live(best) and live(worst)) end, 400)
  if live(best) then wins = wins + 1 end
end
assert(wins >= 8, "the best has won only " .. wins)

battlefield("HD", 1)
local unit, brain = add(10, Camp.Red, 0, 0)
local target
for state = AIPlaneStateType.NoTargetFreeFly, AIPlaneStateType.LowAiMidMoveAway do
  if state < AIPlaneStateType.Flag_Capturing or state > AIPlaneStateType.Flag_Recapture then
    unit:Owner():SetPosition(Vector(0, 2000, 0))
    target = live(target) and target or add(1, Camp.Blue, 800, 0)
    brain:SetAttackTarget(target)
    brain.MajorStateMachine:EnterState(state)
    assert(brain.MajorStateMachine:CurrentStateType() == state)
    for _ = 1, 30 do wait(NextFrame) end
    target:DestroyUnit(nil)
    for _ = 1, 30 do wait(NextFrame) end
    assert(not brain:HasTarget() and unit:Owner():Position().Length < 9000)
  end
end
done()
