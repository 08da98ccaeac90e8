/*
 * Collects the texts of the language files into one dictionary, then searches the sources and the
 * page templates with regular expressions for the keys they name and reports those without a text.
 */
#include <doctest/doctest.h>

#include <regex>

#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"

namespace fs = std::filesystem;

// Keys that code puts together from parts are not found here.
TEST_CASE("what code and pages show has a text") {
  const fs::path root = fs::path(__FILE__).parent_path() / "../..";
  Dictionary texts;
  for (const auto& file : fs::directory_iterator(root / "content/languages")) {
    const Value feature = Json::ParseFile(ReadFile(file.path()), file.path().string());
    for (const auto& [key, text] : feature.Entries()) texts.Set(key, text);
  }

  // Call finds a whole call or string and Key the keys inside it, so one ConfirmPage::Show can
  // name several.
  struct Place {
    const char* Folder;
    std::regex Call, Key;
  };
  const std::regex word("\"([\\w:-]+)\"");
  for (const Place& place : {
           Place{"src", std::regex("\\b(GetValue|Look|TipsMar::Create)\\(\\s*\"[^\"]*\"[,)]"), word},
           Place{"src", std::regex("\\bConfirmPage::Show\\([^(){};+]*"), word},
           Place{"content/ui", std::regex("\"[^\"]*\\$[^\"]*\""), std::regex("\\$([^$]+)\\$")},
       }) {
    int count = 0;
    for (const auto& file : fs::recursive_directory_iterator(root / place.Folder)) {
      const fs::path ending = file.path().extension();
      if (!file.is_regular_file() || ending == ".png" || ending == ".jpg") continue;
      const std::string content = ReadFile(file.path());
      for (std::sregex_iterator call(content.begin(), content.end(), place.Call), end; call != end; ++call) {
        const std::string said = call->str();
        for (std::sregex_iterator key(said.begin(), said.end(), place.Key); key != end; ++key, count++) {
          CHECK_MESSAGE(texts.Has((*key)[1].str()), file.path().filename().string(), ": ", (*key)[1].str());
        }
      }
    }
    // A pattern that no longer matches how keys are written would find nothing and pass, so each
    // place has to yield more than ten.
    CHECK(count > 10);
  }
}
