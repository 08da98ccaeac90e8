/*
 * Searches the program's .cpp sources as plain text for calls that open a file, and demands that
 * the same statement also names the matching permission call.
 */
#include <doctest/doctest.h>

#include <regex>

#include "engine/asset/StoredFile.h"

namespace fs = std::filesystem;

// Scripts from outside may call nearly everything: one forgotten place would open the player's files to them.
TEST_CASE("whatever opens a file asks first whether the client may") {
  const fs::path source = fs::path(__FILE__).parent_path() / "../../src";
  const std::regex opens(R"((\b(fopen|zip_open|zip_source_file_create)|std::[io]fstream( \w+)?)\([^;]*;)");
  int count = 0;
  for (const auto& file : fs::recursive_directory_iterator(source)) {
    if (file.path().extension() != ".cpp") continue;
    const std::string text = ReadFile(file.path());
    for (std::sregex_iterator found(text.begin(), text.end(), opens), end; found != end; ++found, ++count) {
      const std::string call = found->str();
      // Output streams write, and so does fopen unless its mode begins with r; the rest count as
      // reading.
      const bool writes = call.starts_with("std::o") || (call.starts_with("fopen") && call.find("\"r") == call.npos);
      CHECK_MESSAGE(call.find(writes ? "Changeable(" : "Reachable(") != call.npos, file.path().filename().string(),
                    ": ", call);
    }
  }
  // A pattern that finds nothing would otherwise pass without one check.
  CHECK(count > 5);
}
