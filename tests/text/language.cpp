/*
 * Follows a text from its key to what a player reads: values, joins, Korean endings, number forms,
 * the language chosen at start, and the rules for packed language files. CurrentLanguage and the
 * table in I18N are static and shared, so Speak replaces both before a lookup, and what one test
 * loads stays until the next one loads. The start-up test also changes the writable folder, a
 * stored setting and LC_ALL, and resets them at its end.
 */
#include <doctest/doctest.h>

#include <regex>

#include "core/time/TimeFormatter.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/ui/text/TextBlock.h"
#include "tests/ContentFolder.h"
#include "tests/Heard.h"
#include "text/I18N.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "tools/pack/Texts.h"

namespace fs = std::filesystem;

static void Speak(LanguageName language, const LanguageDictionary& texts) {
  LanguageManager::CurrentLanguage = language;
  I18N::LoadLanguage(texts);
}

TEST_CASE("a key becomes its text, with values in their places") {
  Speak(LanguageName::English, {{"hello", "Hello {0}\\nyou"},
                                {"two", "{0} {1}"},
                                {"blank", " "},
                                {"   ", "x"},
                                {"fly", "Fly {0} battles"},
                                {"fly_One", "Fly a battle"}});
  struct Case {
    std::string Key;
    // No list and an empty list differ: without one, the stored backslash and n stay as two
    // characters, while an empty list already turns them into a line break and leaves {0}
    // standing.
    std::optional<List> Values;
    std::string Text;
  };
  // A key without a text, or with a blank one, shows itself and is not filled, as "none {0}" does.
  // The value 1 picks fly_One even when it comes as a string. Keys are not trimmed: three blanks
  // find x, four find nothing.
  for (const Case& c : {
           Case{"hello", {}, "Hello {0}\\nyou"},
           Case{"hello", List{"Bob"}, "Hello Bob\nyou"},
           Case{"hello", List{}, "Hello {0}\nyou"},
           Case{"two", List{1, 2.5f}, "1 2.5"},
           Case{"none {0}", List{1}, "none {0}"},
           Case{"fly", List{3}, "Fly 3 battles"},
           Case{"fly", List{"1"}, "Fly a battle"},
           Case{"blank", {}, "blank"},
           Case{"", {}, ""},
           Case{"   ", {}, "x"},
           Case{"    ", {}, "    "},
       }) {
    CHECK((c.Values ? LanguageManager::GetValue(c.Key, *c.Values) : LanguageManager::GetValue(c.Key)) == c.Text);
  }
  const Heard heard;
  // One value can't fill both {0} and {1}, so the key comes back in place of a half-filled text
  // and one message is recorded.
  CHECK(LanguageManager::GetValue("two", 1) == "two");
  CHECK(heard.Texts.size() == 1);
}

TEST_CASE("each language joins texts in its own way") {
  struct Case {
    LanguageName Language;
    std::string Colon, Time, ActiveSpace;
  };
  for (const Case& c : {Case{LanguageName::English, ":", "2\u00A0h 5\u00A0m", " "},
                        Case{LanguageName::Japanese, ":", "2\u00A0h 5\u00A0m", ""},
                        Case{LanguageName::ChineseTraditional, "：", "2h5m", ""}}) {
    Speak(c.Language, {{"Gold", "G"}});
    // The colon is looked up like a key, so languages without a text for it show the plain one.
    if (c.Colon != ":") I18N::AddKV(":", c.Colon);
    CHECK(LanguageManager::GetAddColonValue("Gold", AppendPos::Rear) == "G" + c.Colon);
    CHECK(LanguageManager::GetAddColonValue("Gold", AppendPos::Front) == c.Colon + "G");
    CHECK(LanguageManager::GetAddSpaceValue("Gold", AppendPos::Both) == " G ");
    CHECK(Tarn::TimeFormatter::FormatTime(7500, Tarn::TimeFormatter::TimeUnitType::t1) == c.Time);
    CHECK(LanguageManager::GetActiveLanguageSpace() == c.ActiveSpace);
  }
}

TEST_CASE("what follows a word in Korean goes by its last sound") {
  Speak(LanguageName::Korean, {{"buy", "{0}을(를)"}, {"become", "{0}(으)로"}});
  struct Case {
    const char *Word, *Buy, *Become;
  };
  // A vowel at the end takes 를 and 로, a consonant 을 and 으로. The consonant ㄹ, as in 라팔, takes 을 but
  // 로. KD-30 goes by the number as it is read, 삼십, which ends in a consonant. Tags after the word
  // are skipped, and Latin letters keep both forms.
  for (const Case& c : {
           Case{"전투기", "전투기를", "전투기로"},
           Case{"도색", "도색을", "도색으로"},
           Case{"라팔", "라팔을", "라팔로"},
           Case{"KD-30", "KD-30을", "KD-30으로"},
           Case{"<b>하늘매</b>", "<b>하늘매</b>를", "<b>하늘매</b>로"},
           Case{"Bob", "Bob을(를)", "Bob(으)로"},
       }) {
    CHECK(LanguageManager::GetValue("buy", c.Word) == c.Buy);
    CHECK(LanguageManager::GetValue("become", c.Word) == c.Become);
  }
}

TEST_CASE("players read numbers as in their language") {
  struct Case {
    LanguageName Language;
    std::string Texts;
  };
  for (const Case& c :
       {Case{LanguageName::English, "1,590 12,500 2.1 +50%"}, Case{LanguageName::German, "1.590 12.500 2,1 +50\u00A0%"},
        Case{LanguageName::Spanish, "1590 12.500 2,1 +50\u00A0%"},
        Case{LanguageName::French, "1\u00A0590 12\u00A0500 2,1 +50\u00A0%"},
        Case{LanguageName::Italian, "1.590 12.500 2,1 +50%"}, Case{LanguageName::Portuguese, "1.590 12.500 2,1 +50%"},
        Case{LanguageName::Russian, "1\u00A0590 12\u00A0500 2,1 +50\u00A0%"},
        Case{LanguageName::Japanese, "1,590 12,500 2.1 +50%"}}) {
    // The form +0% turns 0.5 into +50 and the percent sign as the language sets it. Spanish leaves
    // four digits ungrouped, so 1590 but 12.500. Blanks within a number are no-break ones, which
    // keep it on one line.
    Speak(c.Language, {{"offer", "{0} {1} {2} {3:+0%}"}});
    CHECK(LanguageManager::GetValue("offer", List{1590, 12500, 2.1f, 0.5}) == c.Texts);
  }
  const DateTime start(2026, 2, 6), end(2026, 2, 13);
  Speak(LanguageName::German, {});
  CHECK(LocalNumbers::Dates(start, end) == "06.02.2026 – 13.02.2026");
  Speak(LanguageName::Japanese, {});
  CHECK(LocalNumbers::Dates(start, end) == "2026/02/06 ~ 2026/02/13");
  // The share is cut, not rounded, so 39.9 percent reads 39. But 0.53f is stored just below 0.53,
  // and plain cutting could make it 52.
  CHECK(LocalNumbers::ReachedPercent(0.399f) == 39);
  CHECK(LocalNumbers::ReachedPercent(0.53f) == 53);
}

TEST_CASE("the player's choice counts first, then the device") {
  const ContentFolder content;
  content.Write("bundles.json", R"({"bundles": [{"name": "languages"}]})");
  content.Write("resources/GameConfig.settings.json", R"({"CurrentPlatform": "GooglePlay"})");
  for (const char* language : {"English", "German", "ChineseSimplified", "ChineseTraditional"}) {
    content.Write("resources/" + std::string(language) + ".json", R"({"boot": ")" + std::string(language) + R"("})");
  }
  content.Write("resources/German.json",
                R"({"boot": "German", "LoadingTip1": "a", "LoadingTip_China_1": "b", "LoadingTip_GooglePlay_1": "c"})");
  content.Write("languages/German.settings.json", R"({"is": "Language", "Dict": {"hangar": "Halle"}})");
  REQUIRE(content.Pack() == std::vector<std::string>());
  Resources::Open(content.root / "shipped/resources");
  content.Load();

  const std::string writable = Folders::Writable;
  Folders::Writable = content.root / "writable";
  struct Case {
    const char *Stored, *Device;
    LanguageName Language;
  };
  // A stored name that is no language gives English and not the device's German. For de_AT the
  // region makes no difference, while for Chinese it decides: HK is traditional, CN simplified.
  for (const Case& c : {
           Case{"ChineseTraditional", "en_GB.UTF-8", LanguageName::ChineseTraditional},
           Case{"Klingon", "de_DE.UTF-8", LanguageName::English},
           Case{"", "de_AT.UTF-8", LanguageName::German},
           Case{"", "zh_HK", LanguageName::ChineseTraditional},
           Case{"", "zh_CN.UTF-8", LanguageName::ChineseSimplified},
           Case{"", "nl_NL.UTF-8", LanguageName::English},
           Case{"", "fr_FR.UTF-8", LanguageName::English},  // this build has no French texts
           Case{"", "C", LanguageName::English},
       }) {
    if (*c.Stored) StoredSettings::Set("Language", std::string(c.Stored));
    setenv("LC_ALL", c.Device, true);
    // Empties the table, so that boot can't still come from the case before.
    I18N::LoadLanguage(LanguageDictionary());
    const auto object = SceneObject::Create("languages");
    // Adding the component chooses the language and loads its built-in texts.
    object->Add<LanguageManager>();
    CHECK(EnumName(LanguageManager::CurrentLanguage) == EnumName(c.Language));
    CHECK(LanguageManager::GetValue("boot") == EnumName(c.Language));
    CHECK((MeasureText("“", {.Size = 1}).x == 1) == LanguageManager::IsChinese());  // drawn as its readers write
    // Neither the device's language nor an unknown stored one is kept as a choice, so the next
    // start looks at the device again.
    CHECK(StoredSettings::Has("Language") == (c.Language == LanguageName::ChineseTraditional && *c.Stored));
    StoredSettings::Delete("Language");
    DestroyNow(object);
  }

  const auto object = SceneObject::Create("languages");
  auto& manager = object->Add<LanguageManager>();
  manager.SetLanguage(LanguageName::German);
  manager.LoadBuildInLanguage();
  CHECK(StoredSettings::Get("Language", std::string()) == "German");
  std::set<std::string> tips;
  // GameConfig names GooglePlay, so c can be drawn and the tip for China can't. A hundred draws
  // make it all but certain that both a and c come up.
  for (int i = 0; i < 100; i++) tips.insert(LanguageManager::GetRandomLoadingTip());
  CHECK(tips == std::set<std::string>{"a", "c"});

  // The installed texts replace those from the start. A language without any keeps the old ones.
  manager.LoadLanguage();
  CHECK(LanguageManager::GetValue("boot") == "boot");
  manager.SetLanguage(LanguageName::French);
  CHECK(LanguageManager::GetValue("hangar") == "Halle");
  DestroyNow(object);
  StoredSettings::Delete("Language");
  unsetenv("LC_ALL");
  Folders::Writable = writable;
}

TEST_CASE("each feature has its texts in one file, in all languages") {
  const auto inAll = [](const std::string& text) {
    Dictionary texts;
    for (const char* code : {"en", "de", "fr", "es", "it", "pt", "ru", "ja", "ko", "zh", "zh-TW"})
      texts.Set(code, text);
    return texts;
  };
  const auto refused = [&](const Dictionary& first, const Dictionary& second) {
    std::string problems;
    Texts texts([&](const std::string& problem) { problems += problem + "\n"; });
    texts.Add(Json::Write(first), "a");
    texts.Add(Json::Write(second), "b");
    if (problems.empty()) CHECK(texts.ByLanguage().at("Japanese").Size() == 2);
    return problems;
  };
  CHECK(refused({{"Price", inAll("{0} {1} <b>")}}, {{"Go", inAll("Go")}}).empty());
  CHECK(refused({{"Go", inAll("Go")}}, {{"Go", inAll("Go")}}) == "b: \"Go\" stands in a, too\n");
  // Every language has the same ordinary blank before the sign here, yet French alone is refused.
  CHECK(refused({{"Go", inAll("Go")}}, {{"Now", inAll("Now !")}}) ==
        "b: \"Now\" needs a no-break blank before a sign in \"fr\"\n");
  CHECK(refused({{"Go", inAll("Go")}}, {{"Price", inAll("{0:0 km}")}}) ==
        "b: \"Price\" can't be filled: Numbers have no form \"0 km\".\n");
  Dictionary bad = inAll("{0} {1}");
  bad.Set("de", "{1} {0}");  // another order is fine
  // With {0} twice, {1} is lost, so the places differ from the English ones although there are two
  // in both.
  bad.Set("ru", "{0} {0}");
  bad.Remove("ko");
  CHECK(refused({{"Go", inAll("Go")}}, {{"Price", bad}}) ==
        "b: \"Price\" has other places or tags in \"ru\" than in \"en\"\nb: \"Price\" lacks the language \"ko\"\n");
}
