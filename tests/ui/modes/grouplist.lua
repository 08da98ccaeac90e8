-- The chat lists the groups that look for players. One is full; in another one the player flies with those who have made it.
login()
SelectPlaneManager.SetPlaneList(GameMode.REALTIME_PRACTICE_2V2, {101, 102, 103})
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat")
open("ChatPage")
tap("Group")
local function join(mode)
  local button = await("the group", function()
    for _, group in ipairs(RealtimePlugin.DisplayGroupList) do
      local name = LocalizeUtils.GetGameModeName(mode)
      local text = find("Looking for players: " .. name .. "\nMessage: " .. group.GameMsg)
      if group.GameMode == mode and text then return text:Parent():Find("Btn_Join") end
    end
  end)
  tap(button)
end
join(GameMode.REALTIME_VER_2V2)
await("a shorter list", function() return #RealtimePlugin.DisplayGroupList == 3 end)
join(GameMode.REALTIME_PRACTICE_2V2)
open("GroupRoomPage")
assert(not RealtimePlugin.IsMasterUser())
tap("GroupRoomPage/Body/Btn_Quit")
open("MainPage")
assert(not RealtimePlugin.Group)

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat")
open("ChatPage")
tap("Group")
join(GameMode.REALTIME_PRACTICE_2V2)
open("GroupRoomPage")
tap("GroupRoomPage/Body/Btn_Right")
await("the room", function() return RealtimeClient.Rooms().Current end)
done()
