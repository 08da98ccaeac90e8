-- An account goes to another device: with a wrong code, with the right one, and after a typed word.
login()
local alias = UserProfile.Inst().UserAlias
tap("MainPage/Canvas1/Top/Economy/Settings")
open("PopPage_Setting")
tap("PopPage_Setting/Panel/Body/Ways/Account")
local page = open("PopPage_DeviceLink")
tap("PopPage_DeviceLink/Panel/Body/Store/Btn_Store")
await("the first question", function() return page.Step == 1 end)
picture("which")
tap("PopPage_DeviceLink/Panel/Body/Which/Ways/Btn_Old")
tap("PopPage_DeviceLink/Panel/Body/System/Ways/Btn_Other")
await("the code", function() return page.Step == 4 end)
picture("code")
local code = page.SecurityCode:gsub(" ", "")
assert(#code == 12)

partner("Eve", ([[
local alias, code = %q, %q
local body = "PopPage_DeviceLink/Panel/Body/"
login()
set("Exp", 0)  -- nobody gives up a pilot who has come far
await("a newcomer", function() return UserProfile.Inst().Level < 5 end)
local function type(code)
  tap("MainPage/Canvas1/Top/Economy/Settings")
  open("PopPage_Setting")
  tap("PopPage_Setting/Panel/Body/Ways/Account")
  open("PopPage_DeviceLink")
  if PageMgr.GetPage("PopPage_DeviceLink").Step == 3 then tap(body .. "Store/Btn_Store") end
  tap(body .. "Which/Ways/Btn_New")
  tap(body .. "Type/Field")
  enter(code)
  picture("type")
  tap(body .. "Type/Btn_Link")
end
expect("-50301")
type("ABCDEFGHJKLM")
local tip = LanguageManager.GetValue("-50301")
await("a refusal", function() return TipsMar.Inst():AnimatedObject().label.Content == tip end)
tap("PopPage_Setting/Panel/Btn_Close")
closed("PopPage_Setting")

type(code)
local page = open("PopPage_ReplaceAccountConfirmPage")
tap("PopPage_ReplaceAccountConfirmPage/Panel/Body/Btn_Ok")
assert(PageMgr.IsPageActice("PopPage_ReplaceAccountConfirmPage"))
tap("PopPage_ReplaceAccountConfirmPage/Panel/Body/Field")
enter("Yes ")  -- as phones write it
picture("replace")
tap("PopPage_ReplaceAccountConfirmPage/Panel/Body/Btn_Ok")
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
open("MainPage")
assert(UserProfile.Inst().UserAlias == alias)
done()
]]):format(alias, code))()
done()
