/*
 * Reads texts given by key and language, checks the translations against the English text and
 * sorts them into one dictionary for each language. `_files` remembers across calls of Add where a
 * key first stood. A fault in a text goes to the reporter with file and key, and reading goes on.
 */
#include "tools/pack/Texts.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

// The code in the sources, then the name of the language's dictionary. A text needs every one of
// these.
static constexpr std::pair<const char*, const char*> kLanguages[] = {{"en", "English"},
                                                                     {"de", "German"},
                                                                     {"fr", "French"},
                                                                     {"es", "Spanish"},
                                                                     {"it", "Italian"},
                                                                     {"pt", "Portuguese"},
                                                                     {"ru", "Russian"},
                                                                     {"ja", "Japanese"},
                                                                     {"ko", "Korean"},
                                                                     {"zh", "ChineseSimplified"},
                                                                     {"zh-TW", "ChineseTraditional"}};

/// The places for values and the tags in a text: "{0:N0}", "<color=#FFFFFF>".
static std::set<std::string> Markup(const std::string& text) {
  // From "<b>{0}</b>" come "<b>", "{0}" and "</b>". As a set they have no order or number, so a
  // translation may move or repeat them.
  std::set<std::string> signs;
  for (size_t at = 0; (at = text.find_first_of("{<", at)) != text.npos; at++) {
    const size_t end = text.find(text[at] == '{' ? '}' : '>', at);
    // A sign that is never closed counts as plain text.
    if (end != text.npos) signs.insert(text.substr(at, end + 1 - at));
  }
  return signs;
}

/// Why a text can't take values, as when a number has an unknown form; empty when it can.
static std::string WhyNot(const std::string& text) {
  constexpr size_t kMostValues = 20;
  try {
    // A trial with twenty ones as values; only whether it throws matters.
    Format(text, List(kMostValues, 1));
    return "";
  } catch (const FormatError& error) {
    return error.what();
  }
}

/// Whether a line could end before a sign: French has a blank there, which must be a no-break one.
static bool PartsSign(const std::string& french) {
  const auto stands = [&](const char* blankAndSign) { return french.find(blankAndSign) != french.npos; };
  // These have ordinary blanks; a no-break blank is another character and doesn't match.
  return std::ranges::any_of(std::array{" ;", " :", " !", " ?", " %", " »"}, stands);
}

void Texts::Add(std::string_view json, const std::string& file) {
  const Value content = Json::ParseFile(json, file);
  for (const auto& [key, texts] : content.Entries()) {
    const auto refuse = [&](const std::string& cause) { _report(file + ": \"" + key.Text + "\" " + cause); };
    const auto [known, isNew] = _files.try_emplace(key.Text, file);
    if (!isNew) refuse("stands in " + known->second + ", too");
    // Counting is enough: an unknown language in place of a known one shows below as a missing
    // one.
    if (texts.Size() > std::size(kLanguages)) refuse("has a language that the game doesn't know");
    const auto markup = Markup(texts["en"].Text());
    // Only English is tried, since the others must have the same places.
    if (const std::string cause = WhyNot(texts["en"].Text()); !cause.empty()) refuse("can't be filled: " + cause);
    if (PartsSign(texts["fr"].Text())) refuse("needs a no-break blank before a sign in \"fr\"");
    for (const auto& [code, language] : kLanguages) {
      const std::string text = texts[code].Text();
      if (text.empty()) {
        refuse(std::string("lacks the language \"") + code + "\"");
      } else if (Markup(text) != markup) {
        refuse(std::string("has other places or tags in \"") + code + "\" than in \"en\"");
      }
      _languages[language].Set(key, text);
    }
  }
}
