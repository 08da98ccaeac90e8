-- A player changes what others see of him: portrait, frame and name. What he can't have costs him nothing.
login()
tap("MainPage/Canvas1/Top/Avatar")
local card = open("PopPage_Profile")
local user = UserProfile.Inst()

tap("PopPage_Profile/Body/Player/Avatar")
open("PopPage_AvatarEdit")
local tabs = "PopPage_AvatarEdit/Panel/Body/Tab/"
tap(tabs .. "AvatarEdit_Avatar/List/Viewport/Content/Flags/Grid/AvatarCell_2")
tap(tabs .. "AvatarEdit_Avatar/Chosen/Btn_Use")
await("the portrait", function() return card.AvatarIcon == "10012003" end)
tap("PopPage_AvatarEdit/Panel/Body/Tabs/Frames")
local frames = tabs .. "AvatarEdit_AvatarBox/"
tap(frames .. "List/Viewport/Content/Paid/Grid/AvatarCell_0")
local diamonds = user:Diamond()
tap(frames .. "Chosen/Btn_Buy")
open("PopPage_BuyAvatar")
tap("PopPage_BuyAvatar/Panel/Body/Btn_Buy")
await("the frame", function() return card.AvatarIcon == "20012003" end)
assert(user:Diamond() == diamonds - 40)
await("its mark", function() return PageMgr.GetPage("AvatarEdit_AvatarBox").SelectedState == 1 end)
tap("PopPage_AvatarEdit/Panel/Btn_Close")
closed("PopPage_AvatarEdit")

-- The first new name takes his card, the next one diamonds; a taken name neither.
local function rename(name)
  tap("PopPage_Profile/Body/Player/Btn_EditName")
  open("PopPage_ChangeAlias")
  tap("PopPage_ChangeAlias/Panel/Body/Field")
  PageMgr.GetPage("PopPage_ChangeAlias").NewAlias = name
  tap("PopPage_ChangeAlias/Panel/Body/Btn_Ok")
  tap("ConfirmPage/Panel/Body/One/Btn_Center")
  closed("ConfirmPage")
end
diamonds = user:Diamond()
rename(" <b>Red</b>\nFox ")
await("the new name", function() return card.PlayerAlias == "Red Fox" end)
assert(user:Diamond() == diamonds)
rename("Blue Fox")
await("the next name", function() return card.PlayerAlias == "Blue Fox" end)
local price = diamonds - user:Diamond()
assert(price > 0)
local taken = ProfileMgr.FriendSysProfile():GetFriendList()[1].UserAlias
rename(taken)
await("the refusal", function() return TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("NameIsDuplicated") end)
await("his diamonds", function() return user:Diamond() == diamonds - price end)
assert(card.PlayerAlias == "Blue Fox")
done()
