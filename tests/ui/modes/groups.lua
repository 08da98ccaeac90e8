-- Two friends gather in a group: one invites the other, they talk, and fly against each other. One drops out for a while.
local shared = [[
  local function friends() return ProfileMgr.FriendSysProfile() end
  local function other()
    local own = UserProfile.Inst().id
    return own == 1001 and 1002 or 1001
  end
  local function group() return RealtimePlugin.Group end
  local function write(text)
    tap("GroupRoomPage/Body/Chat/Input")
    enter(text)
    tap("GroupRoomPage/Body/Chat/Btn_Send")
  end
  local function hear(text)
    await("the line \"" .. text .. "\"", function() return PageMgr.GetPage("GroupRoomPage").Msgs:find(text, 1, true) end)
  end
  -- Until the other one flies here.
  local function fly()
    local room = GameRoomMgr.Inst()
    await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield end, 300)
    local field = BattlefieldMgr.Inst()
    local foe = await("both planes", function() return field.Player and field.OtherUnits[1] end)
    local from = await("his plane", function() return foe.Bridge and foe.Bridge.Model and foe.Bridge:Position() end)
    await("his flight", function() return (foe.Bridge:Position() - from).Length > 300 end)
  end
  login()
]]

local ann = partner("Ann", shared .. [[
  SelectPlaneManager.SetPlaneList(GameMode.REALTIME_PRACTICE_1V1, {101, 102, 103})
  await("an application", function()
    for _, guest in ipairs(friends():GetOthersApplyList()) do
      if guest.id == other() then return true end
    end
  end, 600)
  friends():HandleFriendApply(other(), 1)
  local bob = await("a friend", function() return friends():GetFriendInfo(other()) end)

  tap("Fight")
  tap("Team Battle")
  open("GroupRoomPage")
  tap("GroupRoomPage/Body/Modes/MainMode")
  tap("Practice")
  await("another mode", function() return group():GameMode() == GameMode.REALTIME_PRACTICE_1V1 end)
  tap("GroupRoomPage/Body/Btn_Right")  -- alone he can't begin
  tap("GroupRoomPage/Body/Sides/Right/GroupRoomItem_0/Btn_Invite")
  open("PopPage_Invitation")
  local button = find(bob.UserAlias):Parent():Parent():Find("Btn_Invite")
  await("his row", function()  -- the newest friend is the last one
    if InWayOf(button) == "" then return true end
    drag("PopPage_Invitation/Panel/Body/List", {0, 400})
    wait(RealSeconds(2))
  end)
  tap(button)
  await("company", function() return group():Contain(other()) end, 300)
  await("a row that invites nobody", function() return not button:Active() and find("This player is already here.") end)
  tap("PopPage_Invitation/Panel/Btn_Close")
  hear("Here I am")
  write("Then let us fly")
  await("his ready sign", function() return group():AllReady() end)
  tap("GroupRoomPage/Body/Btn_Right")
  local seen = ""
  RealtimePlugin.OnRealtimePlayerDisconnectedEvent:Add(function() seen = seen .. "left " end)
  RealtimePlugin.OnRealtimePlayerConnectedEvent:Add(function() seen = seen .. "returned" end)
  fly()
  await("his return", function() return seen:find("left returned") end, 200)
  fly()
  done()
]])
local bob = partner("Bob", shared .. [[
  await("the other one", function()
    friends():ApplyForFriend(other())
    wait(Seconds(5))
    return friends():GetFriendInfo(other())
  end, 600)
  await("word of an invitation", function()
    local word = "Pilot" .. other() .. " wants to fly with you: Practice 1 vs 1"
    return TipsMar.Inst():AnimatedObject().label.Content:find(word, 1, true)
  end, 300)
  tap("MainPage/Canvas1/Top/Economy/Mail")
  open("PopPage_BattleInvitePage")
  tap("PopPage_BattleInvitePage/Panel/Btn_Agree")
  open("GroupRoomPage")
  assert(not RealtimePlugin.IsMasterUser())
  write("Here I am")
  hear("Then let us fly")
  tap("GroupRoomPage/Body/Btn_Right")
  open("SelectPlanePage")  -- he has chosen none yet, and is ready when he is done
  for _, plane in ipairs({"KD-5", "A-10", "J-7"}) do tap(plane) end
  tap("SelectPlanePage/Btn_Answer")
  fly()
  private(RoomClient)
  local rooms = RealtimeClient.Rooms()
  rooms:Lose("The line is cut.")
  await("the pause", function() return Tarn.TimeEx.IsPaused() end)
  await("the way back", function() return rooms.Current and not Tarn.TimeEx.IsPaused() end)
  fly()
  wait(Seconds(20))
  done()
]])
ann()
bob()
done()
