-- A newcomer's way from the start to the hangar, by touch. At first his server can't be reached.
local function await(isTrue) while not isTrue() do wait(NextFrame) end end
local function open(page)
  await(function() return PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() end)
end
local function tap(path)
  wait(Tap(FindObject("Canvas/UIParent/" .. path)))
  wait(Seconds(0.6))  -- a button hears no second tap before
end

Scenes.Load("Level0")
open("LoginPage")
local bar = PageMgr.GetPage("LoginPage")
local before = bar.LoadingProgress
wait(Seconds(0.1))
assert(bar.LoadingProgress > before)

-- Something moves until the servers have said whether they are open.
await(function() return not Scenes.Find("Level0").Valid end)
await(function() return PageMgr.IsPageActice("LoginPage") or PageMgr.IsPageActice("SelectServerPage") end)
assert(PageMgr.IsPageActice("LoginPage"))
open("SelectServerPage")
ServerMgr.Inst().ServerStates[ServerRegion.Global] = ServerState.Maintain  -- as the servers said a while ago
tap("SelectServerPage/Place/Btn_Start")
await(function() return PageMgr.GetPage("SelectServerPage").FluencyIcon == "Signin_icon_Fluent" end)

local servers = Loader.ScriptableConfigLoader("ServerConfig").Urls
local server = servers.Global
servers.Global = "http://127.0.0.1:9/"
tap("SelectServerPage/Place/Btn_Start")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Left")  -- gives up, and may choose another region
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
open("ConfirmPage")
servers.Global = server
tap("ConfirmPage/Panel/Body/Two/Btn_Right")  -- tries again

open("MainPage")
await(function() return not Scenes.Find("Level1").Valid end)
assert(UserProfile.Inst().id > 0 and Han.Inst().CurrentPlaneId == 101)

Tarn.Utils.LoadToHangar()  -- as at the end of a battle
await(function() return Scenes.Find("Level3").Loaded end)
await(function() return not Scenes.Find("Level3").Valid end)
open("MainPage")

Tarn.Utils.LoadToLevel1()
open("SelectServerPage")
servers.Global = server:gsub("/game/.*", "/update/versionupdate")  -- answers, but makes no sense
tap("SelectServerPage/Place/Btn_Start")
open("ConfirmPage")
assert(PageMgr.GetPage("ConfirmPage").Message == LanguageManager.GetValue("ServerError"))
Frame.Quit(7)
