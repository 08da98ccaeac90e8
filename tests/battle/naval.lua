-- Battles against warships: every level that is open is won, from its films to the reward; then all the ways to lose one.
-- Options: --frames uneven
login()
for _, class in ipairs({NavalBattleController, Warship, ScreenMark}) do private(class) end
local missions = CfgDataCollection.GetNavalBattleCfgData(true)
local chosen = ProfileMgr.NavalBattlePlaneProfile
local status, controller
local fleet = {}
for _, plane in ipairs(CfgDataCollection.GetPlaneEtcInfoCfgData():GetPlaneList()) do fleet[#fleet + 1] = "FJ_" .. plane .. ":1" end
give(table.concat(fleet, ","))

-- Gives the level that is to be played.
local function fly(mission, wingmen)
  local level = missions:GetNavalBattleLevelBean(mission, ProfileMgr.NavalBattleProfile():GetMissionLevel(mission))
  local planes = CfgDataCollection.GetPlaneEtcInfoCfgData():GetPlaneList(level.planeCategory)
  for slot = 0, 2 do chosen():ChoosePlane(planes[slot + 1], slot, mission, level.planeCategory) end
  chosen():ClearWingmanPlane()
  for slot = 0, math.min(wingmen or 0, #planes - 3) - 1 do chosen():WingmanChoosePlane(planes[slot + 4], slot) end
  BattleContext.MissionIndex = mission
  RealtimeHelper.OfflineMode(GameMode.LABS_NAVAL_BATTLE, missions:GetTerrainName(level.sceneCode), {[CloudMsgKey.MissionId] = mission})
  await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
  status, controller = BattleStatusMgr.BattleStatus, BattleManager.Inst():Owner():Get(NavalBattleController)
  return level
end
local function task(number)
  await("task " .. number, function()
    BattleContext.FindCurrentPlayerUnit().Action.HP = 1e6  -- nobody shoots him down meanwhile
    return NavalBattleController.IsCreatedEnemyNPC() and controller.subtaskIdx == number and not controller:IsSwitching()
  end, 400)
end
local function shootAll(kind)
  for _, unit in ipairs(enemies()) do
    if live(unit) and (unit.UnitType == Tarn.UnitType.Plane) == (kind == "planes") then shootDown(unit) end
  end
end

-- Nothing marks a ship in the middle of the screen before its marks have found it.
Task.Run(function()
  while true do
    wait(EndOfFrame)
    local marks = FindObject("Canvas/BattleMarks/Targets")
    for _, object in ipairs(marks and marks:Children() or {}) do
      local mark = object:Get(ShipTargetRect)
      assert(not mark or mark._visiable or mark:IsParked(), "a ship's mark lies in the middle of the screen")
    end
    wait(NextFrame)
  end
end)

-- The first ship stands from the beginning, and waits. It is lost with its last battery, and sinks.
fly(1)
local ship = FindObject("Fubuki")
local hull = ship:Get(Warship)
wait(Seconds(12))
assert(BattleManager.Inst().IsInMovie and #enemies() == 3 and #BattleContext.GetMissileList() == 0)
Input.FeedKey(Key.Shift, true)
task(1)
await("the boost that he has held since the film", function() return BattleContext.FindCurrentPlayerUnit().Action:InSpeedUp() end, 1)
Input.FeedKey(Key.Shift, false)
assert(#enemies() == 5 and status.taskMask == 0)
local guns = enemies()
table.sort(guns, function(a, b) return a.UnitType > b.UnitType end)
-- From afar it has one mark, near by each battery has one.
local plane = BattleContext.FindCurrentPlayerUnit().Keeper.Root
for distance, isWhole in pairs({[3900] = false, [4100] = true}) do
  plane:SetPosition(ship:Position() + Vector(0, 0, -distance))
  hull:DetectRadar()
  assert(hull.shipTargetRect._visiable == isWhole and TargetRectMgr.Inst():GetTargetRect(guns[1].HashCode)._visiable ~= isWhole)
end
plane:SetPosition(ship:Position() + Vector(0, 900, -3900))
shootDown(guns[1])
shootDown(guns[2])
assert(hull.IsAlive and status.taskMask == 0)
shootDown(guns[3])
assert(not hull.IsAlive and #status.cbAtTask == 2 and #status.mbAtTask == 1)
wait(Seconds(3))
assert(ship:Position().y < 0)
await("its end", function() return not live(ship) end, 8)
assert(find(LanguageManager.GetValue("NavalTask_A1")), "nothing tells what to do")
shootAll("planes")
assert(status.taskMask == 1)
task(3)  -- the next one wanted the same ship
assert(status.taskMask == 3 and FindObject("Fubuki"):Get(Warship).IsAlive)
winBattle()

-- The next level follows at a tap, and begins anew.
local function tapStep(level)
  await("the result", function() return PageMgr.IsPageActice("GameOver_NavalBattle") and not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(LanguageManager.GetAddColonValue("step", AppendPos.Rear) .. level)
end
chosen():WingmanChoosePlane(104, 0)
tapStep(2)
await("the next level", function() return BattleStatusMgr.BattleStatus ~= status and BattleContext.FindCurrentPlayerUnit() end)
assert(BattleStatusMgr.BattleStatus.mLev == 2 and not NavalBattleController.IsCreatedEnemyNPC())
winBattle()
assert(BattleStatusMgr.BattleResult.newPassTaskMask == 7)

-- The one after it wants planes of another class: he chooses them first, and then his wingman.
tapStep(3)
local prepare = open("AntiWarshipPreparePage")
local choice = open("SelectPlanePage")
for slot = 1, 3 do
  tap("SelectPlanePage/ShowArea/Plane/Plane" .. slot)
  tap(choice.PlaneCardList[slot].PlaneName)
end
tap("SelectPlanePage/Btn_Close")
closed("SelectPlanePage")
assert(prepare.Step:find("3/3", 1, true) and prepare.PlaneName ~= "" and prepare.FriendPlaneActiveIndex1 == 2)
tap("AntiWarshipPreparePage/Body/Start")
await("the last level", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
assert(BattleStatusMgr.BattleStatus.mLev == 3 and #BattleStatusMgr.BattleStatus.planes == 3)
winBattle()
finishBattle(true)

-- All others, with their wingmen. They help until they are lost.
for mission = 1, missions:GetOpenMissionCnt() do
  while not ProfileMgr.NavalBattleProfile():IsMissionPassedCurrent(mission) do
    local level = fly(mission, missions:GetNavalBattleLevelBean(mission, ProfileMgr.NavalBattleProfile():GetMissionLevel(mission)).maxWingmanAmt)
    task(1)
    assert(#BattleContext.GetAllUnits() - #enemies() == 1 + chosen():WingmanPlaneCnt())
    winBattle()
    assert(finishBattle(true).newPassTaskMask == (1 << #level.subtaskList) - 1, mission .. "_" .. level.level)
  end
end

-- A task whose clock counts up ends without its reward, one whose clock counts down ends the battle.
fly(1)
task(1)
task(2)
shootAll("batteries")
assert(status.taskMask == 2)
await("the end of the clock", function()
  BattleContext.FindCurrentPlayerUnit().Action.HP = 1e6
  return BattleManager.IsGameOver()
end, 400)
finishBattle(false)

-- So do the loss of the last plane, and giving up in the middle of a film.
fly(2)
task(1)
for loss = 1, 3 do
  shootDown(await("plane " .. loss, BattleContext.FindCurrentPlayerUnit), enemies()[1])
end
assert(status.pkc == 3 and #status.planes == 3)
finishBattle(false)
fly(3)
local story = DramaPage.Inst()
await("the first line", function() return story:IsPlaying() end)
tap(story:Owner():Find("Shown"))  -- skips its film
await("its end", function() return not story:IsPlaying() end, 1)
await("the line of the next film", function() return story:IsPlaying() end, 3)
assert(BattleManager.Inst().IsInMovie)
Messenger.Broadcast("Surrender")
finishBattle(false)
done()
