/*
 * Builds pages from pieces and theme entries in a temporary folder and compares the written
 * result, or the problems reported. Workshop writes the theme and the pieces once, PutInto makes a
 * fresh Pieces over that folder for each text, and the problems of all calls gather in one list.
 * The destructor removes the folder, so the files live as long as the Workshop.
 */
#include "tools/pack/Pieces.h"

#include <doctest/doctest.h>

#include <fstream>

#include "engine/asset/Json.h"

namespace fs = std::filesystem;

namespace {

/// A theme and pieces, and what was reported about the texts that use them.
struct Workshop {
  // The process id keeps test runs at the same time out of each other's folder.
  Workshop() : folder(fs::temp_directory_path() / ("pieces" + std::to_string(getpid()))) {
    Write("theme.json", R"({"Dim": "#9FC3D8", "Head": {"Font": 1, "Size": 40}})");
    // An argument that fills a whole string keeps its type: %size% becomes the list [9, 9]. The
    // Mask stays only when the text is empty.
    Write("pieces/Label.json",
          R"({"args": {"text": "", "style": "@Head", "size": [9, 9]}, "rect": {"at": "top", "size": "%size%"},
        "parts": [{"is": "Text", "Content": "%text%", "Style": "%style%"}, {"if": "!%text%", "is": "Mask"}]})");
    // Children given by the user go to Face/Marks. Both conditions must hold for Icon, so it
    // vanishes without an icon.
    Write("pieces/in/Button.json",
          R"({"args": {"text": "", "icon": ""}, "slot": "Face/Marks", "parts": [{"is": "Button"}],
        "children": [{"name": "Face", "children": [{"if": ["%icon%", "%text%"], "name": "Icon"},
                      {"use": "Label", "name": "%text%!", "with": {"text": "<%text%>", "size": [1, 2]}}, {"name": "Marks"}]}]})");
    // Ring uses itself and Bad asks for things it lacks; neither is reported until a page uses it.
    Write("pieces/Ring.json", R"({"children": [{"use": "Ring"}]})");
    Write("pieces/Bad.json", R"({"slot": "Nowhere", "parts": [{"is": "%what%"}]})");
  }
  ~Workshop() { fs::remove_all(folder); }
  void Write(const char* path, std::string_view text) const {
    fs::create_directories((folder / path).parent_path());
    std::ofstream(folder / path) << text;
  }
  std::string PutInto(std::string_view text) {
    return Pieces(folder, [this](const std::string& problem) { problems.push_back(problem); }).PutInto(text, "Page");
  }
  fs::path folder;
  std::vector<std::string> problems;
};

}  // namespace

TEST_CASE("pages are made of pieces and theme entries") {
  Workshop shop;
  // An object without a name takes the last part of its piece's: in/Button becomes Button.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"name": "60 %", "parts": [{"is": "Text", "Color": "@Dim", "Style": "@Head"}]})",
       R"({"name": "60 %", "parts": [{"is": "Text", "Color": "#9FC3D8", "Style": {"Font": 1, "Size": 40}}]})"},
      // The user's own values win, in the rectangle and in parts of the same class, too.
      {R"({"use": "Label", "active": false, "with": {"text": "100 %"}, "rect": {"pos": [1, 1]},
           "parts": [{"is": "Text", "Wrap": false}, {"is": "Shadow"}], "children": [{"name": "Below"}]})",
       R"({"rect": {"at": "top", "size": [9, 9], "pos": [1, 1]},
           "parts": [{"is": "Text", "Content": "100 %", "Style": {"Font": 1, "Size": 40}, "Wrap": false}, {"is": "Shadow"}],
           "name": "Label", "active": false, "children": [{"name": "Below"}]})"},
      {R"({"children": [{"use": "in/Button", "with": {"text": "Go"}, "children": [{"name": "Dot"}]}]})",
       R"({"children": [{"parts": [{"is": "Button"}], "children": [{"name": "Face", "children": [
           {"rect": {"at": "top", "size": [1, 2]}, 
            "parts": [{"is": "Text", "Content": "<Go>", "Style": {"Font": 1, "Size": 40}}], "name": "Go!"},
           {"name": "Marks", "children": [{"name": "Dot"}]}]}], "name": "Button"}]})"},
  };
  // The expected text is parsed and written again, so its layout doesn't matter.
  for (const auto& [text, expected] : cases) CHECK(shop.PutInto(text) == Json::Write(Json::Parse(expected)));
  CHECK(shop.problems.empty());
}

TEST_CASE("what a page asks for in vain is told with its place") {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"use": "Lable"})", "there is no piece \"Lable\""},
      {R"({"use": "Label", "with": {"txt": "x"}})", "the piece \"Label\" has no argument \"txt\""},
      {R"({"use": "Ring"})", "the piece \"Ring\" uses itself"},
      {R"({"parts": [{"is": "Text", "Style": "@Foot"}]})", "the theme has no \"@Foot\""},
  };
  for (const auto& [child, problem] : cases) {
    Workshop shop;
    std::string named = child;
    // Goes in behind the opening brace, so that the place reads Page/Title.
    named.insert(1, R"("name": "Title", )");
    shop.PutInto(R"({"name": "Page", "children": [)" + named + "]}");
    CHECK(shop.problems == std::vector<std::string>{"Page: Page/Title: " + std::string(problem)});
  }
  Workshop shop;
  shop.PutInto(R"({"use": "Bad"})");
  // The first problem doesn't stop the work, so both are told in one pass.
  CHECK(shop.problems == std::vector<std::string>{"Page: the piece \"Bad\" has no argument \"what\"",
                                                  "Page: the piece \"Bad\" has no object \"Nowhere\" for children"});
}
