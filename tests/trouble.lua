-- The start can't go on. A dialog says why, and its button ends the client.
local function isOpen(page) return PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() end
Scenes.Load("Level0")
while not isOpen("ConfirmPage") do wait(NextFrame) end
local dialog = PageMgr.GetPage("ConfirmPage")
for _, reason in ipairs({"DiskSpaceIsFullOrNoAccess", "ContentDamaged"}) do
  if dialog.Message == LanguageManager.GetValue(reason) then print("reason: " .. reason) end
end
dialog:OnTapCenterBtn()
wait(Seconds(2))
Frame.Quit(1)
