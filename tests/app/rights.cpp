#include <doctest/doctest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "engine/asset/StoredFile.h"
#include "engine/type/HeaderOf.h"
#include "ui/pages/AbstractPage.h"

// When a closed class gets another name, the old one in the list would no longer close it.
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

// Scripts may name the classes of this namespace, and replace their methods.
TEST_CASE("pages, and what they show, stand in TarnGUI") {
  const std::regex others("(tests|dev|ui/binding)/.*");
  // Scripts must not change pages that ask the player himself to decide.
  const std::set<std::string_view> questions{"AccountQuestionPage", "PopPage_BattleInvitePage",
                                             "PopPage_ReplaceAccountConfirmPage"};
  for (const Type* type : AllTypes()) {
    if (!type->Is(TypeOf<UIBinding::IContext>()) || std::regex_match(std::string(HeaderOf(*type)), others)) continue;
    CHECK_MESSAGE(type->Name.starts_with("TarnGUI.") != questions.contains(type->Name), type->Name);
  }
}
