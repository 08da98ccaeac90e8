-- A pilot of middling skill flies the career and against warships with a player's keys. The first plane wins the first missions of each kind,
-- and loses the last ones; a refitted plane of class X wins there. No fleet is a wall for planes that are half refitted.
-- Options: --seconds 5000
login()
ProfileMgr.LocalUserProfile().IsControlPad = true  -- keys are held for speed

-- ---------------------------------------------------------------- how he flies

local delay, hand, aim = 0.3, 0.16, 2.2  -- seconds until he has seen something, and between two decisions; his usual error in degrees
local held, taps = {}, {}
local seen, target, chosen, slip, nextSlip, nextHand, lockedAt, warnedAt, nextTrick, leaves
local function press(key, isDown)
  if (held[key] or false) ~= isDown then Input.FeedKey(key, isDown) end
  held[key] = isDown
end
local function tapKey(key)
  press(key, true)
  taps[key] = Clock.Game() + 0.12
end
local function rest()
  for key in pairs(held) do press(key, false) end
  seen, taps, slip, nextSlip, nextHand, nextTrick, chosen, lockedAt, leaves = {}, {}, {0, 0}, 0, 0, 0, 0, {}, false
end

local function along(a, b) return a.x * b.x + a.y * b.y + a.z * b.z end
local function degrees(y, x) return math.deg(math.atan(y, x)) end
-- To the right and up, in degrees from his nose; and how far away.
local function look(plane, point)
  local way = point - plane:Position()
  local ahead = along(way, plane:Rotation() * Vector(0, 0, 1))
  local right, up = along(way, plane:Rotation() * Vector(1, 0, 0)), along(way, plane:Rotation() * Vector(0, 1, 0))
  if ahead < 0 then return right > 0 and 90 or -90, 0, way.Length end
  return degrees(right, ahead), degrees(up, ahead), way.Length
end

-- What marks and arrows show him, a moment late.
local function watch(now)
  local places = {}
  for _, unit in ipairs(enemies()) do
    if live(unit) and unit:IsAlive() then places[unit.HashCode] = unit:Owner():Position() end
  end
  seen[#seen + 1] = {now, places}
  while #seen > 2 and seen[2][1] < now - delay do table.remove(seen, 1) end
  return seen[1], seen[2] or seen[1]
end

local function isBattery(enemy)
  local unit = BattleContext.GetUnit(enemy)
  return live(unit) and unit:IsBattery()
end

-- He stays with one for some seconds, and aims where that one is going. Ships come when no plane hunts him any more.
local function follow(plane, now)
  local old, later = watch(now)
  if not old[2][target] or now - chosen > 6 then
    local least = math.huge
    target, chosen = nil, now
    for enemy, place in pairs(old[2]) do
      local x, y, distance = look(plane, place)
      local effort = distance + 15 * math.abs(x) + 15 * math.abs(y) + (isBattery(enemy) and 1e5 or 0)
      if effort < least then target, least = enemy, effort end
    end
  end
  local place, next = old[2][target], later[2][target]
  if not place then return 0, 0, math.huge end
  if next and later[1] > old[1] then
    local flight = (place - plane:Position()).Length / 2000
    place = place + (next - place) * ((now - old[1] + flight) / (later[1] - old[1]))
  end
  return look(plane, place)
end

-- Over a ship he flies on, climbing a little, and turns back when he has room to aim.
local function pass(plane, x, y, distance)
  leaves = distance < 550 or leaves and distance < 1900
  if not leaves then return x, y end
  return 0, 7 - math.deg(math.asin((plane:Rotation() * Vector(0, 0, 1)).y))
end

local function steer(plane, action, x, y, distance)
  local atShip = isBattery(target)
  if atShip then x, y = pass(plane, x, y, distance) else leaves = false end
  local angle = math.sqrt(x * x + y * y)
  local turning = BattleContext.FindCurrentPlayerUnit().Keeper.FlyController.flySystem.currentRotateSpeed
  local right, up = x + slip[1] - turning.y * 0.15, y + slip[2] + turning.x * 0.15
  local lowest = atShip and not leaves and 120 or 350
  if plane:Position().y + (plane:Rotation() * Vector(0, 0, 1)).y * 500 < lowest then up = 40 end  -- the sea
  press(Key.Left, right < -1.2)
  press(Key.Right, right > 1.2)
  press(Key.Down, up < -1.2)
  press(Key.Up, up > 1.2)
  press(Key.Space, not leaves and distance < 1400 and angle < 2.2 + degrees(25, distance) and action:GetCannonProgress() < 0.97)
  press(Key.Shift, distance > 2200 and angle < 40 and action:GetEnergyProgress() > 0.3)
  press(Key.Control, not atShip and distance < 900 and angle > 35)
end

local function launch(key, lockedTarget, isReady, now)
  lockedAt[key] = lockedTarget and (lockedAt[key] or now)
  if not lockedTarget or not isReady or now < lockedAt[key] + 0.5 then return end
  tapKey(key)
  lockedAt[key] = now
end

-- Flares against a missile that is near, or else a roll.
local function evade(me, now)
  local isNear = false
  for _, missile in ipairs(BattleContext.GetMissileList()) do
    local hunts = live(missile) and missile.TargetUnitManager == me
    isNear = isNear or hunts and (missile:Owner():Position() - me:Owner():Position()).Length < 800
  end
  warnedAt = isNear and (warnedAt or now) or nil
  if not isNear or now < warnedAt + 0.6 or now < nextTrick then return end
  nextTrick = now + 2.5
  if me.Action:IsDecoyReady() then tapKey(Key.X) elseif me.Action:GetEnergyProgress() > 0.4 then tapKey(Key.Q) end
end

local function fly()
  local me, now = BattleContext.FindCurrentPlayerUnit(), Clock.Game()
  if not me then return rest() end
  if not me.Keeper.PlayerEnterAnimTrigger.IsFinished then return end
  for key, last in pairs(taps) do
    if now > last then press(key, false) taps[key] = nil end
  end
  local x, y, distance = follow(me:Owner(), now)
  if now > nextSlip then
    slip, nextSlip = {Random.Range(-aim, aim), Random.Range(-aim, aim)}, now + Random.Range(0.4, 0.9)
  end
  if now > nextHand then
    nextHand = now + hand
    steer(me:Owner(), me.Action, x, y, distance)
  end
  launch(Key.F, me.Action:LockedTarget(), me.Action:IsMissileReady(), now)
  launch(Key.G, me.Action:GroundMissileLockedTarget(), me.Action:IsMissileGrReady(), now)
  evade(me, now)
end

-- ---------------------------------------------------------------- what he wins and loses

-- Luck has its share: he may try three times.
local function try(what, result, begin)
  for _ = 1, 3 do
    rest()
    begin()
    await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
    await("the end of " .. what, function() fly() return BattleManager.IsGameOver() end, 1500)
    rest()
    local isWon = BattleStatusMgr.BattleStatus.gameResult == GameResult.Win
    finishBattle(isWon)
    if isWon == (result == "Win") then return end
  end
  error(what .. " has another end", 0)
end
local function battle(plane, result, mode, mission)
  try(plane .. " in " .. mode .. " " .. mission, result, function()
    ProfileMgr.PlaneProfile().CurrentPlane = plane
    BattleContext.MissionIndex = mission
    RealtimeHelper.OfflineMode(GameMode[mode], TerrainName.HD)
  end)
end

-- So many places of the tree are full, and all equipment has so many stars.
local function refit(planes, places, stars)
  local technologies, equipment = {}, {}
  for i, plane in ipairs(planes) do
    give(("FJ_%d:1"):format(plane))
    local levels, parts = {}, {}
    for place = 1, places do levels[place] = ('"%d":5'):format(CfgDataCollection.GetTechCfgData():GetTechIdOnPosition(plane, place)) end
    for place = 1, 4 do parts[place] = ('"%d":{"star":%d,"lev":0}'):format(place, stars) end
    technologies[i], equipment[i] = ('"%d":{%s}'):format(plane, table.concat(levels, ",")), ('"%d":{%s}'):format(plane, table.concat(parts, ","))
  end
  set("OwnerTechnology", "{" .. table.concat(technologies, ",") .. "}")
  set("Equipment", "{" .. table.concat(equipment, ",") .. "}")
  skip(1)
end

local stars = {}
for mission = 1, 24 do stars[mission] = ('"%d":3'):format(mission) end
set("TaskBoss", "{" .. table.concat(stars, ",") .. "}")  -- they open all missions
for _, mode in ipairs({"DUEL", "BOSS", "CANNON_ONLY", "SCUFFLE"}) do battle(101, "Win", mode, 1) end
battle(101, "Lose", "DUEL", 12)
battle(101, "Lose", "BOSS", 24)
battle(101, "Lose", "CANNON_ONLY", 8)

-- Against warships, with a single wingman.
local planes, wingman = {302, 303, 310}, 202
give(("FJ_%d:1"):format(wingman))
refit(planes, 8, 3)
try("the naval mission 3_3", "Win", function()
  set("TaskWarship", '{"M1":{"1":7,"2":7,"3":7},"M2":{"1":7,"2":15,"3":7},"M3":{"1":7,"2":15}}')
  skip(1)
  local missions, chosen = CfgDataCollection.GetNavalBattleCfgData(true), ProfileMgr.NavalBattlePlaneProfile()
  local level = missions:GetNavalBattleLevelBean(3, 3)
  for slot, plane in ipairs(planes) do chosen:ChoosePlane(plane, slot - 1, 3, level.planeCategory) end
  chosen:ClearWingmanPlane()
  chosen:WingmanChoosePlane(wingman, 0)
  BattleContext.MissionIndex = 3
  RealtimeHelper.OfflineMode(GameMode.LABS_NAVAL_BATTLE, missions:GetTerrainName(level.sceneCode), {[CloudMsgKey.MissionId] = 3})
end)

refit({401}, 16, 10)
battle(401, "Win", "DUEL", 12)
battle(401, "Win", "BOSS", 20)
done()
