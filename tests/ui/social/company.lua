-- Two players meet in the chat. They become friends and team mates, and neither misses what the other has said.
local shared = [[
  local function friends() return ProfileMgr.FriendSysProfile() end
  local function chat()
    tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat")
    open("ChatPage")
  end
  local function write(page, text)
    await("the end of the pause", function() return PageMgr.GetPage(page).CanSend end)
    tap("ChatPage/Body/Tab/" .. page .. "/Input/Field")
    enter(text)
    tap("ChatPage/Body/Tab/" .. page .. "/Input/Btn_Send")
  end
  local function hear(text)
    return await("the line \"" .. text .. "\"", function() return find(text) end, 200)
  end
  -- The other one; all others are played by the services.
  local function human(players)
    for _, player in ipairs(players) do
      if player.UserAlias:find("Pilot") then return player end
    end
  end
  local function visit()
    local other = await("a friend", function() return human(friends():GetFriendList()) end)
    tap("Friends")
    tap(other.UserAlias)
    return other
  end
  local function joinTeam()
    local code
    Client.Request({Method = "RequestJoinTeam", Values = {1, ""}}, function(_, result) code = result:Code() end)
    await("the team", function() return code == 0 end)
    tap("Team")
    await("its chat", function() return PageMgr.IsPageActice("Chat_TeamPage") end)
  end
  login()
  chat()
]]

local ann = partner("Ann", shared .. [[
  write("Chat_WorldPage", "Is anybody there?")
  local guest = await("an application", function() return human(friends():GetOthersApplyList()) end)
  friends():HandleFriendApply(guest.id, 1)
  visit()
  write("Chat_FriendPage", "Hello Bob")
  hear("I am off for a flight.")
  wait(Seconds(10))
  for _, text in ipairs({"First", "Second", "Third"}) do write("Chat_FriendPage", text) end
  hear("I am back.")
  tap("World")
  write("Chat_WorldPage", "Welcome back")
  joinTeam()
  await("Bob", function() return ProfileMgr.TeamProfile():InTeam(guest.id) end)
  write("Chat_TeamPage", "Now we are a team")
  hear("Bye")
  done()
]])
local bob = partner("Bob", shared .. [[
  tap(hear("Is anybody there?"):Parent():Parent():Find("Avatar"))
  tap("Add as a friend")
  visit()
  hear("Hello Bob")
  write("Chat_FriendPage", "I am off for a flight.")

  RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
  await("the battle", function() return Scenes.Find("Level4").Loaded and not Scenes.Find("Level3").Valid end)
  assert(AV.ClientId() == "")
  wait(Seconds(30))
  Tarn.Utils.LoadToHangar()
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  local messages = MessageHandler.Inst().FriendChatMessageHandler
  await("a dot", function() return messages:HasUnreadMsg() end)
  PageMgr.ShowBasePage("MainPage")
  chat()
  local ann = visit()
  hear("Third")
  local lines = {}
  for _, line in ipairs(messages:GetFriendChatMessage(ann.convId)) do lines[#lines + 1] = line.TextContent end
  lines = table.concat(lines, " ")
  assert(lines == "Hello Bob I am off for a flight. First Second Third", lines)
  write("Chat_FriendPage", "I am back.")
  tap("World")
  hear("Welcome back")

  joinTeam()
  hear("Now we are a team")
  write("Chat_TeamPage", "Bye")
  wait(Seconds(20))  -- the other client has gone
  write("Chat_TeamPage", "Still here")
  hear("Still here")
  done()
]])
ann()
bob()
done()
