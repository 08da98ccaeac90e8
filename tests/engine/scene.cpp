#include "engine/object/Scene.h"

#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/type/Error.h"
#include "tests/engine/object.h"

/// Every scene has two roots that are named after it: "Hangar1" and "Hangar2".
static void UseTestScenes() {
  Scenes::Source = [](std::string_view name) -> Scenes::Builder {
    if (name == "Unknown") return nullptr;
    if (name == "Cut") throw FormatError("The file ends early.");
    return [name = std::string(name)] {
      if (name == "Broken") throw FormatError("It names a class that is not there.");
      return std::vector{Model(name + "1"), Model(name + "2")};
    };
  };
}

static std::string Names() {
  std::string names;
  for (const auto& scene : Scenes::All()) names += scene->Name + " ";
  return names;
}

TEST_CASE("one scene replaces another") {
  TestWorld world;
  UseTestScenes();
  Scenes::Load("Login");
  CHECK(Scenes::Find("Login").Valid);
  CHECK_FALSE(Scenes::Find("Login").Loaded);
  Frame::Step();
  CHECK(Diary::Read() ==
        "Login1 awake, Login1 enabled, Login2 awake, Login2 enabled, "
        "Login1 sees Login loaded, Login2 sees Login loaded, Login1 started, Login2 started");
  CHECK(Scenes::Find("Login").Loaded);
  KeepAcrossScenes(FindObject("Login2"));

  Scenes::Load("Hangar");
  Diary::Plans["Login1 destroyed"] = [](Diary&) {
    CHECK_FALSE(Scenes::Find("Login").Valid);
    Instantiate(Model("late"));  // goes with the old scene
  };
  Frame::Step();
  CHECK(Diary::Read() ==
        "Login1 disabled, Login1 destroyed, Login2 sees Login unloaded, "
        "Hangar1 awake, Hangar1 enabled, Hangar2 awake, Hangar2 enabled, "
        "Login2 sees Hangar loaded, Hangar1 sees Hangar loaded, Hangar2 sees Hangar loaded, "
        "Hangar1 started, Hangar2 started");
  CHECK(SceneObject::Create("new")->OwnScene()->Name == "Hangar");
  CHECK(Names() == "Kept Hangar ");
}

TEST_CASE("scenes lie side by side") {
  TestWorld world;
  UseTestScenes();
  Scenes::Load("Login");
  Scenes::Load("Hangar", SceneMode::Additive);
  Ref<Operation> gone;
  Diary::Plans["Hangar1 started"] = [&](Diary&) {
    gone = Scenes::UnloadAsync("Hangar");
    Scenes::UnloadAsync("Hangar");
    Scenes::LoadAsync("Hangar", SceneMode::Additive);
    Scenes::LoadAsync("Battle", SceneMode::Additive);
    Scenes::UnloadAsync("Battle");
  };
  Frame::Step();
  CHECK(Names() == "Kept Login Hangar ");
  CHECK(FindFirst<Diary>()->Name == "Login1");
  CHECK_FALSE(gone->Done);

  // It happens in the order of asking, and the scene that goes is the one that was there.
  const auto old = FindObject("Hangar1");
  Frame::Step();
  CHECK(gone->Done);
  CHECK(!old);
  CHECK(Names() == "Kept Login Hangar ");

  CHECK(Scenes::Active()->Name == "Login");
  Diary::Plans["Login1 destroyed"] = [](Diary&) { CHECK(Scenes::Find("Hangar").Valid); };
  Scenes::UnloadAsync("Login");
  Frame::Step();
  CHECK(Scenes::Active()->Name == "Hangar");
  CHECK(Scenes::UnloadAsync("Login")->Done);
}

TEST_CASE("a scene that can't be had changes nothing") {
  TestWorld world;
  UseTestScenes();
  Scenes::Load("Login");
  Frame::Step();
  for (const char* name : {"Unknown", "Cut"}) {
    CHECK(Scenes::LoadAsync(name)->Done);
    CHECK_FALSE(Scenes::Find(name).Valid);
  }
  Frame::Step();
  CHECK(FindObject("Login1"));

  Scenes::Load("Broken", SceneMode::Additive);
  Frame::Step();
  CHECK(Scenes::Find("Broken").Loaded);
  CHECK(FindObject("Login1"));
}

TEST_CASE("whoever is looked for has woken") {
  TestWorld world;
  UseTestScenes();
  Diary::Plans["Login1 awake"] = [](Diary&) {
    CHECK(FindAll<Diary>().size() == 2);
    DestroyNow(FindObject("Login1"));
    CHECK(FindFirst<Diary>()->Name == "Login2");
    Diary::Read();
  };
  Scenes::Load("Login");
  Frame::Step();
  CHECK(Diary::Read() == "Login2 sees Login loaded, Login2 started");
}

TEST_CASE("a change of scenes frees rings of destroyed objects") {
  TestWorld world;
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  auto& a = SceneObject::Create("a")->Add<Diary>();
  auto& b = SceneObject::Create("b")->Add<Diary>();
  const Ref<Diary> witness = &SceneObject::Create("c")->Add<Diary>();
  a.Other = &b;
  b.Other = &a;
  witness->Other = &b;
  witness->Name = "c";
  for (auto* diary : {&a, &b, witness.Get()}) DestroyNow(Ref(&diary->Owner()));
  Frame::Step();
  CHECK(Diary::Alive == 3);
  Scenes::Load("Empty");
  Frame::Step();
  CHECK(Diary::Alive == 1);
  CHECK(witness->Name == "c");
}

TEST_CASE("no destroyed object keeps itself, whatever it holds") {
  using Tie = void (*)(const Ref<Diary>&);
  const Tie ties[] = {
      [](const Ref<Diary>& a) { a->Other = a; },
      [](const Ref<Diary>& a) { a->Callback = [a] {}; },
      [](const Ref<Diary>& a) { a->Event += [a](int) {}; },
      [](const Ref<Diary>& a) {
        a->Any = Dictionary{{"opener", a}};
      },
  };
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  for (const Tie tie : ties) {
    TestWorld world;
    tie(&SceneObject::Create("a")->Add<Diary>());
    Scenes::Load("Empty");
    Frame::Step();
    CHECK(Diary::Alive == 0);
  }
}

TEST_CASE("the program ends after the frame") {
  TestWorld world;
  const auto first = Instantiate(Model("a")), second = Instantiate(Model("b"));
  KeepAcrossScenes(first);
  second->SetActive(false);
  Frame::Quit(3);
  Frame::Quit(0);
  CHECK(Frame::Quitting());
  Diary::Read();
  CHECK(Frame::Shutdown() == 3);
  CHECK(Diary::Read() == "a quits, b quits, b destroyed, a disabled, a destroyed");
}
