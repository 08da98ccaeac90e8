-- What comes while the player reads something else waits until he has.
login()
local text, urls, kept = LanguageManager.GetValue, ServerConfig.LoadConfig().Urls, {}

-- A call fails while he is asked whether he wants to leave the game.
hold(Key.Back)
assert(open("ConfirmPage").Title == text("Quit"))
for region, url in pairs(urls) do kept[region] = url end
for region in pairs(kept) do urls[region] = "http://127.0.0.1:1/" end
local reply
Client.Request({Method = "UpdateUserProfile", Values = {}}, function(_, result) reply = result end)
wait(RealSeconds(2))
tap(text("Cancel"))
await("the other question", function() return find(text("Retry")) end)
for region, url in pairs(kept) do urls[region] = url end
tap(text("Retry"))
await("the answer", function() return reply and reply:Success() end)

-- Stars of several ladders: each is announced, though his way leads through another scene meanwhile.
local counts, seen = ProfileMgr.GameEtcProfile(), {}
for _, counter in ipairs({"SurvivalKill", "PVP1Kill", "CritCount"}) do
  counts[counter] = 1000000
  ProfileMgr.AchievementProfile():RefreshAchievement()
end
local function read(count)
  await(count .. " ladders", function()
    local banner = PageMgr.GetPage("PopPage_Achieve", nil, false)
    if banner and banner.Shown and seen[#seen] ~= banner.Achi then seen[#seen + 1] = banner.Achi end
    return #seen == count
  end)
end
read(1)
Tarn.Utils.LoadToHangar()
arrive()
read(3)

-- The line to his group is cut while he looks for guests: what was about the group goes with it.
tap("Fight")
tap("Team Battle")
open("GroupRoomPage")
tap("GroupRoomPage/Body/Sides/Right/GroupRoomItem_0/Btn_Invite")
open("PopPage_Invitation")
RealtimeClient.Disconnect()
tap(text("Back"))
open("MainPage")
closed("PopPage_Invitation")
done()
