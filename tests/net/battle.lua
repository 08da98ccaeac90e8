-- From the main page into a battle of one's own, back to the same place, and off again.
expect("SurvivalController")  -- is still being made
login()
tap("Fight")
tap("Alone")
open("SingleModePage")
tap("Survival")
local room = GameRoomMgr.Inst()
local function fly()
  await("the battle", function() return room.FinishLoadBattlefield and room:IsInBattle() end)
  assert(not Scenes.Find("Level3").Valid and Scenes.Find("Level4").Loaded)
  assert(BattleContext.GameMode == GameMode.SURVIVAL and BattlefieldMgr.Inst().GameTimeFromServer == 0)
end
fly()
Tarn.Utils.LoadToHangar()
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
open("SingleModePage")
done()
