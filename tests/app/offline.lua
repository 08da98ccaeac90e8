-- Without a network the start asks for one, in one dialog at a time, and goes on by itself as soon as it is there.
local function await(isTrue) while not isTrue() do wait(NextFrame) end end
local function isOpen(page) return PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() end
Network.Answer = false
Scenes.Load("Level0")
for _ = 1, 2 do  -- a dialog that is closed comes back
  await(function() return isOpen("ConfirmPage") end)
  assert(PageMgr.GetPage("ConfirmPage").Title == LanguageManager.GetValue("ConnectFailed"))
  PageMgr.GetPage("ConfirmPage"):OnTapCenterBtn()
  await(function() return not isOpen("ConfirmPage") end)
end
await(function() return isOpen("ConfirmPage") end)
Network.Answer = true
await(function() return Scenes.Find("Level1").Valid end)
assert(not PageMgr.IsPageActice("ConfirmPage"))
Frame.Quit(7)
