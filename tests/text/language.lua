-- A switch of the language changes every text that is looked up afterwards.
wait(OpenContent())

local manager = SceneObject.Create("languages"):Add(LanguageManager)
local texts = {
  English = {"Settings", "Bob shot down Eve", "A-10 Thunderbolt", "2 h 5 min", "Level by level"},
  German = {"Einstellungen", "Bob hat Eve abgeschossen", "A-10 Thunderbolt", "2 Std. 5 Min.", "Stufe für Stufe"},
  Spanish = {"Ajustes", "Bob derribó a Eve", "A-10 Thunderbolt", "2 h 5 min", "Nivel a nivel"},
  French = {"Paramètres", "Bob a abattu Eve", "A-10 Thunderbolt", "2 h 5 min", "Niveau après niveau"},
  ChineseSimplified = {"设置", "Bob 击落了 Eve", "A-10 雷电", "2小时5分钟", "与同级别对手"},
  ChineseTraditional = {"設定", "Bob 擊落了 Eve", "A-10 雷霆", "2小時5分鐘", "與同級別對手"},
}
for name, expected in pairs(texts) do
  manager:SetLanguage(LanguageName[name])
  assert(LanguageManager.GetValue("Setting") == expected[1], LanguageManager.GetValue("Setting"))
  assert(LanguageManager.GetValue("Killed", "Bob", "Eve") == expected[2])
  assert(LanguageManager.GetValue("Killed", {"Bob", "Eve"}) == expected[2])
  assert(LocalizeUtils.GetPlaneName(102) == expected[3], LocalizeUtils.GetPlaneName(102))
  assert(TimeFormatter.FormatTime(7500, 0) == expected[4], TimeFormatter.FormatTime(7500, 0))
  assert(LocalizeUtils.GetGameModeDes(GameMode.LEVEL_RACE):sub(1, #expected[5]) == expected[5])
end

-- Scripts may put their own texts in.
override(LanguageManager, "GetValue", function(key, ...)
  return key == "Setting" and "Options" or original(LanguageManager, "GetValue")(key, ...)
end)
assert(LanguageManager.GetAddSpaceValue("Setting", AppendPos.Rear) == "Options ")
done()
