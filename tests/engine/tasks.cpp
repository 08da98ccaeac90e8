#include "tests/engine/tasks.h"

#include <doctest/doctest.h>

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Promise.h"
#include "engine/type/Type.h"
#include "tests/Heard.h"

using Lines = std::vector<std::string>;
using Tarn::TestLevel;

std::vector<std::string> TestLevel::Notes;
static void Note(std::string text) { TestLevel::Notes.push_back(std::move(text)); }
static Lines Take() { return std::exchange(TestLevel::Notes, {}); }

void TestLevel::Update() {
  if (OnUpdate) OnUpdate();
}
Routine TestLevel::Boot(std::string name) {
  Note(name + " boots");
  co_await NextFrame;
  Note(name + " is ready");
}
void TestLevel::NextWave() { Note("wave"); }
void TestLevel::DetectRadar() { Note("radar"); }
void TestLevel::Fail() { throw Error("no plane"); }

namespace {

/// An object with a level, which goes at the end of the test; and what was logged meanwhile.
struct Stage {
  Ref<SceneObject> object = SceneObject::Create("stage");
  TestLevel& level = object->Add<TestLevel>();
  Heard heard;

  ~Stage() {
    DestroyNow(object);
    Take();
  }
};

struct Local {
  std::string name;
  ~Local() { Note(name + " freed"); }
};

Routine Rest(std::string name, Pause pause) {
  const Local local{name};
  co_await pause;
  Note(name + " goes on");
}
Routine Outer(std::string name, Pause pause) {
  const Local local{"outer"};
  co_await Rest(name, pause);
  Note("outer goes on");
}
Routine Fail(Pause pause) {
  co_await pause;
  throw Error("no server");
}
Routine Join(std::string name, TaskHandle task) {
  try {
    co_await task;
    Note(name + " joined");
  } catch (const Error& error) {
    Note(name + " caught " + error.what());
  }
}

}  // namespace

TEST_CASE("pauses are exact to the frame") {
  struct Case {
    Pause pause;
    int frames;  // after the one in whose update it begins
  };
  const Case cases[] = {
      {EndOfFrame, 0},      {NextFrame, 1},     {FixedStep, 1},      {Seconds(0), 1},        {Seconds(-5), 1},
      {Seconds(0.001f), 1}, {Seconds(0.1f), 5}, {Seconds(0.11f), 6}, {RealSeconds(0.1f), 5}, {RealSeconds(0), 1},
  };
  for (const Case& test : cases) {
    CAPTURE(static_cast<int>(test.pause.Until));
    CAPTURE(test.pause.Seconds);
    Stage stage;
    TaskHandle task;
    stage.level.OnUpdate = [&] {
      if (!task) task = stage.level.Run(Rest("a", test.pause));
    };
    int frames = -1;
    do {
      Frame::Step(0.02);
      frames++;
    } while (!task->Done && frames < 10);
    CHECK(frames == test.frames);
  }
}

TEST_CASE("pauses follow their own clock") {
  Stage stage;
  stage.level.Run([]() -> Routine {
    for (int i = 0; i < 3; i++) {
      co_await FixedStep;
      Note("fixed step of " + Value(Clock::Frame()).Text());
    }
  }());
  Frame::Step(0.06);
  CHECK(Take() == Lines(3, "fixed step of 0.02"));

  stage.level.Run(Rest("game", Seconds(0.02f)));
  stage.level.Run(Rest("real", RealSeconds(0.02f)));
  Clock::Scale = 0.00001f;
  Frame::Step(0.02);
  CHECK(Take() == Lines{"real goes on", "real freed"});
  Clock::Scale = 1;
  Frame::Step(0.02);
  CHECK(Take() == Lines{"game goes on", "game freed"});

  // A pause that is not a number takes no time, and keeps no other task waiting.
  for (const float seconds : {0.02f, NAN, NAN, 0.03f, NAN, 0.01f}) {
    stage.level.Run(Rest(Value(seconds).Text(), Seconds(seconds)));
  }
  for (int i = 0; i < 3; i++) Frame::Step(0.02);
  CHECK(Take().size() == 12);
}

TEST_CASE("tasks run in the order in which they were started, whatever they waited for") {
  Stage stage;
  bool open = false;
  stage.level.Run(Rest("seconds", Seconds(0.04f)));
  stage.level.Run([](bool& open) -> Routine {
    co_await Until([&] { return open; });
    Note("until goes on");
  }(open));
  stage.level.Run(Rest("real", RealSeconds(0.04f)));
  Frame::Step(0.02);
  stage.level.Run(Rest("frame", NextFrame));
  open = true;
  Frame::Step(0.02);
  CHECK(Take() == Lines{"seconds goes on", "seconds freed", "until goes on", "real goes on", "real freed",
                        "frame goes on", "frame freed"});
}

TEST_CASE("a task ends with its component, its object's activity, or when it is told to") {
  using End = void (*)(Stage&, const TaskHandle&);
  const End ends[] = {
      [](Stage& stage, const TaskHandle& task) { stage.level.Stop(task); },
      [](Stage& stage, const TaskHandle&) { stage.level.StopAllTasks(); },
      [](Stage& stage, const TaskHandle&) { stage.object->SetActive(false); },
      [](Stage& stage, const TaskHandle&) { DestroyNow(Ref(&stage.level)); },
  };
  for (const End end : ends) {
    Stage stage, other;
    const auto task = stage.level.Run(Outer("inner", Seconds(0.01f)));
    other.level.Run(Join("other", task));
    end(stage, task);
    CHECK(task->Done);
    CHECK(Take() == Lines{"inner freed", "outer freed"});
    Frame::Step();
    CHECK(Take() == Lines{"other joined"});
  }

  Task::Run(Rest("unowned", NextFrame));
  Task::StopUnowned();
  CHECK(Take() == Lines{"unowned freed"});

  Stage stage;
  const auto kept = stage.level.Run(Rest("kept", NextFrame));
  stage.level.SetEnabled(false);
  CHECK(!kept->Done);
  stage.object->SetActive(false);
  Take();
  CHECK(stage.level.Run(Rest("late", NextFrame))->Done);
  CHECK(Take().empty());
  CHECK(stage.heard.Texts == Lines{"A task can't run on \"stage\" (Tarn.TestLevel): the object is not active."});
}

TEST_CASE("a task may end or replace itself: it runs on to its next wait") {
  using End = void (*)(Stage&);
  const End ends[] = {
      [](Stage& stage) { stage.level.StopAllTasks(); },
      [](Stage& stage) { DestroyNow(stage.object); },
      [](Stage& stage) {
        stage.level.StopAllTasks();
        stage.level.Run(Rest("new", Seconds(9)));
      },
  };
  for (const End end : ends) {
    Stage stage;
    const auto task = stage.level.Run([](Stage& stage, End end) -> Routine {
      const Local local{"old"};
      co_await NextFrame;
      end(stage);
      Note("still here");
      co_await NextFrame;
      Note("never");
    }(stage, end));
    Frame::Step();
    CHECK(task->Done);
    CHECK(Take() == Lines{"still here", "old freed"});
    Frame::Step();
    CHECK(Take().empty());
  }
}

TEST_CASE("errors arrive at the await, or else in the log") {
  Stage stage;
  stage.level.Run([]() -> Routine {
    const Pause pauses[] = {NextFrame, EndOfFrame};
    for (const Pause pause : pauses) {
      try {
        co_await Fail(pause);
      } catch (const Error& error) {
        Note(error.what());
      }
    }
    co_await Until([]() -> bool { throw Error("no answer"); });
  }());
  const auto failing = stage.level.Run(Fail(NextFrame));
  stage.level.Run(Join("first", failing));
  Frame::Step();
  stage.level.Run(Join("second", failing));
  CHECK(Take() == Lines{"no server", "first caught no server", "no server", "second caught no server"});
  CHECK(stage.heard.Texts == Lines{"Tarn.TestLevel: a task failed: no answer"});
}

TEST_CASE("a wait may come as a value, and a task from a script") {
  Stage stage;
  const auto operation = New<Operation>();
  const auto task = stage.level.Run(Rest("task", Seconds(0.03f)));
  const std::vector<std::pair<Value, int>> waits = {
      {Value(), 1}, {ToValue(Seconds(0.06f)), 3}, {task, 2}, {operation, 4}, {ToValue(stage.level.Boot("level")), 1},
  };
  for (const auto& [wait, frames] : waits) {
    stage.level.Run([](Value wait, int frames) -> Routine {
      const int before = Clock::FrameCount();
      co_await wait;
      CHECK(Clock::FrameCount() - before == frames);
      Note("waited");
    }(wait, frames));
  }
  for (int i = 0; i < 4; i++) {
    if (i == 3) operation->Done = true;
    Frame::Step(0.02);
  }
  CHECK(std::ranges::count(Take(), "waited") == 5);
  stage.level.Run([]() -> Routine { co_await Value(7); }());
  CHECK(stage.heard.Texts.size() == 1);

  // A script's task in the place of a method's.
  const auto boot = FindMethod(TypeOf<TestLevel>(), &stage.level, "Boot");
  Replace(*boot.Member, [](void*, std::span<Value> arguments, Value& result) {
    result = ToValue(Rest("script's " + arguments[0].Text(), NextFrame));
    return true;
  });
  stage.level.Run(stage.level.Boot("level"));
  Replace(*boot.Member, {});
  Frame::Step();
  CHECK(Take() == Lines{"script's level goes on", "script's level freed"});
}

TEST_CASE("routines that never wait may call each other for ever") {
  Stage stage;
  const auto task = stage.level.Run([]() -> Routine {
    int calls = 0;
    while (calls < 1'000'000) co_await [](int& calls) -> Routine { co_return void(calls++); }(calls);
  }());
  CHECK(task->Done);
}

TEST_CASE("methods are called later, in game time, and scripts know them by name") {
  Stage stage;
  const auto step = [&](int frames) {
    std::string notes;
    for (int i = 0; i < frames; i++) {
      Frame::Step(0.02);
      for (const auto& note : Take()) notes += note + " ";
      notes += "| ";
    }
    return notes;
  };
  stage.level.CallLater(&TestLevel::NextWave, 0.04f);
  stage.level.CallLater(&TestLevel::NextWave, 0);
  stage.level.CallEvery(OwnMethod("DetectRadar"), 0.02f, 0.04f);
  stage.level.CallLater(OwnMethod("Fail"), 0);
  CHECK(Take().empty());
  stage.object->SetActive(false);  // they go on
  CHECK(step(4) == "wave radar | wave | radar | | ");
  CHECK(stage.heard.Texts == Lines{"Tarn.TestLevel.Fail: no plane"});
  CHECK(!stage.level.IsCallPending(&TestLevel::NextWave));
  CHECK(stage.level.IsCallPending(OwnMethod("DetectRadar")));

  // After a long frame the calls that were missed follow, one a frame.
  Frame::Step(0.06);
  CHECK(Take() == Lines{"radar"});
  CHECK(step(4) == "radar | radar | | radar | ");

  stage.level.CallLater(&TestLevel::NextWave, 0);
  stage.level.CallLater(&TestLevel::NextWave, 0);
  stage.level.CancelCalls(OwnMethod("NextWave"));
  CHECK(step(2) == "| radar | ");
  CHECK_THROWS_AS(stage.level.CallLater(OwnMethod("NextWav"), 0), ArgumentError);

  // A script in the method's place is what runs, and may call by name again: in the next frame.
  const auto wave = FindMethod(TypeOf<TestLevel>(), &stage.level, "NextWave");
  Replace(*wave.Member, [&](void*, std::span<Value>, Value&) {
    Note(stage.level.IsCallPending(&TestLevel::NextWave) ? "pending" : "script");
    stage.level.CallLater(&TestLevel::NextWave, 0);
    return true;
  });
  stage.level.CancelCalls();
  stage.level.CallLater(&TestLevel::NextWave, 0);
  CHECK(step(2) == "script | script | ");
  Replace(*wave.Member, {});
  stage.level.CancelCalls();

  stage.level.OnUpdate = [] { Note("update"); };
  stage.level.CallLater(&Component::Update, 0);  // as the object's own class has it
  CHECK(stage.level.IsCallPending(OwnMethod("Update")));
  CHECK(step(1) == "update | ");

  stage.level.CallEvery(OwnMethod("DetectRadar"), 0, 1);
  DestroyNow(Ref(&stage.level));
  CHECK(step(1) == "| ");
}

TEST_CASE("a promise keeps its first result and tells it in order") {
  Promise<int> promise;
  const Future<int> future = promise;
  future.Then([&](int) {
    Note("first");
    future.Then([](int) { Note("attached meanwhile"); });
  });
  const auto text = future.Then([](int i) { return std::to_string(i); });
  future.Then([](int) { Note("last"); });
  CHECK(Take().empty());
  CHECK(promise.Set(1));
  CHECK(!promise.Set(2));
  CHECK(!promise.Fail(std::make_exception_ptr(Error("late"))));
  CHECK(Take() == Lines{"first", "last", "attached meanwhile"});
  CHECK(text.Result() == "1");
  future.Then([](int i) { Note(std::to_string(i)); });
  CHECK(Take() == Lines{"1"});
}

TEST_CASE("futures chain: of a future comes its result, and errors pass by") {
  Stage stage;
  Promise<bool> connected;
  Promise<std::string> joined;
  const Future<std::string> room =
      connected.Then([&](bool ok) { return ok ? Future<std::string>(joined) : std::string("nowhere"); });
  connected.Set(true);
  CHECK(!room.Done());
  CHECK_THROWS_AS(room.Result(), Error);
  joined.Set("room 5");
  CHECK(room.Result() == "room 5");

  Promise<void> request;
  const auto after = request.Then([] { Note("never"); }).Finally([](const Future<void>& done) {
    CHECK_THROWS_AS(done.Result(), FormatError);
    return 7;
  });
  request.Then([] {});
  request.Fail(std::make_exception_ptr(FormatError("no reply")));
  CHECK(after.Result() == 7);
  CHECK(stage.heard.Texts == Lines{"Nobody waited for a result that failed: no reply"});
}

/// Results of a later frame, with names long enough for memory of their own.
static Future<std::string> Later(std::string text) {
  Promise<std::string> promise;
  Task::Run([](Promise<std::string> promise, std::string text) -> Routine {
    co_await NextFrame;
    promise.Set(text + ", which came a frame later");
  }(promise, std::move(text)));
  return promise;
}

TEST_CASE("awaiting works wherever an expression does") {
  Stage stage;
  const auto join = [](const std::string& a, std::string b, const Local&) { return a + "; " + b; };
  const auto task = stage.level.Run([](auto join) -> Routine {
    const std::string result = join(co_await Later("first"), co_await Later("second"), Local{"temporary"});
    if (co_await Later("third") != "third") Note(result);
    for (int i = 0; (co_await Later("loop")).size() > 3 && i < 3; i++) co_await Later("body");
    Note((co_await Later("a") + "!").substr(0, 1) + std::string(co_await Later("b"), 0, 1));
    int commas = 0;
    for (const char c : co_await Later(co_await Later("inner"))) commas += c == ',';
    if (commas != 2 && co_await Later("not asked") != "") Note("never");
    try {
      const Local local{"local"};
      Note(co_await Later("c") == "" ? "" : co_await Later("d"));
      throw Error(co_await Later("thrown"));
    } catch (const Error& error) {
      Note(error.what());
    }
    switch ((co_await Later("switch"))[0]) {
      case 's':
        co_return;
    }
    Note("never");
  }(join));
  for (int i = 0; i < 40 && !task->Done; i++) Frame::Step();
  CHECK(Take() == Lines{"temporary freed", "first, which came a frame later; second, which came a frame later", "ab",
                        "d, which came a frame later", "local freed", "thrown, which came a frame later"});
  CHECK(stage.heard.Texts.empty());
}
