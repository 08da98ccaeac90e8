-- A player with a keyboard wins three waves of survival and his first duel, from the main page to the reward and back: he owns
-- what his battles have shown.
login()
tap("Fight")
tap("Solo")
open("SingleModePage")
tap("Survival")
local tapped = Clock.Real()
await("the battle", BattleContext.FindCurrentPlayerUnit)
assert(Clock.Real() - tapped < 1.2 + 12 * Clock.UnscaledFrame(), "he waits for more than the room and a glance at the loading page")
local user, status = UserProfile.Inst(), BattleStatusMgr.BattleStatus
local before = {Gold = user.Gold, Exp = user.Exp, TotalDiamond = user.TotalDiamond}

-- ---------------------------------------------------------------- how he flies

local function nearestEnemy(place)
  local nearest, distance
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    local way = (unit:Owner():Position() - place).Length
    if unit.Camp ~= Camp.Blue and (not nearest or way < distance) then nearest, distance = unit, way end
  end
  return nearest, distance
end
local held = {}
local function press(key, isDown)
  if (held[key] or false) ~= isDown then Input.FeedKey(key, isDown) end
  held[key] = isDown
end
-- Towards the nearest enemy; missiles as soon as they are locked, the cannon when he is before it.
local function hunt()
  local me = BattleContext.FindCurrentPlayerUnit()
  local enemy, distance
  if me then enemy, distance = nearestEnemy(me:Owner():Position()) end
  local x, y, ahead = 0, 0, false
  if enemy then
    local plane = me:Owner()
    local way = enemy:Owner():Position() - plane:Position()
    local function along(x, y, z)
      local axis = plane:Rotation() * Vector(x, y, z)
      return (axis.x * way.x + axis.y * way.y + axis.z * way.z) / distance
    end
    x, y, ahead = along(1, 0, 0), along(0, 1, 0), along(0, 0, 1) > 0
  end
  press(Key.Left, x < -0.03)
  press(Key.Right, x > 0.03)
  press(Key.Down, y < -0.03)
  press(Key.Up, y > 0.03)
  press(Key.Space, ahead and distance < 1200 and math.max(math.abs(x), math.abs(y)) * distance < 40)
  press(Key.F, enemy ~= nil and me.Action:LockedTarget() ~= nil)
end

-- ---------------------------------------------------------------- three waves

await("three waves", function() hunt() return status.wave == 3 end, 600)
assert(#status.npcPlaneList == 6 and status.totalDamage > 0)

-- The next wave is on its way when he gives up: it must not come over his result, and nothing counts any more.
hold(Key.Back)
open("PopPage_Pause")
tap(LanguageManager.GetValue("SURRENDER"))
await("the end", BattleManager.IsGameOver)
assert(status.gameResult == GameResult.Lose)
local result = BattleStatusMgr.BattleResult
assert(result.wave == 3 and result.gold > 0 and result.exp > 0 and result.diamond > 0)
local me = BattleContext.FindCurrentPlayerUnit()
me.Action:ApplyDamage(me.HashCode, 1e6, DamageSource.Terrain, 0)
me:DestroyUnit()
assert(status.pkc == 0)
local sequence = FightFinishPageController.Inst()
await("the pages", function() return sequence.IsWaitingPageFinish end)
await("their end", function() return not sequence.IsWaitingPageFinish end)
assert(not nearestEnemy(Vector(0, 0, 0)))

-- The server pays the same, here and at the next login.
local function isPaid()
  user = UserProfile.Inst()
  return user.Gold == before.Gold + result.gold and user.Exp == before.Exp + result.exp
    and user.TotalDiamond == before.TotalDiamond + result.diamond and ProfileMgr.GameEtcProfile().SurvivalMaxWave == 3
end
await("the payment", isPaid)
assert(PageMgr.GetPage("GameOver_Survive").RewardList[4].RewardAmount)

-- The picture beside it keeps its shape in another window.
local width, height = Screen.Width(), Screen.Height()
Screen.Resize(800, 1000)
wait(RealSeconds(0.5))
local camera = CameraManager.Inst():CurrentCamera()
local function at(x, y) return camera:WorldToScreen(camera:Owner():PointToWorld(Vector(x, y, 10))) end
local across, up = (at(1, 0) - at(0, 0)).Length, (at(0, 1) - at(0, 0)).Length
assert(math.abs(across / up - 1) < 0.01, "the picture is distorted: " .. across / up)
Screen.Resize(width, height)
wait(RealSeconds(0.5))
tap(LanguageManager.GetValue("Back"))
open("SingleModePage")
await("the hangar", function() return not Scenes.Find("Level3").Valid end)
assert(not Tarn.TimeEx.IsPaused())
login()
assert(isPaid())

-- ---------------------------------------------------------------- the first duel

BattleContext.MissionIndex = 1
RealtimeHelper.OfflineMode(GameMode.DUEL, TerrainName.HD)
await("the battle below the loading page", function() return PageMgr.IsPageActice("HUDPage") end)
assert(Scenes.Find("Level3").Loaded)
Frame.Pause(true)  -- he turns to another program
await("the pause", Tarn.TimeEx.IsPaused)
assert(not Scenes.Find("Level3").Loaded)  -- not before he can see it
open("PopPage_Pause")
assert(BattleContext.FindCurrentPlayerUnit() and FightTimeMgr.Inst():GameTime() < 2)
Frame.Pause(false)
hold(Key.Back)
closed("PopPage_Pause")
await("its end", function() hunt() return BattleManager.IsGameOver() end, 300)
assert(BattleStatusMgr.BattleStatus.gameResult == GameResult.Win)

-- Two quick taps start the same mission once more, and once only.
local page = open("GameOver_Career")
await("the rewards", function() return #page.RewardList > 1 and page.IsAnimationFinished and not sequence.IsWaitingPageFinish end)
assert(page.SubTaskList[1].IsCompleted and page.SubTaskList[1].Reward == "+2")
local last, begun = BattleStatusMgr.BattleStatus, 0
RealtimeClient.Rooms().OnJoinedRoom:Add(function() begun = begun + 1 end)
page:OnTapBtn2()
tap(LanguageManager.GetValue("PlayAgain"))
await("the next duel", function() return BattleStatusMgr.BattleStatus ~= last and BattleContext.FindCurrentPlayerUnit() end)
assert(begun == 1 and BattleStatusMgr.BattleStatus.missionID == 1 and not Tarn.TimeEx.IsPaused())
done()
