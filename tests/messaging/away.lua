-- What others write to the world while he fights is there when he is back, and all of it after a new login.
login()
local function lines()
  local texts = {}
  for _, line in ipairs(MessageHandler.Inst().GlobalChatMessageHandler:Msgs()) do texts[#texts + 1] = line.TextContent end
  return table.concat(texts, " ")
end
local function reads(all) await(function() return all .. "; there is " .. lines() end, function() return lines() == all end) end
say(1, "before")
reads("before")
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
say(2, "meanwhile")
Tarn.Utils.LoadToHangar()
reads("before meanwhile")
say(3, "after")
reads("before meanwhile after")
Tarn.Utils.LoadToLevel1()
open("SelectServerPage")
assert(lines() == "")
tap("SelectServerPage/Place/Btn_Start")
reads("before meanwhile after")

-- Somebody logs in with his account on a tablet while he fights. He is told as soon as he is back.
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
logInElsewhere()
Tarn.Utils.LoadToHangar()
assert(open("ConfirmPage").Message == LanguageManager.GetValue("KickedByAppMsg"))
done()
