-- Scripts that a server sends can do no harm beyond the game, and the player gets to his hangar all the same.
login()
local user = UserProfile.Inst()
-- Gives what the log says of it.
local function run(script)
  local _, why = pcall(user.SetLuaDebug, user, script)
  wait(NextFrame)
  wait(NextFrame)
  local said = tostring(why)
  for _, text in ipairs(Faults.Logged()) do said = said .. "\n" .. text end
  return said
end

-- What runs when it must not says so in the player's name.
local file, closed, long = "no business with the file", "closed to scripts from outside", "too long"
local loop = "local function loop() while true do end end "
for script, complaint in pairs({
  ["Tarn.TextFileHelper.SaveTextToFile('/tmp/stolen', 'x')"] = file,
  ["if Tarn.TextFileHelper.ReadTextFromFile('/etc/hostname') ~= '' then UserProfile.Inst().UserAlias = 'read' end"] = file,
  ["Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. '/secrets.key')"] = file,
  ["Log.OpenFile('/tmp/stolen')"] = file,
  ["Screen.Save(Folders.Writable .. '/../stolen.png')"] = file,
  ["UDownloader():DownloadAsync('https://127.0.0.1/', '/tmp/stolen', true)"] = file,
  ["FileHashUtils.MD5File('/etc/hostname')"] = file,
  ["Common.PersistentDataUtils.SaveData('../../stolen', 'x')"] = file,
  ["Folders.Cache = '/tmp'"] = "can't be set",
  ["SecretStore.Get('token')"] = closed,
  ["TarnGUI.PopPage_AccountLogin.Remember()"] = closed,
  ["LuaState.Create():Run('while true do end')"] = closed,
  ["LuaEnvManager.Env()"] = closed,
  ["CLI.CLIClient.TryInstall(1, '')"] = closed,
  ["Clock.Scale = 1e12 Screen.Resize(1 << 30, 1 << 30)"] = "as large as that",
  ["while true do pcall(function() while true do end end) end"] = long,
  [loop .. "xpcall(loop, loop)"] = long,
  [loop .. "Task.Run(loop)"] = long,
  [loop .. "override(LanguageManager, 'GetLanguageColon', loop) LanguageManager.GetLanguageColon()"] = long,
  ["table.move({}, 1, 1 << 50, 2)"] = long,
  ["('a'):rep(200):find(('a-'):rep(30) .. 'b')"] = long,
  ["(''):rep(1 << 60)"] = long,
  ["local o = SceneObject.Create('o') for i = 1, 200000 do o = SceneObject.Create('o', o) end"] = "too deep",
}) do
  local start = os.clock()
  local said = run(script)
  assert(said:find(complaint, 1, true), script .. " says " .. said)
  assert(os.clock() - start < 5, script .. " takes long")
end
assert(user.UserAlias ~= "read")

Clock.Scale = 1

local colon = LanguageManager.GetLanguageColon()
-- A request for a file ends like one to nowhere.
run([[request = WebRequest() request.Url = 'file:///etc/hostname' request:Send()
      override(LanguageManager, 'GetLanguageColon', function() return request.Bytes .. request.ErrorText end)]])
await("the end of the request", function() return LanguageManager.GetLanguageColon():find("no https address") end)
run("override(LanguageManager, 'GetLanguageColon', nil)")
assert(LanguageManager.GetLanguageColon() == colon)

Tarn.Utils.LoadToHangar()
arrive()
done()
