-- The player flies, fires and locks with the battle's page, by keys and by touch, and sees how his plane and the others are.
wait(Stage("GalleryPage"))
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
BattleContext.GameMode = GameMode.DUEL
GameRoomMgr.Inst().GameMode = GameMode.DUEL
battlefield("HD")
local page = PageMgr.GetPage("HUDPage")
BattleManager.Inst():StopAllTasks()  -- no mission begins
GameRoomMgr.Inst().FinishLoadBattlefield = true

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, -3000), Vector(0, 0, 0), 1)
local player = keeper:PlayerPlaneAction()
wait(NextFrame)
await("the end of his entrance", function() return not EnterAnimMgr.IsAnimPlaying() end)
local function enemy(ahead)
  local info = NpcUnitCreateInfo()
  info.aiID, info.hashCode, info.unitId = 11001, HashCodeMgr.GetHashCode(), 102
  info.position = keeper.Root:Position() + Vector(0, 0, ahead)
  return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
end
await("speed and height", function() return page.Speed > 0 and page.Height == 1500 end)
for height, shown in pairs({[1127.2] = 1125, [1124.6] = 1125, [1114.2] = 1110}) do
  keeper.Root:SetPosition(Vector(0, height, -3000))
  await("the height " .. height, function() return page.Height == shown end, 1)
end
keeper.Root:SetPosition(Vector(0, 1500, -3000))
assert(page.LifeProgress == 1 and page.CannonLeftAmount == 0 and page.MissileReloaded)

-- The top of the page waits for the landscape.
await("the panel", function() return page.TopDataAdapter.topData end)

-- Keys and fingers reach the plane in the same frame.
Input.FeedKey(Key.Space, true)
wait(NextFrame)
await("the cannon", function() return player:IsCannonFiring() end, 0.1)
await("its heat", function() return page.CannonHeatBarVal > 0.2 end)
page:Owner():SetActive(false)  -- as under a film
wait(NextFrame)
assert(not player:IsCannonFiring())
page:Owner():SetActive(true)
Input.FeedKey(Key.Space, false)
tap("HUDPage/AccBtns/PosAdapter/GravitySpeedUp")
await("more speed", function() return page.InSpeedUp end)
tap("HUDPage/AccBtns/PosAdapter/GravitySpeedDown")
await("less speed", function() return page.InSpeedDown and not page.InSpeedUp end)

-- A swipe over the free screen starts a manoeuvre; without energy the bar warns.
hold(Key.Q)
await("the roll", function() return player:IsAerobatic() end, 1)
await("its end", function() return not player:IsAerobatic() end)
player.nowEnergy = 0
hold(Key.E)
await("the warning", function() return page.EnergyAnimEnable end, 1)
await("its end", function() return not page.EnergyAnimEnable end, 3)
assert(not player:IsAerobatic())

-- Names of others stay one short line, whatever they hold.
local long = ("{1}\n<color=#FF0000>x</color> "):rep(40)
local texts = TextManager.Inst()
texts:ShowKillInfo(long, "", true, false, true)
texts:ShowCommandInfo(long, 3)
for _, list in ipairs({texts.killInfoMgr, texts.commandInfoMgr}) do
  local shown = list:GetItem(0).Hint
  assert(#shown < 120 and not shown:find("\n") and not shown:find("FF0000"), shown)
end

-- The autopilot gives its reason again and again, and it can be read all the time.
await("the reason", function()
  texts:ShowAutoPilotInfo(LanguageManager.GetValue("Too Far"))
  return texts.autoPilotItem.Alpha == 1
end, 1)
texts:DismissAutoPilotInfo()

-- The frame closes around the target; behind the player nothing is marked.
local target, behind = enemy(1500), enemy(-900)
local mark = await("its mark", function() return TargetRectMgr.Inst():GetTargetRect(target.HashCode) end)
await("the lock", function() return mark.LockRect:Enabled() and not mark.UnlockedMark:Enabled() end, 10)
assert(TargetRectMgr.Inst():GetTargetRect(behind.HashCode):Owner():Position().y < -1000)
assert(not TargetRectMgr.Inst():GetTargetRect(HashCodeMgr.PlayerHashCode))

-- An arrow and the map tell of who is behind, and a warning of his missile.
local function arrows(manager)
  local shown = 0
  for _, arrow in ipairs(manager:Owner():Children()) do if arrow:LocalPosition().y > -1000 then shown = shown + 1 end end
  return shown
end
assert(arrows(Radar.Inst()) == 1 and #MiniMapManager.Inst().OtherPlacer:Children() == 2)
behind.Action:MissileFire(BattleContext.PlayerUnitManager)
local warning = MissileRadar.Inst().MissileWarning
await("the warning", function() return arrows(MissileRadar.Inst()) == 1 and warning.cg.Alpha > 0.1 end, 2)
assert(warning.flares:Active(), "nobody has told him of flares")
hold(Key.X)
await("the end of the hint", function() return not warning.flares:Active() end, 0.2)
warning:ShowWarning(1)
assert(not warning.flares:Active(), "he knows flares")
for _, side in ipairs({1, -1}) do
  behind:Owner():SetPosition(keeper.Root:PointToWorld(Vector(0, 0, 2500)))
  await("the end of the arrow", function() return arrows(Radar.Inst()) == 0 end, 1)
  behind:Owner():SetPosition(keeper.Root:PointToWorld(Vector(side * 3000, 0, 1000)))
  await("the arrow", function() return arrows(Radar.Inst()) == 1 end, 1)
  for _, arrow in ipairs(Radar.Inst():Owner():Children()) do
    local place = arrow:Get(UnitArrow).ArrowEntity:Owner():Position()
    assert(place.y < -100 or place.x * side > 0, "the arrow appears on the wrong side")
  end
end
behind:Owner():SetPosition(keeper.Root:PointToWorld(Vector(0, 0, -900)))

-- Of two in a line the locked one keeps its name, though the other is nearer. A script of the server has given it to him.
LuaEnvManager.RunForGameServer([[
  override(TargetRect, "InitTarget", function(mark, unit)
    original(TargetRect, "InitTarget")(mark, unit)
    mark:SetAlias("Ace")
    mark:SetAliasColor(Color(1, 1, 0, 1))
  end)
]])
local nearer = enemy(1200)
wait(NextFrame)
assert(FindText("Ace"))
local function name(unit) return TargetRectMgr.Inst():GetTargetRect(unit.HashCode).Texts.Alpha end
await("a single name", function() return name(nearer) == 0 and name(target) == 1 end, 1)
nearer:Owner():SetPosition(keeper.Root:PointToWorld(Vector(500, 0, 1200)))
await("both names", function() return name(nearer) == 1 and name(target) == 1 end, 1)
nearer:DestroyUnit()

tap("HUDPage/Right/PosAdapter/Missile/Button")
await("the missile", function() return not player:LeftMissileReloaded() or not player:RightMissileReloaded() end, 1)
local code = target.HashCode
target:DestroyUnit()
await("the end of its mark", function() return not TargetRectMgr.Inst():GetTargetRect(code) end, 0.1)

-- A pause stops time and silences the engines; each way out sets both going.
local engine = keeper.FlyAudioSource
assert(engine:IsPlaying() and not engine.Mute)
hold(Key.Back)
open("PopPage_Pause")
assert(TimeEx.IsPaused() and engine.Mute)
tap("Controls")
open("PopPage_InGameSetting")
assert(TimeEx.IsPaused() and engine.Mute)
tap("Stick")
tap(LanguageManager.GetValue("HELP"))
open("PopPage_InGameHelp")
assert(TimeEx.IsPaused() and engine.Mute)
hold(Key.Back)
closed("PopPage_InGameHelp")
assert(not TimeEx.IsPaused() and not engine.Mute and page.IsControlPad)
Frame.Pause(true)  -- he has gone to another program
open("PopPage_Pause")
Frame.Pause(false)
hold(Key.Back)
closed("PopPage_Pause")
DeviceClock.Pass(3600)  -- his machine sleeps
open("PopPage_Pause")
wait(RealSeconds(0.6))  -- a button hears no second tap before
hold(Key.Back)
closed("PopPage_Pause")

-- Whatever has happened to a plane, the next one begins without it.
local flash = FindObject("Canvas/BattleHits/Flash"):Get(MissileDamageEffect)
warning:ShowWarning(1)
BattleUIAgent.Inst():ShowMissileDamage()
page:EnableEnergyAnim(true)
player:ApplyDamage(0, 1e6, DamageSource.Missile, 0)
await("his wound", function() return page.armorTweenRect:Active() and flash.Image:Enabled() end, 1)
keeper.UnitManager:DestroyUnit()
wait(NextFrame)
keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, -3000), Vector(0, 0, 0), 1)
player = keeper:PlayerPlaneAction()
assert(not page.armorTweenRect:Active() and not flash.Image:Enabled() and not page.EnergyAnimEnable)
wait(RealSeconds(0.5))
assert(warning.cg.Alpha == 0, "a missile of his last life still comes")
await("the end of his entrance", function() return not EnterAnimMgr.IsAnimPlaying() end)

-- The stick of the screen has come, with buttons that are held.
Input.FeedKey(Key.Left, true)
await("the turn", function() return page.TouchJoyStick.Output.x < -0.9 end)
Input.FeedKey(Key.Left, false)
Input.FeedKey(Key.Shift, true)
await("more speed", function() return page.InSpeedUp end)
Input.FeedKey(Key.Shift, false)
await("its end", function() return not page.InSpeedUp end)
done()
