/*
 * Checks a store of typed values that is split into a scope for the scene and one for the game.
 * Get reads a value, Pop reads and removes it, and both fall back to the given default.
 */
#include <doctest/doctest.h>

#include "core/SGData.h"
#include "tests/core/Fixtures.h"

using Tarn::DataScope;
using Tarn::SGData;

namespace {

TEST_CASE("shared values keep their exact type") {
  for (const DataScope scope : {DataScope::Scene, DataScope::Game}) {
    SGData::Put("count", 3, scope);
    CHECK(SGData::GetInt("count", 1, scope) == 3);
    // Nothing is converted: the int 3 asked for as a float gives the default 1.5. Popping with the
    // wrong type also gives the default, yet still removes the value.
    CHECK(SGData::GetFloat("count", 1.5f, scope) == 1.5f);
    CHECK(!SGData::PopBool("count", false, scope));
    CHECK(!SGData::HasKey("count", scope));

    SGData::Put("name", "Han", scope);
    CHECK(SGData::HasKey("name", scope));
    CHECK(SGData::PopString("name", "", scope) == "Han");
    CHECK(SGData::GetString("name", "nobody", scope) == "nobody");

    SGData::Put("", 2.5f, scope);
    CHECK(!SGData::HasKey("", scope));
    CHECK(SGData::GetFloat("", 0, scope) == 2.5f);
    SGData::Put("", nullptr, scope);
    CHECK(SGData::Get("", scope).IsNone());
  }
}

TEST_CASE("values of a scene go with it") {
  SGData::Put("first", true, DataScope::Scene);
  // The same key lives in both scopes independently.
  SGData::Put("first", 1, DataScope::Game);
  OpenEmptyScene();
  CHECK(!SGData::HasKey("first", DataScope::Scene));
  CHECK(SGData::PopInt("first", 0, DataScope::Game) == 1);
}

}  // namespace
