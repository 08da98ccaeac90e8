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
setClock(DateTime.FromUnix(Tarn.TimeManager.Inst():ServerTimestamp() - 30):ToString("yyyy-MM-dd HH:mm:ss"))  -- the clock is put back
say(3, "after")
reads("before meanwhile after")
Tarn.Utils.LoadToLevel1()
open("SelectServerPage")
assert(lines() == "")
tap("SelectServerPage/Place/Btn_Start")
reads("before meanwhile after")

-- What the service refuses, or has no more, isn't asked for all the time.
local joins, asked = 0, 0
override(AV, "JoinConversation", function() joins = joins + 1 end)
local world = GlobalChatMessageHandler.CurrentConvId
MessageHandler.UpdateSetting({ChatRoomConvId = "closed"})
wait(Seconds(20))
MessageHandler.UpdateSetting({ChatRoomConvId = world})
ProfileMgr.FriendSysProfile():LoadProfile({["#friendList"] = {{id = 8, ["#cid"] = "talk"}}})
MessageHandler.Inst().FriendChatMessageHandler:GetHistoryMessage("talk")
local lost = MessageClient.Conversation()
lost.Unread, lost.LastUnreadId = 1, "lost"
override(AV, "GetConversation", function() return lost end)
override(AV, "GetHistoryMessage", function(_, _, answer)
  asked = asked + 1
  answer({})
end)
wait(Seconds(20))
assert(joins > 0 and joins < 5 and asked > 0 and asked < 5, joins .. " and " .. asked)
for _, method in ipairs({"JoinConversation", "GetConversation", "GetHistoryMessage"}) do override(AV, method, nil) end

-- Somebody logs in with his account on a tablet while he fights. He is told as soon as he is back.
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
logInElsewhere()
Tarn.Utils.LoadToHangar()
assert(open("ConfirmPage").Message == LanguageManager.GetValue("KickedByAppMsg"))
done()
