#include <doctest/doctest.h>

#include <filesystem>
#include <regex>

#include "engine/asset/StoredFile.h"
#include "engine/type/HeaderOf.h"
#include "ui/pages/AbstractPage.h"

// A name that nothing has any more would open what it has closed.
TEST_CASE("what the list of scripts' rights names is there") {
  const auto folder = std::filesystem::path(__FILE__).parent_path();
  const std::string list = ReadFile(folder / "../../src/app/lua/GivenRights.cpp");
  const auto each = [&](const char* form, auto check) {
    const std::regex names(form);
    const std::sregex_iterator found(list.begin(), list.end(), names), end;
    CHECK(std::distance(found, end) > 20);
    for (auto name = found; name != end; ++name) CHECK_MESSAGE(check(*name), name->str());
  };
  each(R"("([A-Z][\w.<>]*)\.(\w+)=?")", [](const std::smatch& name) {
    const Type* type = FindType(name.str(1));
    return type && (FindField(*type, nullptr, name.str(2)) || FindMethod(*type, nullptr, name.str(2)));
  });
  each(R"re(\{"([^"]+)", (true|false)\})re", [](const std::smatch& header) {
    const auto begins = [&](const Type* type) { return HeaderOf(*type).starts_with(header.str(1)); };
    return std::ranges::any_of(AllTypes(), begins);
  });
}

TEST_CASE("scripts of the game server may mend the pages of battles") {
  for (const Type* page : AllTypes()) {
    if (!page->Is(TypeOf<TarnGUI::AbstractPage>()) || !HeaderOf(*page).starts_with("ui/hud/")) continue;
    CHECK_MESSAGE(std::ranges::all_of(page->Methods, &Method::Slot), page->Name);
  }
}
