-- Builds with accounts of their own have no page for them yet: the player reads that, and plays on.
private(GameConfig)
GameConfig.LoadConfig().CurrentPlatform = Platform.Official
Identifys.SetUserId(nil)
Scenes.Load("Level0")
local function isOpen(page) return PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() end
while not isOpen("ConfirmPage") do wait(NextFrame) end
local dialog = PageMgr.GetPage("ConfirmPage")
assert(dialog.Message == LanguageManager.GetValue("PlayAsGuest"), dialog.Message)
assert(Identifys.UserId() == "")
dialog:OnTapCenterBtn()
while Identifys.UserId() == "" do wait(NextFrame) end
assert(Identifys.UserId() == Identifys.DeviceId())
Frame.Quit(7)
