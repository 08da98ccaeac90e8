#include <doctest/doctest.h>

#include <filesystem>

#include "engine/asset/StoredFile.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"

// The list is for developers who find a method without a caller, and wonder whether they may delete it.
TEST_CASE("what only scripts of servers call is there") {
  const std::string list = ReadFile(std::filesystem::path(__FILE__).replace_extension("txt"));
  int count = 0;
  for (const auto line : Split(Trim(list), '\n')) {
    const auto names = Split(line, ' ');
    const Type& type = NeedType(names[0]);
    for (const auto name : std::span(names).subspan(1)) {
      const auto isIt = [&](const Method& method) { return method.Name == name && method.Public; };
      CHECK_MESSAGE(std::ranges::any_of(type.Methods, isIt), names[0], ".", name);
      count++;
    }
  }
  CHECK(count > 100);
}
