-- Three waves of survival, from the main page to the reward and back: the player owns what his battle has shown.
login()
tap("Fight")
tap("Alone")
open("SingleModePage")
tap("Survival")
local me = await("the battle", BattleContext.FindCurrentPlayerUnit)
local user, status = UserProfile.Inst(), BattleStatusMgr.BattleStatus
local before = {Gold = user.Gold, Exp = user.Exp, TotalDiamond = user.TotalDiamond}

local function enemies()
  local found = {}
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    if unit.Camp ~= Camp.Blue then found[#found + 1] = unit end
  end
  return found
end
local function shootDown(unit)
  unit.Action:ApplyDamage(me.HashCode, 100000, DamageSource.Cannon, 0)
  unit:DestroyUnit()
end
local count = 0
for wave = 1, 3 do
  local planes = await("wave " .. wave, function() return #enemies() > 0 and enemies() end)
  for _, plane in ipairs(planes) do shootDown(plane) end
  count = count + #planes
  assert(status.wave == wave and #status.npcPlaneList == count)
end

-- The next wave is on its way when he gives up: it must not come over his result, and nothing counts any more.
Messenger.Broadcast("Surrender")
assert(BattleManager.IsGameOver() and status.gameResult == GameResult.Lose)
local result = BattleStatusMgr.BattleResult
assert(result.wave == 3 and result.gold > 0 and result.exp > 0 and result.diamond > 0)
shootDown(me)
assert(status.pkc == 0)
local sequence = FightFinishPageController.Inst()
await("the pages", function() return sequence.IsWaitingPageFinish end)
await("their end", function() return not sequence.IsWaitingPageFinish end)
assert(#enemies() == 0)

-- The server pays the same, here and at the next login.
local function isPaid()
  user = UserProfile.Inst()
  return user.Gold == before.Gold + result.gold and user.Exp == before.Exp + result.exp
    and user.TotalDiamond == before.TotalDiamond + result.diamond and ProfileMgr.GameEtcProfile().SurvivalMaxWave == 3
end
await("the payment", isPaid)
Tarn.Utils.LoadToHangar()
open("SingleModePage")
await("the hangar", function() return not Scenes.Find("Level3").Valid end)
assert(not Tarn.TimeEx.IsPaused())
login()
assert(isPaid())
done()
