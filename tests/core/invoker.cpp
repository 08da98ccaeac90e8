#include "core/Invoker.h"

#include <doctest/doctest.h>

#include "core/RealTimeInvoker.h"
#include "core/Yielders.h"
#include "engine/object/Clock.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

using Lines = std::vector<std::string>;
using Tarn::Invoker;

namespace {

struct Stage {
  Ref<Invoker> invoker = Invoker::Inst();
  Lines ran;
  Heard logged;

  Stage() { Frame::Step(); }
  ~Stage() {
    DestroyNow(Ref(&invoker->Owner()));
    Clock::Scale = 1;
  }
  auto Note(std::string text) {
    return [=, this] { ran.push_back(text); };
  }
  Lines After(double seconds) {
    Frame::Step(seconds);
    return std::exchange(ran, {});
  }
};

TEST_CASE_FIXTURE(Stage, "callbacks run once, as soon as their time has passed or their condition holds") {
  bool landed = false;
  CHECK(invoker->InvokeDelay(Note("none"), 0) == 2);
  CHECK(invoker->InvokeDelay(Note("half"), 0.5f) == 3);
  invoker->InvokeDelay(Note("negative"), -1);
  invoker->InvokeDelayRealTime(Note("real"), 1);
  invoker->InvokeEventWhile(Note("landed"), [&] { return landed; });
  invoker->Update();
  CHECK(std::exchange(ran, {}) == Lines{"negative"});  // game time stands still within a frame
  CHECK(After(0.25) == Lines{"none"});
  CHECK(After(0.25) == Lines{});  // exactly half a second is not more than that
  Clock::Scale = 0.00001f;
  CHECK(After(0.25) == Lines{"half"});
  invoker->InvokeDelay(Note("paused"), 0.5f);
  CHECK(After(1) == Lines{"real"});
  Clock::Scale = 1;
  landed = true;
  CHECK(After(1) == Lines{"landed", "paused"});
}

TEST_CASE_FIXTURE(Stage, "waiting callbacks are cancelled or run at once, alone or as a group") {
  const int first = invoker->InvokeDelay(Note("first"), 1, 7);
  const int second = invoker->InvokeDelay(Note("second"), 1, 7);
  invoker->InvokeDelay(Note("third"), 1, 7);
  invoker->InvokeDelay(Note("no group"), 1);

  CHECK(invoker->CancelInvokeEvent(first));
  CHECK(!invoker->CancelInvokeEvent(first));
  CHECK(!invoker->ImmediatelyInvokeEvent(first));
  CHECK(invoker->ImmediatelyInvokeEvent(second));
  CHECK(invoker->ImmediatelyInvokeEventByGroupId(7));
  CHECK(!invoker->ImmediatelyInvokeEventByGroupId(7));
  CHECK(ran == Lines{"second", "third"});
  CHECK(invoker->CancelInvokeEventByGroupId(0));
  CHECK(!invoker->CancelInvokeEventByGroupId(0));
  ran.clear();
  CHECK(After(2).empty());

  const int failing = invoker->InvokeDelay([] { throw Error("no plane"); }, 1);
  CHECK_THROWS_WITH(invoker->ImmediatelyInvokeEvent(failing), "no plane");
  CHECK(invoker->CancelInvokeEvent(failing));
}

TEST_CASE_FIXTURE(Stage, "a failing callback is logged and dropped; one added meanwhile has its turn at once") {
  invoker->InvokeDelay(
      [this] {
        invoker->InvokeDelay(Note("added"), -1);
        throw Error("no plane");
      },
      0);
  invoker->InvokeEventWhile(Note("never"), []() -> bool { throw Error("no answer"); });
  invoker->InvokeDelay(Note("after"), 0);
  CHECK(After(0.1) == Lines{"after", "added"});
  CHECK(After(0.1).empty());
  CHECK(logged.Take().size() == 2);
}

TEST_CASE_FIXTURE(Stage, "the invoker lasts, the actions in real time go with their scene") {
  RealTimeInvoker::InvokeDelay([] { throw Error("no plane"); }, -1);
  RealTimeInvoker::InvokeDelay(Note("now"), 0);
  RealTimeInvoker::InvokeDelay(Note("later"), 0.5f);
  Clock::Scale = 0.00001f;
  CHECK(After(0.25) == Lines{"now"});
  CHECK(After(0.25) == Lines{"later"});
  CHECK(logged.Take().size() == 1);

  invoker->InvokeDelayRealTime(Note("kept"), 0.1f);
  RealTimeInvoker::InvokeDelay(Note("lost"), 0.1f);
  OpenEmptyScene();
  CHECK(After(0.2) == Lines{"kept"});
  RealTimeInvoker::InvokeDelay(Note("again"), 0);
  CHECK(After(0.1) == Lines{"again"});
}

}  // namespace
