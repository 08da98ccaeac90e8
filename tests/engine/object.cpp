#include "tests/engine/object.h"

#include <doctest/doctest.h>

#include "engine/object/Frame.h"

std::vector<std::string> Diary::Entries;
void Diary::Awake() { Entries.push_back(Name + " awake"); }
void Diary::OnEnable() { Entries.push_back(Name + " enabled"); }
void Diary::Start() { Entries.push_back(Name + " started"); }
void Diary::Update() { Entries.push_back(Name + " updated"); }
void Diary::OnDisable() { Entries.push_back(Name + " disabled"); }
void Diary::OnDestroy() { Entries.push_back(Name + " destroyed"); }

static std::vector<std::string> Take() { return std::exchange(Diary::Entries, {}); }

TEST_CASE("a component lives with its object") {
  const auto model = New<SceneObject>("model");
  model->Add<Diary>().Name = "a";
  const auto below = New<SceneObject>("below");
  below->SetParent(model, false);
  auto& second = below->Add<Diary>();
  second.Name = "b";
  second.Friend = model;
  CHECK(Take().empty());

  const auto copy = Instantiate(model);
  CHECK(Take() == std::vector<std::string>{"a awake", "a enabled", "b awake", "b enabled"});
  CHECK(copy->GetInChildren<Diary>()->Name == "a");
  CHECK(copy->Find("below")->Get<Diary>()->Friend == copy);
  Frame::Step();
  CHECK(Take() == std::vector<std::string>{"a started", "b started", "a updated", "b updated"});
  copy->Find("below")->SetActive(false);
  CHECK(Take() == std::vector<std::string>{"b disabled"});
  Destroy(copy);
  Frame::Step();
  CHECK(Take() == std::vector<std::string>{"a updated", "a disabled", "a destroyed", "b destroyed"});
  CHECK(!copy);
  CHECK(copy->Name == "model");
}
