-- Scripts that a server sends can do no harm beyond the game, and the player gets to his hangar all the same.
login()
local user = UserProfile.Inst()
-- Gives what the log says of it. `by` runs it for another one than the game server.
local function run(script, by)
  local _, why = pcall(by or LuaEnvManager.RunForGameServer, script)
  wait(NextFrame)
  wait(NextFrame)
  local said = tostring(why)
  for _, text in ipairs(Faults.Logged()) do said = said .. "\n" .. text end
  return said
end
local function stops(script, complaint)
  local start = os.clock()
  local said = run(script)
  assert(said:find(complaint, 1, true), script .. " says " .. said)
  assert(os.clock() - start < 5, script .. " takes long")
end

-- What runs when it must not says so in the player's name.
local closed = "closed to scripts from outside"
for script, complaint in pairs({
  ["if Tarn.TextFileHelper.ReadTextFromFile('/etc/hostname') ~= '' then UserProfile.Inst().UserAlias = 'read' end"] = closed,
  ["Log.OpenFile('/tmp/stolen')"] = "has no member",
  ["Screen.Save('" .. Folders.Writable .. "/own.png')"] = "has no member",
  ["FileHashUtils.MD5File('/etc/hostname')"] = closed,
  ["Common.PersistentDataUtils.SaveData('../../stolen', 'x')"] = closed,
  ["Folders.Cache = '/tmp'"] = closed,
  ["UserProfile.Inst().id = 0"] = "can't be set",
  ["ProfileMgr.Reset()"] = "has no member",
  ["Client.Request('CreateSecurityCode')"] = closed,
  ["ProfileMgr.LocalUserProfile():Token()"] = "has no member",
  ["Tarn.Utils.SwitchAccount('another')"] = "has no member",
  ["override(TarnGUI.PopPage_SelectServer, 'GetKey', function() return 'DeviceId' end)"] = closed,
  ["PageMgr.ShowPopPage('PopPage_Setting'):OnTapMusic()"] = closed,
  ["Scenes.UnloadAll()"] = "has no member",
  ["Scenes.UnloadAsync('Level2')"] = "has no member",
  ["PageMgr.ShowPopPage('PopPage_DeviceLink')"] = closed,
  ["PageMgr.ShowPopPage('PopPage_SharePage')"] = closed,
  ["original(PageMgr, 'ShowPopPage')('PopPage_DeviceLink', {})"] = closed,
  ["TarnGUI.ConfirmPage.Show('Info', 'ExitInfo', 'Ok', nil, false, true, {pageName = 'PopPage_AccountBinding'})"] = closed,
  ["os.execute('true')"] = "a nil value",
  ["override(GlobalChatMessageHandler, 'Process', function() end)"] = "they don't see its GlobalChatMessage",
  ["private(UserProfile)"] = "a nil value",
  ["Tap(FindObject('Canvas'))"] = "a nil value",
  ["Loader.LuaLoader('luaScript_FlyArgsSetter').Text = 'stolen = true'"] = closed,
  ["Loader.ScriptableConfigLoader('account', 'UserAccountSettings')"] = closed,
  ["WebRequest()"] = closed,
  ["UITools.OpenURL('http://127.0.0.1:1/')"] = closed,
  ["TcpStream.Connect('127.0.0.1', 1, 1e9)"] = closed,
  ["Tarn.TimeFormatter.FormatTime(1, 1 << 20)"] = "has no member",
  ["Tarn.TimeFormatter.CombineTime(1, 1 << 20, 0)"] = "no such unit",
  ["SceneObject.Create('x'):Add(SphereCollider)"] = "has no member",
  ["UIMark.MarkManager.InstAC():OnDisable()"] = closed,
  ["Box()"] = "can't make",
  ["ProfileMgr.Get('Box')"] = "no profile",
  ["SecretStore.Get('token')"] = closed,
  ["TarnGUI.PopPage_AccountLogin.Remember()"] = closed,
  ["LuaState.Create():Run('while true do end')"] = closed,
  ["LuaEnvManager.Env()"] = closed,
  ["CLI.CLIClient.TryInstall(1, '')"] = closed,
  ["Clock.Scale = 1e12 Screen.Resize(1 << 30, 1 << 30)"] = "as large as that",
  ["Clock.SetLead(0 / 0)"] = "has no member",
  ["ObjectPooling.PoolManager.Inst():Init('many', FindObject('Canvas'), 1 << 30)"] = "as large as that",
  ["PageMgr.ShowBasePage('RankPage').BtnList[1].PositionIndex = 1 << 30"] = "can't be set",
  ["PageMgr.GetPage('PopPage_UpgradeEquipment'):SetAdvEquipInfo(10101, 1, 1, 1 << 30)"] = "as long as that",
  ["local o = SceneObject.Create('o') for i = 1, 200000 do o = SceneObject.Create('o', o) end"] = "too deep",
}) do
  stops(script, complaint)
end
assert(user.UserAlias ~= "read")

-- An enumeration may get a number without a name, and all goes on.
for _, script in ipairs({
  [[for _, bubble in ipairs({"GeneralBubble", "LuckyRewardBubble"}) do PageMgr.ShowPopPage(bubble, {direction = unnamed}) end]],
  [[override(Tarn.OARewardTaskProfile, "GetActivePeriodTaskState", function() return unnamed end)
    PageMgr.ShowPopPage("DailyFilexiblePage")
    PageMgr.GetPage("Task_SubExceptCouponPage"):RefreshPage(ActivityType.DailyFight)
    override(Tarn.OARewardTaskProfile, "GetActivePeriodTaskState", nil)]],
  [[local rewards = CfgDataCollection.GetNavalBattleCfgData():GetNavalBattleRewardBean(1, 1, 1)
    rewards.taskRewardList = {{rewardType = unnamed, rewardAmount = 1}}
    local status = BattleStatusMgr.MakeStatus(GameMode.LABS_NAVAL_BATTLE)
    status.missionID, status.mLev, status.taskMask = 1, 1, 1
    BattleResultCalcSimulator.CalcBattleResult_Offline(status)]],
}) do
  assert(run("local unnamed = 0x7fffffff " .. script .. " PageMgr.HideAllPopPage() return 'went on'"):find("went on"), script)
end

Clock.Scale = 1

-- Nobody gets into the player's account by a call that a script has the client make, also when he taps for it.
run([[TarnGUI.PageHepler.ShowDisconnectPage({Method = "CreateSecurityCode"}, function(_, reply) code = reply:Code() end)]])
open("ConfirmPage")
tap(LanguageManager.GetValue("Retry"))
wait(Seconds(1))
assert(LuaEnvManager.RunForGameServer("return code")[1] == RPCCode.NotAllowed)

-- Nor does one hear what logs him in, or answer when he is asked about his accounts.
run([[
  override(MessageHandler, "UpdateSetting", function(reply) hasHeard = pcall(function() return reply.Tickets end) end)
  override(TarnGUI.ConfirmPage, "Show", function(_, _, _, _, _, ok) ok() end)
  override(PageMgr, "ShowPopPage", function(_, param) param.rightBtnEvtHandle() end)
]])
wait(AsyncJsonRPC.Request("Login"))
local linked
AccountQuestionPage.Ask("BindingAccount", "Info", nil, function() linked = true end)
open("AccountQuestionPage")
assert(LuaEnvManager.RunForGameServer("return hasHeard")[1] == false)
run("PageMgr.GetPage('AccountQuestionPage'):OnTapRightBtn()")
run([[
  override(MessageHandler, "UpdateSetting", nil)
  override(TarnGUI.ConfirmPage, "Show", nil)
  override(PageMgr, "ShowPopPage", nil)
]])
assert(not linked)
PageMgr.Hide("AccountQuestionPage")

-- Nobody at all changes what came with the game or an update, except the installer.
for path, isOpen in pairs({["/own.png"] = true, ["/" .. Folders.Platform .. "/encrypted/script"] = false, [""] = false}) do
  assert(pcall(Screen.Save, Folders.Writable .. path) == isOpen, path)
end
assert(not pcall(Screen.Save, Folders.Shipped .. "/resources"))

-- What a room's server gets to see goes to strangers: a battle, and nothing else.
assert(LuaEnvManager.RunForRoom("return BattlefieldMgr.Exist()")[1] == false)
for _, script in ipairs({"UserProfile.Inst()", "LanguageManager.GetLanguageColon()", "FindObject('Canvas')", "require('luaScript_main')",
                         "override(Unit, 'IsAlive', nil)", "SceneObject.Create('x')", "BattlefieldMgr.IsGameOver()"}) do
  assert(not pcall(LuaEnvManager.RunForRoom, "return " .. script), script)
end

-- What one leaves in the place of a method works, until it is taken back.
local colon = LanguageManager.GetLanguageColon()
run("override(LanguageManager, 'GetLanguageColon', function() return original(LanguageManager, 'GetLanguageColon')() .. '!' end)")
assert(LanguageManager.GetLanguageColon() == colon .. "!")
run("override(LanguageManager, 'GetLanguageColon', nil)")
assert(LanguageManager.GetLanguageColon() == colon)

-- The original goes on, also with another argument.
run("override(LanguageManager, 'SetLanguage', function(self) original(LanguageManager, 'SetLanguage')(self, LanguageName.French) end)")
LanguageManager.Inst():SetLanguage(LanguageName.German)
assert(StoredSettings.Get(LanguageManager.LanguageKey, "") == "French")
run("override(LanguageManager, 'SetLanguage', nil)")
LanguageManager.Inst():SetLanguage(LanguageName.English)

-- They may ask which game this is, and load what it has.
run("override(LanguageManager, 'GetLanguageColon', function() return GameFramework.GameConfig.Version() end)")
assert(LanguageManager.GetLanguageColon() == GameFramework.GameConfig.Version())
run("override(LanguageManager, 'GetLanguageColon', nil)")

-- They fill no disk with the log. On a busy machine each ends early: they try until it is full.
local old = Folders.Writable .. "/log.txt.old"
await("a full log", function()
  run("for i = 1, 50 do print(('x'):rep(100000)) end")
  return Tarn.TextFileHelper.IsFileExist(old)
end)
run("override(LanguageManager, 'GetLanguageColon', function() error(('x'):rep(1000000)) end)")
for _ = 1, 50 do LanguageManager.GetLanguageColon() end
run("override(LanguageManager, 'GetLanguageColon', nil)")
run("for i = 1, 50 do Task.Run(function() wait() error(('x'):rep(1000000)) end) end")
wait(Seconds(1))
local log = Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. "/log.txt")
assert(#log <= 10000000, #log .. " bytes are in the log")
assert(Tarn.TextFileHelper.ReadTextFromFile(old):find("^Builder"))

-- They hold nobody up for long. Their time is that of all scripts: others would end over it, too.
local loop = "local function loop() while true do end end "
for _, script in ipairs({
  "while true do pcall(function() while true do end end) end",
  loop .. "xpcall(loop, loop)",
  loop .. "Task.Run(loop)",
  loop .. "override(LanguageManager, 'GetLanguageColon', loop) LanguageManager.GetLanguageColon()",
  "table.move({}, 1, 1 << 50, 2)",
  "('a'):rep(200):find(('a-'):rep(30) .. 'b')",
  "for _ = 1, 1 << 30 do (''):rep(99999999) end",
}) do
  stops(script, "too long")
end

Tarn.Utils.LoadToHangar()
arrive()
done()
