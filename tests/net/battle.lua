-- Three battles of one's own, one after the other, and back to the same hangar. A boost counts from the next battle on.
login()
local function scenes()
  local names = {}
  for _, scene in ipairs(Scenes.All()) do names[#names + 1] = scene.Name end
  return table.concat(names, " ")
end
local before = scenes()
tap("Fight")
tap("Solo")
open("SingleModePage")
tap("Survival")

local room = GameRoomMgr.Inst()
for battle = 1, 3 do
  await("the battle", function() return room.FinishLoadBattlefield and room:IsInBattle() end)
  assert(not Scenes.Find("Level3").Valid and not Scenes.Find("Level2").Valid)
  local plane = await("the player's plane", function() return BattleContext.Player end)
  local start = plane:Position()
  await("its flight", function() return (plane:Position() - start).Length > 100 end, 5)
  assert(open("HUDPage").AttackActive == (battle > 1))
  if battle < 3 then  -- again, as from the page with the result
    set("Premiums", Json.Write({["3"] = "3600@" .. Tarn.TimeManager.Inst():ServerTimestamp()}))
    Tarn.TimeEx.PauseTime()
    RealtimeClient.Rooms():LeaveRoom()
    RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
    assert(not room:IsInBattle())
  end
end
Tarn.Utils.LoadToHangar()
open("SingleModePage")
await("the hangar", function() return not Scenes.Find("Level3").Valid end)
assert(scenes() == before)
done()
