-- Without a network the start asks for one, in one dialog at a time, and goes on by itself as soon as it is there.
Network.Answer = false
Scenes.Load("Level0")
for _ = 1, 2 do  -- a dialog that is closed comes back
  local dialog = open("ConfirmPage")
  assert(dialog.Title == LanguageManager.GetValue("ConnectFailed"))
  dialog:OnTapCenterBtn()
  await("the next dialog", function() return not dialog:IsOpen() end)
end
open("ConfirmPage")
Network.Answer = true
await("the login", function() return Scenes.Find("Level1").Valid end)
assert(not PageMgr.IsPageActice("ConfirmPage"))
done()
