-- What a player may write to the world, what it costs him, and whom he doesn't want to hear.
login()
setClock("2027-05-04 10:00:00")  -- a midnight would bring free lines where he has none
local user, text = UserProfile.Inst(), LanguageManager.GetValue
local level15 = user.Exp
local function told(tip)
  await("the tip \"" .. tip .. "\"", function() return TipsMar.Inst():AnimatedObject().label.Content == tip end)
end

-- Tabs that are still locked lead to the world.
set("Exp", 0)
PageMgr.ShowBasePage("ChatPage", {BtnId = 2})
local chat = open("ChatPage")
told(text("FriendLockedTip", 8))
tap("Team")
told(text("TeamChatLockedTip", 6))
local page = open("Chat_WorldPage")
await("the first line's turn", function() return page.CanSend end, 0.5)
local place = "ChatPage/Body/Tab/Chat_WorldPage/"
local function write(line)
  await("the end of the pause", function() return page.CanSend end)
  tap(place .. "Input/Field")
  enter(line)
  tap(place .. "Input/Btn_Send")
end
write("too young")
told(text("WorldChatLockedTip", 10))
assert(page.Message == "too young")
set("Exp", level15)
tap(place .. "Input/Btn_Send")
await("the line", function() return find("too young") end)
tap(place .. "Input/Field")
enter("too soon")
tap(place .. "Input/Btn_Send")
told(text("messageTooOften"))
page.Message = ""

-- Twenty lines are free. The next one is paid, as long as there are diamonds.
local now = math.floor(Tarn.TimeManager.Inst():ServerTimestamp())
set("ChatEtc", ('{"t": %d, "fn": 20}'):format(now - 10))
set("Diamond", 8)
page:OnBringIn()
write("paid")
await("the line", function() return find("paid") end)
await("the price", function() return user:Diamond() == 3 end)
expect("-50002")
user:SetDiamond(8)  -- what he has spent on a tablet
write("too poor")
told(text("RequestResult_-50002"))
assert(page.Message == "too poor")
user:SetDiamond(3)
page.Message = ""
write("too poor")
open("PopPage_NeedMoreMoney")
PageMgr.GetPage("PopPage_NeedMoreMoney"):Hide()
closed("PopPage_NeedMoreMoney")

-- A line in which nobody could read anything is none, and the next day has free lines again.
page.Message = ""
write(" <b> </b>")
told(text("MessageIsNull"))
page.Message = ""
assert(page.FreeCount == 0)
skip(86400)
await("the free lines", function() return page.FreeCount == 20 end)

-- A player who reads older lines stays there while new ones come, and gets back to these.
for i = 1, 12 do say(i, "line " .. i) end
await("the last line", function() return find("line 12") end)
wait(Seconds(1))
page.ScrollRect:SetPosition(1, 1)
wait(NextFrame)
say(13, "line 13")
await("it", function() return MessageHandler.Inst().GlobalChatMessageHandler:LastChatMsg().TextContent == "line 13" end)
wait(Seconds(2))
assert(page.ScrollRect:Position().y > 0.9 and not find("line 13"))
tap(place .. "Lines/ToBottom")
local line = await("line 13", function() return find("line 13") end)
wait(Seconds(2))

-- Whatever shape he gives the window, each line stays at its side of the list, and he goes on with the newest ones.
local width, height = Screen.Width(), Screen.Height()
local function margin()
  local view = page.ScrollRect.Viewport
  local fromMiddle = MiddleOf(find("line 13"):Parent():Parent():Find("Avatar")).x - MiddleOf(view).x
  return fromMiddle / Canvas.ScaleFactor() + view:Get(Box):Size().x / 2
end
local before = margin()
for _, size in ipairs({{2 * height, height}, {width, width}, {width, height}}) do
  Screen.Resize(size[1], size[2])
  wait(Seconds(1))
  assert(math.abs(margin() - before) < 1)
end
say(14, "line 14")
await("line 14", function() return find("line 14") end)
wait(Seconds(1))
assert(page.ScrollRect:Position().y < 0.01)

-- He reports a player, twice, and no longer hears him.
local function ask(action)
  tap(find("line 13"):Parent():Parent():Find("Avatar"))
  tap(text(action))
  tap("ConfirmPage/Panel/Body/Two/Btn_Right")
end
ask("Report")
told(text("ReportSuc"))
ask("Report")
await("the answer", function() return TipsMar.Inst():AnimatedObject().label.Content:find("already") end)
ask("BlockPlayer")
await("silence", function() return not find("line 13") end)
local id = ProfileMgr.FriendSysProfile():GetBlackList()[1].id
ProfileMgr.FriendSysProfile():RemoveFromBlackList(id)
await("the line", function() return find("line 13") end)

-- He has read older lines of one friend. The chat with the next one begins at its newest line all the same.
local friends = ProfileMgr.FriendSysProfile()
PageMgr.ShowBasePage("ChatPage", {BtnId = 2})
local talk = open("Chat_FriendPage")
local rows = talk.FriendItemList
await("the chat with the first one", function() return rows[1].IsSelected end)
for i = 1, 12 do
  for friend = 1, 2 do MessageHandler.Inst():SendFriendChatMsg("word " .. i, rows[friend].mUserId) end
  wait(RealSeconds(0.5))
end
talk.ScrollRect:SetPosition(1, 1)
wait(NextFrame)
tap("ChatPage/Body/Tab/Chat_FriendPage/Friends/List/Scroll View/Viewport/Content/ChatFriendRow_1")
await("his newest line", function() return rows[2].IsSelected and find("word 12") end)

-- The friend in the last row leaves him while he looks at another tab. Then he talks to the first of the others.
local last = rows[#rows]
PageMgr.ShowBasePage("ChatPage", {BtnId = 2, id = last.mUserId})
await("the chat with him", function() return last.IsSelected end)
tap("ChatPage/Body/Tabs/HypermarketBtn_0")
closed("Chat_FriendPage")
friends:DissolveFriend(last.mUserId)
await("his end", function() return not friends:IsFriend(last.mUserId) end)
tap("ChatPage/Body/Tabs/HypermarketBtn_2")
await("the chat with the first one", function() return rows[1].IsSelected end)

-- The list of his friends is sent anew while he chats. The friend whom he chooses afterwards is the one he writes to.
local friend = friends:GetFriendList()[1]
Client.Tell("RequestUpdateFriendSys")
await("another order", function() return friends:GetFriendList()[1].id ~= friend.id end)
PageMgr.ShowBasePage("ChatPage", {BtnId = 2, id = friend.id})
await("the chat with " .. friend.UserAlias, function() return talk.OnlineWith:find(friend.UserAlias, 1, true) end)

-- He opens a chat while there is no connection. It fills as soon as that is back.
MessageHandler.Inst():SendFriendChatMsg("Hello again", friend.id)
await("the line", function() return find("Hello again") end)
wait(Seconds(2))
AV.Logout()
MessageHandler.Inst().FriendChatMessageHandler:Clear()
talk:UpdateMsg()
await("an empty chat", function() return not find("Hello again") end)
wait(Seconds(1))
assert(not find(text("ChatNoLines")))
AV.CreatClient(user.id)
await("the line", function() return find("Hello again") end)

-- All his friends have left him. In place of the last chat he reads where to find others.
tap("ChatPage/Body/Tabs/HypermarketBtn_0")
closed("Chat_FriendPage")
for _, row in ipairs(rows) do friends:DissolveFriend(row.mUserId) end
await("an empty list", function() return friends:GetFriendsCount() == 0 end)
tap("ChatPage/Body/Tabs/HypermarketBtn_2")
await("the note", function() return find(text("ChatNoFriends")) end)
assert(not find("Hello again") and talk.OnlineWith == "")

-- Somebody else logs in with his account, on a tablet.
local tablet, ticket = MessageClient(), logInElsewhere().Messages
local params = Loader.ScriptableConfigLoader("AVParams")
local host, port = params.RealtimeServer:match("(.*):(%d+)")
tablet.Host, tablet.Port, tablet.Certificate, tablet.Ticket = host, tonumber(port), params.Certificate, ticket
tablet:Login(AV.ClientId(), function() end)
assert(open("ConfirmPage").Message == text("KickedByAppMsg"))
assert(not AV.Connected())
done()
