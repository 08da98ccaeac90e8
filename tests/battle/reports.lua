-- The line fails when a battle ends. The player may try again, and what he has won is his all the same, also at his next login; once.
login()
local user = UserProfile.Inst()
local servers = Loader.ScriptableConfigLoader("ServerConfig").Urls
local server = servers.Global
local mission = CfgDataCollection.GetCareerCfgData(true).TaskList[1]
local function win()
  BattleContext.MissionIndex = mission.MissionID
  RealtimeHelper.OfflineMode(mission.MissionMode, TerrainName.HD)
  await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
  servers.Global = "http://127.0.0.1:9/"
  winBattle()
  local gold = user.Gold + BattleStatusMgr.BattleResult.gold
  assert(gold > user.Gold)
  await("the pages", function() return PageMgr.IsPageActice("ConfirmPage") end)
  open("ConfirmPage")
  return gold
end
local function back()
  open("GameOver_Career")
  await("its turn", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(LanguageManager.GetValue("Back"))
  await("the way back", function() return Scenes.Find("Level3").Loaded end)
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
end

local gold = win()
tap("ConfirmPage/Panel/Body/Two/Btn_Right")  -- "Retry", in vain
closed("ConfirmPage")
open("ConfirmPage")
servers.Global = server  -- the client notices by itself
await("the payment", function() return user.Gold == gold end)
closed("ConfirmPage")
back()

-- He gives up, and wins once more. Both battles are paid when he comes again, though the first answer is lost then.
gold = win()
tap("ConfirmPage/Panel/Body/Two/Btn_Left")
closed("ConfirmPage")
back()
gold = gold + win() - user.Gold
tap("ConfirmPage/Panel/Body/Two/Btn_Left")
closed("ConfirmPage")
back()
servers.Global = server
login()
await("both payments", function() return user.Gold == gold end)
login()
wait(Seconds(2))
assert(user.Gold == gold)
done()
