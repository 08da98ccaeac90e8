-- What the player sees of a battle: his plane comes in, is handed to him without a jump, and shakes when it is hit.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
battlefield("HD")
local cameras, entry = CameraManager.Inst(), EnterAnimMgr.Inst()
cameras:CurrentCamera()

local keeper, plane
local function start()
  keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, 0), Vector(0, 90, 0), 1)
  plane = keeper.Root
end
-- The one through which the world is seen.
local function eye()
  local found
  for _, camera in ipairs(Camera.All()) do
    if camera:Owner().Tag == "Main" then
      assert(not found, "two cameras show the world")
      found = camera
    end
  end
  assert(found == cameras:CurrentCamera())
  return found
end

-- ---------------------------------------------------------------- the entry

for clip = 1, entry:PlayerAnimClipsCount() do
  start()
  local began, place = Clock.Game(), nil
  await("the entry", function()
    assert(cameras:IsCurCam(CameraType.MovieCam) == EnterAnimMgr.IsAnimPlaying())
    local now = plane:PointToLocal(eye():Owner():Position())
    if place then assert((now - place).Length < 8, "the camera jumps") end
    place = now
    return keeper.PlayerEnterAnimTrigger.IsFinished
  end, 5)
  assert(Clock.Game() - began > 1.6 and not BattleManager.Inst().IsInMovie and cameras:IsCurCam(CameraType.MainCam))
  assert((place - Vector(0, 6, -25)).Length < 0.1 and not plane:Parent())
  local before, speed = plane:Position(), keeper.FlyController.powerSystem.currentSpeed
  assert(speed > 140 and speed < 190 and before.x > 500 and math.abs(before.z) < 1)
  wait(NextFrame)
  assert(plane:Position().x > before.x)
  if clip < entry:PlayerAnimClipsCount() then DestroyNow(plane) end
end

-- ---------------------------------------------------------------- hits

local function ahead() return eye():WorldToScreen(plane:PointToWorld(Vector(0, 0, 100))) end
local shaken = cameras.Shaken
local rest = shaken:Position()
for node, seconds in pairs({ByMissile = 0.5, ["ByMissile/ByCannon"] = 0.2, ["ByMissile/ByCannon/BySonicBoom"] = 0.7}) do
  local shake = cameras:Owner():Find(node):Get(CameraShakeControl)
  shake:OnShakeCameraBegin(shake.ShakeType)
  local last, shown = Clock.Real() + seconds, nil
  repeat
    assert(Clock.Real() < last, "nothing shakes")
    wait(EndOfFrame)
    shown = ahead()
    eye():ResetView()
  until (ahead() - shown).Length > 0.1
  wait(Seconds(seconds + 0.1))
  assert((shaken:Position() - rest).Length == 0)
end

-- ---------------------------------------------------------------- following a target

local player = keeper:PlayerPlaneAction()
local function follow(aside)
  local info = NpcUnitCreateInfo()
  info.aiID, info.hashCode, info.unitId = 11001, HashCodeMgr.GetHashCode(), 102
  info.position = plane:PointToWorld(Vector(aside, 0, 900))
  local target = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
  await("the lock", function() return player:LockedTarget() end, 10)
  Messenger.Broadcast("DfmBtn")
  await("the chase", function() return DFMStateMachine.dfmStateEnum == DfmStateEnum.Following end, 1)
  return target
end
local ring = FindObject("Canvas/BattleMarks/Following"):Get(DfmGuiControl)
local target = follow(200)
local place = plane:PointToLocal(eye():Owner():Position())
await("the aim", function()
  local now = plane:PointToLocal(eye():Owner():Position())
  assert((now - place).Length < 2 and cameras:IsCurCam(CameraType.TempCam), "the camera jumps")
  place = now
  local way = plane:PointToLocal(target:Owner():Position())
  return math.abs(way.x) < way.z * 0.12 and eye().FieldOfView < 41 and ring.dfmOutTexture.Color.a == 1
end, 4)
local function isInRing(share)  -- of the picture's height, from its middle
  local up = 2 * share * math.tan(math.rad(eye().FieldOfView / 2))
  return DfmGuiControl.IsTargetInDfmRing(eye():Owner():PointToWorld(Vector(0, up, 1) * 500))
end
assert(isInRing(0.27) and not isInRing(0.285))
assert(ring.dfmInTexture.FillAmount < 1 and ring.dfmInTexture.FillAmount > 0.4)
target.Action:ApplyDamage(player.UnitManager.HashCode, 1e6, DamageSource.Cannon, 0)
target:DestroyUnit()
assert(DFMStateMachine.dfmStateEnum == DfmStateEnum.None)
await("the way back", function() return eye() == cameras.mainCamera end, 2.2)
assert(not ring.dfmInTexture:Enabled())

-- Also where frames are as short as on a fast screen he aims ahead of one who crosses his way.
target = follow(0)
target.Keeper.Control:SetEnabled(false)
target:Owner():SetRotation(LookRotation(plane:Right()))
Clock.Scale = 0.25
local way
for _ = 1, 360 do
  wait(NextFrame)
  target:Owner():SetPosition(target:Owner():Position() + target:Owner():Forward() * (150 * Clock.Frame()))
  way = plane:PointToLocal(target:Owner():Position())
end
assert(way.x < way.z * -0.05, "he aims at where the target was")
-- Where some frames are longer than others, the picture doesn't shake.
local aside
for i = 1, 40 do
  Clock.Scale = i % 3 == 0 and 4 or 1
  wait(NextFrame)
  target:Owner():SetPosition(target:Owner():Position() + target:Owner():Forward() * (150 * Clock.Frame()))
  wait(EndOfFrame)
  way = plane:PointToLocal(target:Owner():Position())
  assert(not aside or math.abs(way.x / way.z - aside) < 0.004, "the plane jerks")
  aside = way.x / way.z
end
Clock.Scale = 1
target:DestroyUnit()
await("the way back", function() return eye() == cameras.mainCamera end, 2.2)

-- ---------------------------------------------------------------- looking around

local function seenFrom() return plane:PointToLocal(eye():Owner():Position()) end
FightOperateController.Inst():SwitchCamera()
wait(NextFrame) wait(EndOfFrame)
assert(eye() == cameras.secCamera and seenFrom().z < -25 and math.abs(seenFrom().x) < 3)
wait(Drag(Vector2(640, 500), Vector2(960, 500), 0.3))  -- a quarter of the screen
wait(EndOfFrame)
assert(seenFrom().x < -25)
assert(OrbitControl.BeforeObstacles(plane:Position(), Vector(0, -30, 0)).Length == 30)
local height = plane:Position()
plane:SetPosition(Vector(0, 10, 0))
assert(OrbitControl.BeforeObstacles(plane:Position(), Vector(0, -30, 0)).Length < 20, "the camera dives")
plane:SetPosition(height)
FightOperateController.Inst():SwitchCamera()
wait(NextFrame)

-- ---------------------------------------------------------------- his end, also while he comes in

local unit = BattleContext.PlayerUnitManager
for _, wanted in ipairs({"flight", "entry"}) do
  local place = eye():Owner():Position()
  unit.Action:ApplyDamage(unit.HashCode, 1e6, DamageSource.Terrain, 0)
  unit:DestroyUnit()
  wait(NextFrame) wait(NextFrame)
  assert(eye() == cameras.watchCamera and live(cameras.movieCamera) and not BattleManager.Inst().IsInMovie, wanted)
  assert((eye():Owner():Position() - place).Length < 10)
  await("a wider view of his crash", function() return (eye():Owner():Position() - place).Length > 60 end, 5)
  start()
  wait(Seconds(1))
  unit = BattleContext.PlayerUnitManager
end

-- ---------------------------------------------------------------- who shot him down

local info = NpcUnitCreateInfo()
info.aiID, info.hashCode, info.unitId = 11001, HashCodeMgr.GetHashCode(), 102
info.position = Vector(900, 1500, -700)
local killer = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
local function fromKiller() return eye():Owner():Position() - killer:Owner():Position() end
local view
BattleContext.GameMode = GameMode.TUTORIAL
for life = 1, 2 do
  await("his flight", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
  unit.Action:ApplyDamage(killer.HashCode, 1e6, DamageSource.Cannon, 0)
  unit:DestroyUnit()
  wait(Seconds(1.2 + 0.1))  -- his own end
  wait(EndOfFrame)
  local beside = fromKiller()
  assert(beside.Length > 100, "the camera jumps")
  wait(Seconds(0.3))  -- a turn
  wait(EndOfFrame)
  assert((fromKiller() - beside).Length < 1, "the camera stays behind")
  wait(Seconds(0.1 + 1.5 + 0.1))  -- the way there
  wait(EndOfFrame)
  view = eye():WorldToViewport(killer:Owner():Position())
  assert(eye() == cameras.watchCamera and math.abs(fromKiller().Length - 40) < 1)
  assert(math.abs(view.x - 0.5) < 0.05 and math.abs(view.y - 0.5) < 0.05 and view.z > 0)
  if life == 1 then start() end
  unit = BattleContext.PlayerUnitManager
end
BattleContext.GameMode = GameMode.SURVIVAL

-- Both fall in the same moment. Before that he has turned the view until his plane was there.
local function turn(phase, x) Input.FeedTouch(0, phase, Vector2(x, 400)) wait(NextFrame) end
turn(TouchPhase.Began, 600)
turn(TouchPhase.Moved, 700)
start()
await("his flight", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
turn(TouchPhase.Ended, 700)
unit = BattleContext.PlayerUnitManager
info.hashCode = HashCodeMgr.GetHashCode()
local rival = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
for _, each in ipairs({{unit, rival}, {rival, unit}}) do
  each[1].Action:ApplyDamage(each[2].HashCode, 1e6, DamageSource.Cannon, 0)
end
local fall = rival:Owner():Position()
unit:DestroyUnit()
rival:DestroyUnit()
wait(Seconds(1.2 + 0.5 + 1.5 + 0.1))
wait(EndOfFrame)
view = eye():WorldToViewport(fall)
local above = eye():Owner():Position() - fall
assert(above.Length < 270 and above.y > 100 and view.z > 0 and math.abs(view.x - 0.5) < 0.05 and view.y > 0.1)

-- ---------------------------------------------------------------- darkness

local fade = FadeControl.Inst()
fade:SetToTransparent()
Tarn.TimeEx.PauseTime()
fade:FadeoutThenFadein(0.5)
local darkest, began = 0, Clock.Real()
await("the light", function()
  darkest = math.max(darkest, fade.Image.Color.a)
  return darkest > 0 and not fade.Image:Owner():Active()
end, 5)
assert(darkest == 1 and math.abs(Clock.Real() - began - 1.5) < 0.1 + 3 * Clock.UnscaledFrame())
Tarn.TimeEx.ResumeTime()
fade:FadeoutThenFadein(0)
wait(NextFrame)
fade:SetToBlack()
wait(NextFrame)
assert(fade:IsBlack(), "a fade goes on behind the black picture")
fade:SetToTransparent()

-- ---------------------------------------------------------------- his last life, in a team

BattleContext.GameMode = GameMode.LABS_NAVAL_BATTLE
start()
await("his last flight", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
-- A new round: he comes in again, though he was never shot down, and the scripts of an update don't say how.
expect("the player's entry")
local scripts = SceneObject.Create("scripts"):Add(LuaEnvManager)
scripts:LoadMainSctipt()
scripts.FuncMgr.GetPlayerEnterAnimIdx = nil
fade:SetToBlack()
wait(keeper.PlayerEnterAnimTrigger:Play(false))
assert(fade.Image.Color.a > 0.5, "he sees his plane appear")
await("the light of the new round", function() return not fade.Image:Owner():Active() end, 2)
await("the flight goes on", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
unit = BattleContext.PlayerUnitManager
local function shootDown(plane)
  plane.Action:ApplyDamage(plane.HashCode, 1e10, DamageSource.Cannon, 0)
  plane:DestroyUnit()
end
shootDown(killer)
local mine = BattleContext.PlayerCamp()
local records, record = {}, nil
override(UnitManager, "BuildUnit", function(plane, parameters)
  record = parameters
  original(UnitManager, "BuildUnit")(plane, parameters)
end)
local function join(camp, x)
  info.hashCode, info.camp, info.position = HashCodeMgr.GetHashCode(), camp, Vector(x, 1500, 2500)
  local plane = GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
  records[plane.HashCode] = record
  plane.Action.HP = 1e9  -- they fight each other, too
  return plane
end
local theirs = mine == Camp.Red and Camp.Blue or Camp.Red
local friends, enemies = {}, {join(theirs, 1500), join(theirs, 2500)}
-- Waits until he is behind this friend with this enemy beyond.
local function watches(what, nextFriend, nextEnemy, patience)
  await(what, function()
    local way = nextFriend:Owner():Position() + Vector(0, 8, 0) - eye():Owner():Position()
    local view = eye():WorldToViewport(nextEnemy:Owner():Position())
    return way.Length < 50 and view.z > 0 and math.abs(view.x - 0.5) < 0.05 and math.abs(view.y - 0.5) < 0.05
  end, patience or 8)
  for _, plane in ipairs(friends) do
    local flames = live(plane) and plane.Keeper.Model:Find("EL")
    assert(not flames or (flames:ChildCount() > 0 and flames:Child(0):Active()) == (plane == nextFriend), "the wrong plane burns")
  end
end
unit.Action.LifeCount = 0
shootDown(unit)
for x = 0, 600, 600 do table.insert(friends, join(mine, x)) end  -- they had no planes just then
watches("the first friend", friends[1], enemies[2])
assert(WatchFightMgr.Inst():OnSwitchWatchTarget())
watches("the second friend", friends[2], enemies[1], 0.1)
shootDown(enemies[1])
watches("the other enemy", friends[2], enemies[2])
shootDown(friends[2])
watches("the friend who is left", friends[1], enemies[2])

-- Online, planes return.
GameRoomMgr.Inst().GameMode = GameMode.REALTIME_VER_2V2
for _, plane in ipairs({friends[1], enemies[2]}) do
  plane.Action.LifeCount = 2
  shootDown(plane)
end
wait(Seconds(3))
for _, plane in ipairs({friends[1], enemies[2]}) do
  plane:Owner():SetActive(true)
  plane:RebuildUnit(records[plane.HashCode])
  plane.Action.HP = 1e9
end
watches("both of them again", friends[1], enemies[2])
GameRoomMgr.Inst().GameMode = GameMode.SURVIVAL

-- ---------------------------------------------------------------- a film, and behind it one that is missing

local films = MovieCameraAnimator.Inst()
films:PrepareAnimQueue({"DramaAnim_a1", "Missing"})
DramaAnimationClipMgr.Inst():GetDramaAnimClipAttr("DramaAnim_a1").startDisplayMsg = 3
local began, told = Clock.Game(), {}
Messenger.AddListener("DramaAnimEvt", "DramaAnimEvtType", function(moment) told[moment] = Clock.Game() - began end)
films:PlayNext()
assert(BattleManager.Inst().IsInMovie and cameras:IsCurCam(CameraType.MovieCam))
await("its end", function() return not films:IsPlaying() end, 10)
wait(NextFrame)
assert(not BattleManager.Inst().IsInMovie and not films:HasNext())
for moment, time in pairs({StartFadein = 0, StartDisplayMsg = 3, StartFadeout = 7.5}) do
  assert(math.abs(told[DramaAnimEvtType[moment]] - time) < 0.1, moment)
end

-- He falls in the moment in which a film ends.
start()
await("his flight", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
cameras:ShowMovieCamera(false)
shootDown(BattleContext.PlayerUnitManager)
cameras:UnShowMovieCamera(false)
wait(NextFrame)
assert(cameras:IsCurCam(CameraType.WatchCam), "his own camera has gone with him")
done()
