#include <doctest/doctest.h>

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Animate.h"
#include "engine/tween/TweenAnimation.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/engine/clip.h"
#include "tests/engine/object.h"

namespace {

/// Writes down what happens: the values of its tweens, "S" for start, "P" for play, "C" for complete, "K" for kill, and
/// "|" after each frame of a tenth of a second.
struct Stage {
  Ref<SceneObject> owner = SceneObject::Create("owner");
  std::string notes;
  Tween tween;
  Heard heard;

  ~Stage() {
    DestroyNow(owner);
    Frame::Step(0);
  }
  Action<> Note(std::string text) {
    return [this, text] { notes += text; };
  }
  std::function<void(float)> Writes(const std::string& name = "") {
    return [this, name](float v) { notes += name + Value(std::round(v * 100) / 100).Text() + " "; };
  }
  /// From 0 to 4 in 0.4 s.
  Tween Move(const std::string& name = "", float to = 4, float seconds = 0.4f) {
    return Animate(owner, 0.f, to, seconds, Writes(name)).Ease(Ease::Linear);
  }
  Tween Told(const Tween& told) {
    return told.OnStart(Note("S ")).OnPlay(Note("P ")).OnComplete(Note("C ")).OnKill(Note("K "));
  }
  std::string Run(int frames) {
    for (int i = 0; i < frames; i++) {
      Frame::Step(0.1);
      notes += "|";
    }
    return Take();
  }
  std::string Take() { return std::exchange(notes, {}); }
};

}  // namespace

TEST_CASE("a tween follows its settings") {
  struct Case {
    const char* what;
    void (*set)(Stage&, const Tween&);
    const char* result;
  };
  const Case cases[] = {
      {"plain: the first pass shows the start", [](Stage&, const Tween&) {}, "S P 0 |1 |2 |3 |4 C K |||||"},
      {"delay", [](Stage&, const Tween& t) { t.Delay(0.2f); }, "||S P 0 |1 |2 |3 |4 C K |||"},
      {"loops", [](Stage&, const Tween& t) { t.Loops(2); }, "S P 0 |1 |2 |3 |0 |1 |2 |3 |4 C K |"},
      {"no loops", [](Stage&, const Tween& t) { t.Loops(0); }, "S P 0 |1 |2 |3 |4 C K |||||"},
      {"back and forth", [](Stage&, const Tween& t) { t.Loops(2, LoopKind::BackAndForth); },
       "S P 0 |1 |2 |3 |4 |3 |2 |1 |0 C K |"},
      {"incremental, with one delay", [](Stage&, const Tween& t) { t.Loops(-1, LoopKind::Incremental).Delay(0.1f); },
       "|S P 0 |1 |2 |3 |4 |5 |6 |7 |"},
      {"a curve that leads back",
       [](Stage&, const Tween& t) {
         t.Ease(KeyCurve{{{0, 0}, {0.5f, 1.5f}, {1, 0}}});
       },
       "S P 0 |3 |6 |3 |0 C K |||||"},
      {"from: the present value becomes the end", [](Stage&, const Tween& t) { t.From(2); },
       "2 S P 2 |2.5 |3 |3.5 |4 C K |||||"},
      {"callbacks are replaced", [](Stage& s, const Tween& t) { t.OnComplete(s.Note("c ")).OnPlay({}); },
       "S 0 |1 |2 |3 |4 c K |||||"},
      {"updates", [](Stage& s, const Tween& t) { t.OnUpdate(s.Note("U ")); }, "S P 0 U |1 U |2 U |3 U |4 U C K |||||"},
      {"paused at once", [](Stage&, const Tween& t) { t.Pause(); }, "|||||||||"},
      {"killed at once", [](Stage&, const Tween& t) { t.Kill(); }, "K |||||||||"},
      {"killed at its end", [](Stage&, const Tween& t) { t.Kill(true); }, "S P 4 C K |||||||||"},
  };
  for (const Case& test : cases) {
    CAPTURE(test.what);
    Stage stage;
    test.set(stage, stage.Told(stage.Move()));
    CHECK(stage.Run(9) == test.result);
  }
}

TEST_CASE("calls act on a tween at once") {
  struct Case {
    const char* what;
    void (*call)(Stage&, const Tween&);  // after two frames
    const char* result;
  };
  const Case cases[] = {
      {"pause", [](Stage&, const Tween& t) { t.Pause(); }, "||||||"},
      {"pause and play",
       [](Stage& s, const Tween& t) {
         t.Pause();
         s.Run(2);
         t.Play();
       },
       "P 2 |3 |4 C ||||"},
      {"restart: start value, delay, all again", [](Stage&, const Tween& t) { t.Delay(0.1f).Restart(); },
       "0 |P 0 |1 |2 |3 |4 C |"},
      {"restart with a delay", [](Stage&, const Tween& t) { t.Delay(0.1f).Restart(0.2f); }, "0 ||P 0 |1 |2 |3 |"},
      {"rewind", [](Stage&, const Tween& t) { t.Rewind(); }, "0 ||||||"},
      {"complete, which writes the end again later",
       [](Stage& s, const Tween& t) {
         t.Complete();
         s.notes += "- ";
         t.Complete();
       },
       "4 C - 4 ||||||"},
      {"complete an endless one",
       [](Stage&, const Tween& t) {
         t.Loops(-1, LoopKind::Incremental);
         t.Complete();
         t.Complete();
       },
       "4 C 4 ||||||"},
      {"new values count from the restart on",
       [](Stage& s, const Tween& t) {
         t.ChangeValues(10, 18);
         s.notes += s.Run(1);
         t.Restart();
       },
       "2 |10 P 10 |12 |14 |16 |18 C ||"},
      {"a new start", [](Stage&, const Tween& t) { t.ChangeStart(2), t.Restart(); }, "2 P 2 |2.5 |3 |3.5 |4 C ||"},
      {"kill", [](Stage&, const Tween& t) { t.Kill(), t.Restart(), t.Play(), t.Complete(); }, "K ||||||"},
      {"an ended one restarts",
       [](Stage& s, const Tween& t) {
         s.Run(9);
         CHECK(!t.IsPlaying());
         t.Play();
         CHECK(s.Run(2) == "||");
         t.Restart();
         CHECK(t.IsPlaying());
       },
       "0 P 0 |1 |2 |3 |4 C ||"},
      {"the owner is destroyed", [](Stage& s, const Tween&) { DestroyNow(s.owner); }, "||||||"},
      {"the owner sleeps", [](Stage& s, const Tween&) { s.owner->SetActive(false); }, "2 |3 |4 C ||||"},
      {"all of the owner are killed", [](Stage& s, const Tween&) { KillTweens(s.owner); }, "K ||||||"},
  };
  for (const Case& test : cases) {
    CAPTURE(test.what);
    Stage stage;
    const Tween tween = stage.Told(stage.Move()).Keep();
    CHECK(stage.Run(2) == "S P 0 |1 |");
    test.call(stage, tween);
    CHECK(stage.Run(6) == test.result);
  }
}

TEST_CASE("times add up over long pauses, and real time goes on in them") {
  Stage stage;
  stage.Move("game ", 4, 0.2f);
  stage.Move("real ", 4, 0.2f).RealTime();
  stage.Run(1);
  Clock::Scale = 0.00001f;
  CHECK(stage.Run(3) == "game 0 real 2 |game 0 real 4 |game 0 |");
  Clock::Scale = 1;
  CHECK(stage.Run(2) == "game 2 |game 4 |");
}

TEST_CASE("an unset start is read when the delay is over, and kept") {
  Stage stage;
  float height = 1;
  const auto tween = Animate(
                         stage.owner, [&] { return height; }, 5.f, 0.2f,
                         [&](float v) {
                           height = v;
                           stage.Writes()(v);
                         })
                         .Ease(Ease::Linear)
                         .Delay(0.2f)
                         .Keep();
  stage.Run(1);
  tween.Rewind();
  tween.Restart();
  CHECK(stage.Take().empty());
  stage.Run(1);
  height = 3;
  CHECK(stage.Run(4) == "|3 |4 |5 |");
  height = 9;
  tween.Restart(0.f);
  CHECK(stage.Run(3) == "3 3 |4 |5 |");
  height = 1;
  tween.From(7);
  tween.Restart(0.f);
  CHECK(stage.Run(3) == "7 7 7 |4 |1 |");
}

TEST_CASE("every kind of value moves") {
  Stage stage;
  int count = 0;
  Color color;
  glm::quat rotation;
  Animate(stage.owner, 1, 4, 0.2f, [&](int v) { count = v; }).Ease(Ease::Linear);
  Animate(stage.owner, Color{0, 1, 0, 1}, Color{1, 0, 0, 0}, 0.2f, [&](Color v) { color = v; }).Ease(Ease::Linear);
  Animate(stage.owner, Euler(0, 350, 0), Euler(0, 30, 0), 0.2f, [&](const glm::quat& v) {
    rotation = v;
  }).Ease(Ease::Linear);
  stage.owner->SetLocalPosition({1, 2, 3});
  LocalRotateTo(stage.owner, {0, 270, 0}, 0.2f).Ease(Ease::Linear);
  LocalMoveTo(stage.owner, {3, 2, 1}, 0.2f).Ease(Ease::Linear);
  const auto camera = SceneObject::Create("camera", stage.owner);
  const auto shake = Shake(camera, {0, 5, 0}, 0.3f).RealTime();
  stage.Run(2);
  CHECK(count == 3);
  CHECK(color == Color{0.5f, 0.5f, 0, 0.5f});
  CHECK(Angle(rotation, Euler(0, 10, 0)) < 0.01f);
  CHECK(stage.owner->LocalEuler().y == doctest::Approx(315));
  CHECK(stage.owner->LocalPosition().x == doctest::Approx(2));
  CHECK(camera->LocalPosition().y != 0);
  CHECK(std::abs(camera->LocalPosition().y) < 5 * 2 / 3.f);
  stage.Run(2);
  CHECK(Same(stage.owner->LocalPosition(), {3, 2, 1}));
  CHECK(camera->LocalPosition() == glm::vec3(0));
  CHECK(!shake);
  CHECK_THROWS_AS(MoveTo(stage.owner, {}, 1).ChangeStart("here"), InvalidCast);
}

TEST_CASE("callbacks may make, restart and kill any tween; an error ends its own only") {
  Stage stage;
  Tween victim = stage.Move("victim ");
  Tween again;
  int runs = 0;
  const auto first = stage.Move("first ", 1, 0.1f);
  first.OnComplete([&] {
    victim.Kill();
    if (++runs == 2) return;
    first.Restart();
    again = stage.Move("again ", 1, 0);
  });
  CHECK(stage.Run(1) == "victim 0 first 0 |");
  CHECK(stage.Run(1) == "victim 1 first 1 first 0 |");
  CHECK(stage.Run(1) == "first 0 again 1 |");
  CHECK(stage.Run(2) == "first 1 ||");
  CHECK(!first);
  CHECK(!again);

  const auto fails = [] { throw Error("no such page"); };
  stage.Move("a ").OnUpdate(fails).OnKill(stage.Note("killed "));
  Animate(stage.owner, 0.f, 1.f, 1, [](float) { throw Error("no such picture"); });
  stage.Move("b ").OnComplete(fails).Complete();
  stage.Move("c ");
  CHECK(stage.Run(2) == "b 4 a 0 killed c 0 |c 1 |");
  CHECK(stage.heard.Texts == std::vector<std::string>{"A tween of SceneObject: no such page",
                                                      "A tween of SceneObject: no such page",
                                                      "A tween of SceneObject: no such picture"});
}

TEST_CASE("a task sees the end of its tween in the same frame, however it ends") {
  Stage stage;
  auto& diary = stage.owner->Add<Label>();
  const auto wait = [](Tween tween, Stage* stage, std::string name) -> Routine {
    co_await tween.Ended();
    stage->notes += name + " ended ";
  };
  diary.Run(wait(stage.Move("a ", 4, 0.1f).Keep(), &stage, "a"));
  const auto killed = Animate(Ref(&diary), 0.f, 1.f, 1, [](float) {});
  diary.Run(wait(killed, &stage, "b"));
  diary.Run(wait({}, &stage, "none"));
  CHECK(stage.Run(1) == "none ended a 0 |");
  CHECK(IsTweening(stage.owner));
  CHECK(stage.Run(1) == "a 4 a ended |");
  CHECK(IsTweening(stage.owner));
  KillTweens(stage.owner);  // those of its components, too
  CHECK(!IsTweening(stage.owner));
  CHECK(stage.Run(1) == "b ended |");
}

TEST_CASE("a sequence plays its members by its own clock") {
  Stage stage;
  const auto make = [&] {
    const auto sequence = Sequence::Create(stage.owner);
    sequence.Append(stage.Told(stage.Move("a ", 2, 0.2f)))
        .Join(stage.Move("b ", 1, 0.1f).Delay(0.1f).RealTime())
        .Append({})
        .AppendDelay(0.1f)
        .AppendCallback(stage.Note("call "))
        .Append(stage.Move("a ", 9, 0.1f).Loops(-1));
    return sequence;
  };
  const std::string whole = "S P a 0 |a 1 b 0 |a 2 C b 1 |call a 0 |a 9 ";
  make().OnComplete(stage.Note("all "));
  CHECK(stage.Run(6) == whole + "all K ||");

  const auto sequence = make().Keep();
  stage.Run(4);
  sequence.Rewind();
  CHECK(stage.Run(2) == "a 0 b 0 a 0 ||");
  sequence.Restart();
  CHECK(stage.Run(5) == "a 0 b 0 a 0 P" + whole.substr(3) + "|");
  sequence.Kill();
  CHECK(stage.Run(1) == "K |");

  make().Complete();
  CHECK(stage.Run(1) == "S P a 2 C b 1 call a 9 K |");

  // Empty ones end, too.
  Sequence::Create(stage.owner).OnComplete(stage.Note("empty "));
  CHECK(stage.Run(2) == "empty ||");
  const auto ring = Sequence::Create(stage.owner);
  CHECK_THROWS_AS(ring.Append(ring), ArgumentError);
}

TEST_CASE("sequences loop") {
  struct Case {
    LoopKind kind;
    const char* result;
  };
  const Case cases[] = {
      {LoopKind::Restart, "a 0 |a 1 |a 2 b 0 |b 1 b 0 a 0 a 0 |a 1 |a 2 b 0 |b 1 ||"},
      {LoopKind::BackAndForth, "a 0 |a 1 |a 2 b 0 |b 1 |b 0 |b 0 a 1 |a 0 ||"},
      {LoopKind::Incremental, "a 0 |a 1 |a 2 b 0 |b 1 b 1 a 2 a 2 |a 3 |a 4 b 1 |b 2 ||"},
  };
  for (const Case& test : cases) {
    CAPTURE(static_cast<int>(test.kind));
    Stage stage;
    Sequence::Create(stage.owner)
        .Append(stage.Move("a ", 2, 0.2f))
        .Append(stage.Move("b ", 1, 0.1f))
        .Loops(2, test.kind);
    CHECK(stage.Run(8) == test.result);
  }
}

TEST_CASE("a sequence outlives the end of a member's owner, and members its own") {
  Stage stage, other;
  const auto member = stage.Move("a ").OnKill(stage.Note("forgotten "));
  const auto sequence = Sequence::Create(other.owner);
  sequence.Append(member).Join(Animate(other.owner, 0.f, 4.f, 0.4f, stage.Writes("b ")).Ease(Ease::Linear));
  CHECK(stage.Run(1) == "a 0 b 0 |");
  member.Restart();  // it follows the sequence
  CHECK(stage.Run(1) == "a 1 b 1 |");
  DestroyNow(other.owner);
  CHECK(stage.Run(2) == "forgotten ||");
  CHECK(!member);
}

TEST_CASE("templates describe tweens") {
  Stage stage;
  const auto add = [&](bool plays) -> TweenAnimation& {
    stage.owner->SetActive(false);
    auto& animation = stage.owner->Add<TweenAnimation>();
    animation.Kind = "LocalMoveTo";
    animation.From = List{4, 0, 0};
    animation.To = List{8, 0, 0};
    animation.Duration = 0.2f;
    animation.Ease = Ease::Linear;
    animation.AutoPlay = plays;
    stage.owner->SetActive(true);
    return animation;
  };
  const auto x = [&](int frames) {
    stage.Run(frames);
    return stage.owner->LocalPosition().x;
  };
  auto& opening = add(true);
  CHECK(x(1) == 4);
  CHECK(x(1) == 6);
  opening.Rewind();
  CHECK(x(2) == 4);
  opening.Restart();
  CHECK(x(3) == 8);
  opening.Restart();
  CHECK(x(2) == 6);
  DestroyNow(Ref(&opening));

  auto& part = add(false);
  CHECK(x(2) == 6);
  auto& hinge = stage.owner->Add<Hinge>();
  Sequence::Create(stage.owner).AppendDelay(0.1f).Append(part.GetTween()).OnComplete({&hinge, &Hinge::Open});
  CHECK(x(3) == 6);
  CHECK(x(1) == 8);
  CHECK(hinge.Heard == "open ");

  part.Kind = "FlyTo";
  KillTweens(stage.owner);
  CHECK_THROWS_AS(part.Restart(), ArgumentError);
}

TEST_CASE("a handle is empty as soon as the owner is gone") {
  Tween tween;
  {
    Stage stage;
    tween = MoveTo(stage.owner, {1, 1, 1}, 1).Keep();
    CHECK(!IsTweening(nullptr));
    KillTweens(nullptr);  // of nobody
    CHECK(tween);
  }
  CHECK(!tween);
  tween.Complete();
  tween.From(glm::vec3(2));
  CHECK_THROWS_AS(MoveTo(nullptr, {}, 1), NullReference);
}
