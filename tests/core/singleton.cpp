/*
 * Checks how managers of a scene are found, made, replaced by script and withheld at the program's
 * end, and how a plain singleton is made. TestManager records its Construct and Release calls in a
 * static list, which outlives its objects and is shared by the tests, so each reading also empties
 * it. The order of steps matters throughout, because an instance left by one test is visible to
 * the next.
 */
#include "tests/core/singleton.h"

#include <doctest/doctest.h>

#include "engine/object/Hooks.h"
#include "engine/script/LuaState.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

using Lines = std::vector<std::string>;
using namespace Tarn;

Lines TestManager::Notes;
void TestManager::Construct() { Notes.push_back("construct " + Owner().Name); }
void TestManager::Release() { Notes.push_back("release " + Owner().Name); }
void TestMadeManager::Construct() { Constructed++; }

namespace {

Ref<SceneObject> MakeManager(const char* name) {
  const auto object = SceneObject::Create(name);
  object->Add<TestManager>();
  return object;
}

const Lines kNotFound = {
    "No instance of Tarn.TestManager, if you want auto create please use InstAC (AutoCreate) or inherit "
    "MonoSingletonAC"};

TEST_CASE("a manager of the scene is found, never made, and follows its copies") {
  Heard logged;
  CHECK(!TestManager::Exist());
  CHECK(TestManager::Inst() == nullptr);
  CHECK(logged.Take() == kNotFound);

  const auto first = MakeManager("first"), second = MakeManager("second");
  CHECK(TestManager::Exist());
  CHECK(TestManager::Inst() == first->Get<TestManager>());
  // Both notes name the first object; the second manager never gets a Construct of its own. The
  // exchange empties the list in the same step.
  CHECK(std::exchange(TestManager::Notes, {}) == Lines{"construct first", "construct first"});

  DestroyNow(second);
  // Destroying the copy makes the type forget its instance, although the first manager still
  // lives. Only the next Inst call finds it again.
  CHECK(!TestManager::Exist());
  CHECK(TestManager::Inst() == first->Get<TestManager>());  // found again, and not constructed again
  DestroyNow(first);
  // Two objects were destroyed, but both releases speak for the first.
  CHECK(std::exchange(TestManager::Notes, {}) == Lines{"release first", "release first"});
  CHECK(!TestManager::Exist());
  CHECK(logged.Take().empty());
}

TEST_CASE("a manager is made on demand") {
  Heard logged;
  const auto made = TestMadeManager::Inst();
  CHECK(made->Constructed == 1);
  CHECK(made->Owner().Name == "A Temp Instance of Tarn.TestMadeManager");
  CHECK(TestMadeManager::Inst() == made);
  // Inst was called twice, but only the call that made the object logs.
  CHECK(logged.Take() == Lines{"No instance of Tarn.TestMadeManager, a temporary one is created."});

  // Inst finds nothing for this type, whereas InstAC makes an object even though the class is not
  // of the self-creating kind.
  const auto asked = TestManager::InstAC();
  CHECK(asked->Owner().Name == "A Temp Instance of Tarn.TestManager");
  CHECK(TestManager::Inst() == asked);
  DestroyNow(Ref(&asked->Owner()));
}

TEST_CASE("scripts replace what a manager does at its end, also where it does nothing") {
  const auto state = LuaState::Create();
  // The class defines no Release of its own, and the override still takes hold. It has to be in
  // place before the object is destroyed; it then leaves Constructed, which is 1, in a script
  // global.
  state->Run("override(Tarn.TestMadeManager, 'Release', function(self) released = self.Constructed end)");
  DestroyNow(Ref(&TestMadeManager::Inst()->Owner()));
  CHECK(state->Run("return released")[0].Text() == "1");
}

TEST_CASE("plain objects are made once") {
  // Asking Exist does not make the object. Once made, it keeps its state between calls, as Sold
  // shows.
  CHECK(!TestShop::Exist());
  TestShop::Inst()->Sold = 3;
  CHECK(TestShop::Exist());
  CHECK(TestShop::Inst()->Sold == 3);
}

TEST_CASE("nobody gets a manager while the program ends") {
  const auto manager = TestMadeManager::Inst();
  Heard logged;
  // After the quit message the type denies its instance, although the object itself is still
  // alive.
  Hooks::Tell("OnQuit", &Component::OnQuit);
  CHECK(manager != nullptr);
  CHECK(!TestMadeManager::Exist());
  CHECK(TestMadeManager::Inst() == nullptr);
  CHECK(logged.Take() == Lines{"Application Quit "});
  // None of these was there to be told.
  CHECK(TestManager::InstAC() != nullptr);
}

}  // namespace
