-- The beginning of the career, up to its first scuffle, and both races, with the record and the money after each battle.
login()
set("Premiums", Json.Write({["1"] = "360000@" .. Tarn.TimeManager.Inst():ServerTimestamp()}))  -- more experience
local status
local seen = {}

local function fly(mode, mission)
  BattleContext.MissionIndex = mission
  RealtimeHelper.OfflineMode(mode, TerrainName.HD)
  await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
  status = BattleStatusMgr.BattleStatus
  assert(status.gameMode == mode and status.missionID == mission)
  assert(PageMgr.GetPage("HUDPage").ExpActive, "the boost's icon")
  TextManager.Inst():ShowRewardInfo("xp", 10)
  assert(TextManager.Inst().rewardItem.Hint == "XP +20", "what a kill tells")
end
for _, task in ipairs(CfgDataCollection.GetCareerCfgData(true).TaskList) do
  fly(task.MissionMode, task.MissionID)
  if task.MissionMode == GameMode.CANNON_ONLY then
    Messenger.Broadcast("PlayerFireCannon", 21)
    Messenger.Broadcast("PlayerCannonHitTarget")
  end
  winBattle()
  local result, pages = finishBattle(true)
  for page in pairs(pages) do seen[page] = true end
  assert(result.newStar == 3 and CareerRecordMgr.Inst():GetStarNum(task.MissionMode, task.MissionID) == 3)
  if task.MissionMode == GameMode.SCUFFLE then break end
end

assert(seen.LevelUpPage and seen.PopPage_PlaneUnlock)

-- Three planes take over from each other; with the last one the race is lost. Scripts know that by a word of its own.
for slot = 0, 2 do ProfileMgr.LevelRacePlaneProfile():ChoosePlane(101 + slot, LevelRaceType.B, slot) end
BattleContext.LevelRaceType = LevelRaceType.B
for mode, profile in pairs({[GameMode.LEVEL_RACE] = ProfileMgr.LevelRaceProfile, [GameMode.LEVEL_RACE_X2] = ProfileMgr.LevelRaceX2Profile}) do
  fly(mode, 1)
  winBattle()
  finishBattle(true)
  assert(profile():GetCurLevel(LevelRaceType.B) == 1)
end
fly(GameMode.LEVEL_RACE, 2)
local isDefeated
override(LevelRaceController, "Defeated", function(self)
  isDefeated = true
  original(LevelRaceController, "Defeated")(self)
end)
for loss = 1, 3 do
  local me = await("plane " .. loss, BattleContext.FindCurrentPlayerUnit)
  assert(BattleContext.CurrentPlaneId == 100 + loss and me.Action.LifeCount == 4 - loss)
  wait(NextFrame)
  assert(PageMgr.GetPage("HUDPage").LeftLifeAmt == 4 - loss)
  shootDown(me, me)
end
assert(status.pkc == 3 and isDefeated)
override(LevelRaceController, "Defeated", nil)
finishBattle(false)

-- Nobody was shot down: the duel is lost by its time. What a script adds to its listeners, it ends with them.
local heard = ""
local function hear() heard = heard .. "over, " end
override(DuelController, "AddListener", function(self)
  original(DuelController, "AddListener")(self)
  Messenger.AddListener("GameOver", hear)
end)
override(DuelController, "RemoveListener", function()
  Messenger.RemoveListener("GameOver", hear)
  heard = heard .. "left"
end)
fly(GameMode.DUEL, 1)
await("the end", BattleManager.IsGameOver, 2000)
assert(finishBattle(false).gold == 0)
assert(heard == "over, left", heard)
for _, method in ipairs({"AddListener", "RemoveListener"}) do override(DuelController, method, nil) end

-- An enemy who crashes by himself counts for the player, on the scoreboard as well.
fly(GameMode.DUEL, 1)
local enemy = await("the enemy", function() return enemies()[1] end)
enemy.Action:ApplyDamage(0, 1e6, DamageSource.Terrain, 0)
enemy:DestroyUnit()
hold(Key.Tab)
open("PopPage_GameData")
await("the score", function() return FindText("1 : 0") end)
hold(Key.Back)
closed("PopPage_GameData")
Messenger.Broadcast("Surrender")
finishBattle(false)

-- A player who leaves before the last page is paid as well.
fly(GameMode.BOSS, 1)
winBattle()
local due = UserProfile.Inst().Gold + BattleStatusMgr.BattleResult.gold
assert(due > UserProfile.Inst().Gold)
Tarn.Utils.LoadToHangar()
await("the payment", function() return UserProfile.Inst().Gold == due end)
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)

-- The picture doesn't go black for a plane that no longer returns. A player who does return isn't asked to leave when others fall.
fly(GameMode.SCUFFLE, 1)
private(FadeControl)
local curtain = FadeControl.Inst()
await("the picture", function() return not curtain.Image:Owner():Active() end)
await("two others", function() return #enemies() > 1 end)
shootDown(BattleContext.FindCurrentPlayerUnit(), enemies()[1])
wait(Seconds(1))
shootDown(enemies()[2], enemies()[1])
assert(not PageMgr.GetPage("HUDPage").InLongTimeWatching)
Messenger.Broadcast("Surrender")
local last = Clock.Real() + 4
while Clock.Real() < last do
  assert(not curtain:IsBlack())
  wait(NextFrame)
end

-- The server's clock is put right during a battle, which didn't begin before the last one's end, and pays.
local now = Tarn.TimeManager.Inst():ServerTimestamp()
local function serverTime(seconds)
  setClock(DateTime.FromUnix(seconds):ToString("yyyy-MM-dd HH:mm:ss"))
  skip(0)  -- the client hears of it
end
serverTime(now - 1200)
fly(GameMode.DUEL, 1)
serverTime(now + 1200)
winBattle()
finishBattle(true)
done()
