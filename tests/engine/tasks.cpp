#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/object/Scene.h"

namespace {

using Lines = std::vector<std::string>;
Lines notes;
Lines Take() { return std::exchange(notes, {}); }

/// Notes when it ends.
struct Local {
  std::string name;
  ~Local() { notes.push_back(name + " freed"); }
};

Component& MakeRunner() { return SceneObject::Create("runner")->Add<Component>(); }

Routine Note(std::string name, Pause pause) {
  notes.push_back(name + " 0");
  for (int i = 1; i < 3; i++) {
    co_await pause;
    notes.push_back(name + " " + std::to_string(i));
  }
}

}  // namespace

TEST_CASE("a task runs at once up to its first wait, and ends with its component") {
  auto& runner = MakeRunner();
  const auto task = runner.Run(Note("a", NextFrame));
  CHECK(Take() == Lines{"a 0"});
  Frame::Step();
  CHECK(Take() == Lines{"a 1"});
  CHECK(!task->Done);
  Frame::Step();
  CHECK(task->Done);
  Destroy(&runner.Owner());
  Frame::Step();
}
