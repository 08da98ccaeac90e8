-- Builds with accounts of their own have no page for them yet: the player reads that, and plays on.
private(GameConfig)
GameConfig.LoadConfig().CurrentPlatform = Platform.Official
Identifys.SetUserId(nil)
Scenes.Load("Level0")
local dialog = open("ConfirmPage")
assert(dialog.Message == LanguageManager.GetValue("PlayAsGuest"), dialog.Message)
assert(Identifys.UserId() == "")
dialog:OnTapCenterBtn()
await("the login", function() return Identifys.UserId() ~= "" end)
assert(Identifys.UserId() == Identifys.DeviceId())
done()
