/*
 * Cuts texts to a width in pixels or to a number of characters and holds the results against what
 * MeasureText says of the same strings.
 */
#include <doctest/doctest.h>

#include "engine/ui/text/TextBlock.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"

TEST_CASE("a text that is too long ends in an ellipsis") {
  const std::string name = "Sky Captain of the Seventh Fleet";
  const float whole = MeasureText(name, {0, 24}).x;
  CHECK(TextInterceptionMgr::InterceptionText(name, whole, 24, 0) == name);
  // One pixel less than the whole already has to cost letters, since the dots need room as well.
  for (const float width : {whole - 1, whole / 2, 60.f}) {
    const std::string text = TextInterceptionMgr::InterceptionText(name, width, 24, 0);
    CAPTURE(text);
    REQUIRE(text.ends_with("..."));
    CHECK(name.starts_with(text.substr(0, text.size() - 3)));
    const float used = MeasureText(text, {0, 24}).x;
    CHECK(used <= width);
    CHECK(used > width - 48);  // two letters
  }
  // With 5 pixels no letter is left and the dots stay, while an empty text gets none even at a
  // width below zero.
  CHECK(TextInterceptionMgr::InterceptionText(name, 5, 24, 0) == "...");
  CHECK(TextInterceptionMgr::InterceptionText("", -5, 24, 0).empty());
  // Characters are counted and not bytes: the eight here take 24 bytes in UTF-8 and still pass a
  // limit of eight.
  CHECK(TextInterceptionMgr::InterceptionTextToChars("战斗机在高空飞行", 28, 8, 0) == "战斗机在高空飞行");
  CHECK(TextInterceptionMgr::InterceptionTextToChars("战斗机在高空飞行", 28, 5, 0) == "战斗机在...");

  const glm::vec2 size = TextInterceptionMgr::GetTextPreferredRectSize(name, whole / 2 + 20, 24, 0, 0.8f);
  CHECK(size == glm::vec2(whole / 2 + 20, MeasureText(name, {0, 24, 0.8f}, whole / 2 + 20).y + 2));
}

TEST_CASE("a chat message shows what fits behind its sender") {
  const std::string words(200, 'w');
  const std::string shown = LocalizeUtils::InterceptionMsg("[World]Bob:", words);
  CHECK(shown.ends_with("w..."));
  CHECK(MeasureText("[World]Bob:" + shown, {0, 28}).x <= 905);
  CHECK(LocalizeUtils::InterceptionMsg("[World]Bob:", "hi") == "hi");
  CHECK(LocalizeUtils::InterceptionMsg(words, "hi").empty());
}
