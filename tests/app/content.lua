-- Loads the client's own content as its start does, and finds assets in it by name.
wait(OpenContent())
assert(ABManager.Loaded and #ABManager.Broken == 0)

assert(Loader.LuaLoader("luaScript_main").Text:find("function CalcMedal"))
assert(ABManager.LoadAsset("encrypted/script", "luaScript_main", TextAsset))
assert(not Loader.LuaLoader("nothing"))
assert(GameConfig.ChannelId() == "GooglePlay")

SceneObject.Create("scripts"):Add(LuaEnvManager):LoadMainSctipt()
local rules = LuaEnvManager.Inst().FuncMgr
assert(rules.CalcMedal(1, 1000, 1000) == 16)
assert(rules.CalcMedal(-1, 1000, 1400) == -3)
assert(rules.CalcMedal(-1, 2, 2) == -2)  -- he has no more
done()
