/*
 * Checks how unwanted words are covered with stars, first with a tree built from a few made-up
 * words, then with FilterWordManager's list from packed content, and how InputFilter cleans what
 * players write. FilterWordManager::Init only starts the loading: JoinWorkers and then
 * DeliverPosted have to run before the words are known, and until then texts pass unchanged.
 */
#include <doctest/doctest.h>

#include "engine/asset/Resources.h"
#include "engine/net/Threads.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "tests/ContentFolder.h"
#include "tests/config/GameTables.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"

TEST_CASE("words are found however they are written") {
  // A "!" at the end of an entry asks for whole words, so "go home" is found but not "gogo home"
  // or "go homeward". A "…" makes an exception of the entry: in "dabcdabc" the abc within dabcd is
  // spared and only the later one is covered. The empty entry, the double and the lone "-" must do
  // no harm.
  const auto root = KeyWordFilter::Init({"abc", "xy", "xyzw", "後門", "发财", "", "abc", "go home!", "-", "dabcd…"});
  struct Case {
    const char *Text, *Result;
  };
  // Stars also cover the separators within a word, so "a b-c" gives five, but a digit in between,
  // as in "a1bc", prevents a find. Wide letters match plain ones, and traditional characters match
  // simplified ones, both ways.
  for (const Case& c : {
           Case{"my ABC!", "my ***!"},
           Case{"ａｂＣ", "***"},
           Case{"a b-c", "*****"},
           Case{"a1bc", "a1bc"},
           Case{"Ａabc長", "Ａ***長"},
           Case{"后门 後門", "** **"},
           Case{"發財发财", "****"},
           Case{"xyzw", "****"},
           Case{"xyzv", "xyzv"},  // the tree leads on, to no word
           Case{"xy!", "**!"},
           Case{"x.y xyz.w", "*** *****"},
           Case{"ab . ", "ab . "},
           Case{" .-!", " .-!"},
           Case{"Go home", "*******"},
           Case{"gogo home", "gogo home"},  // inside of harmless words
           Case{"go homeward, ego home", "go homeward, ego home"},
           Case{"¡go home! (a.b.c)", "¡*******! (*****)"},
           Case{"Éa bc", "Éa bc"},
           Case{"xabcx", "x***x"},
           Case{"dabcdabc dabc", "dabcd*** d***"},  // this one may begin like that
           Case{"dabcd! mad abcd", "dabcd! mad ***d"},
           Case{"", ""},
       }) {
    bool found = false;
    CHECK(KeyWordFilter::Replace(root, c.Text, found) == c.Result);
    CHECK(found == (std::string(c.Text) != c.Result));
  }
  std::vector<std::string> words;
  // Finds are listed as they are written, each spelling once: "A-bc" is a second entry, the last
  // "abc" isn't.
  CHECK(KeyWordFilter::Find(root, "abc A-bc abc", words));
  CHECK(words == std::vector<std::string>{"abc", "A-bc"});
  // Without words there is no tree, and Find refuses a null one.
  CHECK(!KeyWordFilter::Init({}));
  CHECK_THROWS_AS(KeyWordFilter::Find(nullptr, u"abc"), ArgumentError);
}

TEST_CASE("what players write is cleaned") {
  const ContentFolder content;
  content.Write("bundles.json", R"({"bundles": [{"name": "filterwords"}]})");
  content.Write("filterwords/FilterWords.settings.json", R"({"Words": ["bad"]})");
  REQUIRE(content.Pack() == std::vector<std::string>());
  content.Load();
  // Begins as true to show that Filter also writes the answer when it finds nothing.
  bool found = true;
  CHECK(FilterWordManager::Filter("bad", found) == "bad");
  CHECK(!found);
  FilterWordManager::Init();
  CHECK(!FilterWordManager::Contain("bad"));
  JoinWorkers();
  DeliverPosted();
  CHECK(FilterWordManager::Contain("bad"));

  // A MaxLength of 0 sets no limit. Otherwise characters count, not bytes, and an emoji counts as
  // two.
  struct Case {
    const char* Text;
    int MaxLength;
    bool Trim;
    const char* Result;
  };
  // Words are covered before the text is cut: "😀bad" becomes five stars, of which three stay,
  // whereas cutting first would leave a "b" that matches nothing. Tags and invisible characters go
  // earlier still, or they could split a word. Removing a tag can join the pieces of another, as
  // in "<co<b>lor=red>", which then has to go too, but unknown tags and single "<" stay.
  for (const Case& c : {
           Case{" \t　", 0, true, ""},
           Case{"　hi ", 0, true, "hi"},
           Case{" hi ", 0, false, " hi "},
           Case{" <b> \u200B</b>\u2800", 0, true, ""},
           Case{"<color=#FF0000>red</color> <B>x</B><size=90>", 0, false, "red x"},
           Case{"<co<b>lor=red>x", 0, false, "x"},
           Case{"</<i>line-height=3> <b <", 0, false, " <b <"},
           Case{"1 < 2 <- <what>", 0, false, "1 < 2 <- <what>"},
           Case{"😀ab", 0, false, "**ab"},
           Case{"b<i>a</i>d!", 0, false, "***!"},
           Case{"b\u200Ba\u00ADd!\n", 0, false, "***!\n"},
           Case{"战斗机高空飞行", 4, false, "战斗机高"},
           Case{"😀bad", 3, false, "***"},
       }) {
    CHECK(InputFilter::Filter(c.Text, c.MaxLength, c.Trim) == c.Result);
  }

  // Nobody can call himself as another one looks.
  for (const char* name :
       {"Pilot 1001", "Pilot\u200B 1001", "\uFEFFPilot 1\u202E001", "Pilot\u00A01001\U000E0041", "Pilot\t1\u0007001",
        "Pilot\u28001001\u3164", "<co\u2060lor=red>Pilot\\n1001", "Pilot \U0001D173\U0001BCA01001"}) {
    // Invisible characters vanish and blanks of other kinds become one plain space. The last name
    // hides a character in its tag, so the tag is only recognized without it, and a typed
    // backslash with an n counts as a line break.
    CHECK(InputFilter::OneLine(name) == "Pilot 1001");
  }

  CHECK(InputFilter::Name("\u2800<b> </b>\t").empty());

  CHECK(InputFilter::RemoveNewline("a\r\nb\n") == "ab");
  const std::pair<int, const char*> lines[] = {{0, ""}, {1, "a"}, {2, "a\n"}, {3, "a\n\nb"}, {9, "a\n\nb\nc"}};
  // The count is of lines, and \r and \n each end one, so "a\r\nb\nc" has four: a, an empty one, b
  // and c.
  for (const auto& [count, text] : lines) CHECK(InputFilter::SplitNewline("a\r\nb\nc", count) == text);
}

TEST_CASE("the list knows rude words of every language, and lets ordinary ones meet") {
  const ContentFolder content;
  content.Write("bundles.json", R"({"bundles": [{"name": "filterwords"}]})");
  GameTables::Copy(content, "filterwords");
  REQUIRE(content.Pack() == std::vector<std::string>());
  content.Load();
  FilterWordManager::Init();
  JoinWorkers();
  DeliverPosted();
  for (const char* text : {"F.u.c.k you", "son of a BITCH!", "Du Hurensohn", "ihr ARSCHLÖCHER", "va te faire ENCULÉ",
                           "¡Hijo de puta!", "Che cazzo vuoi", "vai tomar no cu", "иди на хуй", "Сука, отстань",
                           "this nigger", "sua viadinho", "а сука", "くたばれ", "병신아", "你他妈的", "幹你娘，走開"}) {
    CHECK_MESSAGE(FilterWordManager::Contain(text), text);
  }
  // Many of these contain the letters of a rude word inside a longer one or across a blank. A new
  // entry in the list has to pass both loops.
  for (const char* text : {"Pass hole 3",
                           "He sniggers at Scunthorpe",
                           "une salopette",
                           "I know who really won, a bit cheap",
                           "Orbit Champ",
                           "Their ships hit me, planes hit head on",
                           "We had the magic until now",
                           "Ich bin immer da, mit so wenig Gas",
                           "Josef oder Maria",
                           "avec un tir, le premier dans la mêlée",
                           "atacar al hombre",
                           "una disputa interna",
                           "o triunfo da seleção",
                           "Страхуй меня, с указанием цели",
                           "Истреблять корабли",
                           "Асука из Ёкосуки видит барсука",
                           "Сукачёв",
                           "Cazzola ha trovato lo stronzio",
                           "Slutsk, Bitche y Cuntis",
                           "circunterrestre e aliviadinho",
                           "Octopussy",
                           "はちまんこうじ",
                           "我妈逼我写作业，不分贵贱，人人平等",
                           "パチンコとファックス",
                           "다시 발사! 질병 신고"}) {
    CHECK_MESSAGE(!FilterWordManager::Contain(text), text);
  }
}

TEST_CASE("nobody holds up the others with a strange message") {
  const auto repeat = [](const char* part) {
    std::string text;
    for (int i = 0; i < 20000; i++) text += part;
    return text;
  };
  const auto start = std::clock();
  // Each "b>" completes a tag with the "<" before it, and its removal brings the next pair
  // together, 20000 times. Starting over from the front each time would take far too long.
  CHECK(InputFilter::CullingRichText(repeat("<") + repeat("b>")).empty());
  const std::string blanks = "a" + repeat(" ") + "b";
  // The blanks between a and b have to stay and only the last one goes, so trimming must not
  // search the long run again from each of its blanks.
  CHECK(InputFilter::Filter(blanks + " ", 0, true) == blanks);
  CHECK(std::clock() - start < CLOCKS_PER_SEC / 2);
}
