/*
 * Plays clips on small trees of objects and checks, frame by frame, which values and method calls
 * arrive. The first test loads a clip from JSON and runs it with a ClipPlayer; the second builds
 * clips in code and lets a StateAnimation choose among them by a parameter. Hinge is the component
 * that both move: Oil shows the value of a curve, and Heard collects the calls until a step
 * empties it.
 */
#include "tests/engine/clip.h"

#include <doctest/doctest.h>

#include "engine/asset/Bundle.h"
#include "engine/object/Frame.h"
#include "engine/tween/ClipPlayer.h"
#include "engine/tween/StateAnimation.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"

using Lines = std::vector<std::string>;

// The space at the end separates calls, so that several within one frame can be compared together
// with their order.
void Hinge::Open() { Heard += "open "; }
void Hinge::Creak(std::string how) { Heard += "creak " + how + " "; }

TEST_CASE("a clip moves its object, the children and their components, and calls methods") {
  // The latest key, at 0.5, gives the clip its length. The slopes of 4 make x a straight line from
  // 0 to 2. Two keys at 0.3 make Active a switch: off before, on from there. The last two tracks
  // have no target, one for want of a child and one for want of a property.
  const auto bundle = LoadBundle(Archive::Make({{"clips/Open.settings.json", R"({"is": "Clip", "Tracks": [
      {"Child": "Door", "Property": "LocalPosition.x", "Curve": {"Keys": [{"Time": 0, "Value": 0, "Out": 4}, {"Time": 0.5, "Value": 2, "In": 4}]}},
      {"Child": "Door", "Property": "LocalEuler.y", "Curve": {"Keys": [{"Time": 0, "Value": 100}]}},
      {"Child": "Door", "Property": "Active", "Curve": {"Keys": [{"Time": 0.3, "Value": 0}, {"Time": 0.3, "Value": 1}]}},
      {"Property": "Hinge.Oil", "Curve": {"Keys": [{"Time": 0, "Value": 0.5}]}},
      {"Child": "Window", "Property": "LocalPosition.x"},
      {"Child": "Door"}],
    "Notices": [{"Time": 0, "Method": "Open"}, {"Time": 0.3, "Method": "Creak", "Argument": "loudly"}]})"}},
                                               "test"),
                                 "test")
                          ->Bundle;
  const auto clip = bundle->Load<Clip>("clips/Open");
  REQUIRE(clip);
  CHECK(clip->Length() == 0.5f);

  Heard heard;
  const auto root = SceneObject::Create("root"), door = SceneObject::Create("Door", root);
  // The track moves x alone, so 8 and 9 have to survive.
  door->SetLocalPosition({7, 8, 9});
  auto& hinge = root->Add<Hinge>();
  auto& player = root->Add<ClipPlayer>();
  player.Clips = {clip};
  CHECK(!player.Play("Close"));
  // A clip is called by the last part of its path. Tracks without a target are logged, but the
  // others play all the same.
  CHECK(player.Play("Open"));
  CHECK(heard.Texts == Lines{"The clip \"clips/Open\" moves what \"root\" does not have: Window: LocalPosition.x.",
                             "The clip \"clips/Open\" moves what \"root\" does not have: Door: ."});
  const auto step = [&](double seconds) {
    Frame::Step(seconds);
    return std::exchange(hinge.Heard, {});
  };

  CHECK(step(0.1) == "open ");  // the first frame shows the beginning
  CHECK(door->LocalPosition() == glm::vec3(0, 8, 9));
  CHECK(door->LocalEuler().y == doctest::Approx(100));
  CHECK(!door->ActiveSelf());
  CHECK(hinge.Oil == 0.5f);
  // At 0.25 s the line has reached 0.25 * 4 = 1, and the notice at 0.3 isn't due yet.
  CHECK(step(0.25).empty());
  CHECK(door->LocalPosition().x == doctest::Approx(1));
  CHECK(step(0.25) == "creak loudly ");
  CHECK(!player.IsPlaying());
  CHECK(door->LocalPosition().x == 2);
  CHECK(door->ActiveSelf());
  CHECK(step(0.25).empty());

  // Progress is a share of the length: 0.5 of 0.5 s is 0.25 s, where x is 1. Sample applies it
  // without a frame.
  player.Progress = 0.5f;
  player.Sample();
  CHECK(door->LocalPosition().x == doctest::Approx(1));

  clip->Loop = true;
  player.Play("Open");
  step(0.1);
  // From 0 the clip runs 0.6 s: past the creak at 0.3, over the end at 0.5, and 0.1 s into the
  // next cycle, which calls Open again and puts x at 0.1 * 4.
  CHECK(step(0.6) == "creak loudly open ");
  CHECK(door->LocalPosition().x == doctest::Approx(0.4));
  DestroyNow(root);
  Frame::Step(0.1);
}

TEST_CASE("parameters lead from one state to the next, and each change counts") {
  const auto root = SceneObject::Create("root");
  auto& hinge = root->Add<Hinge>();
  const auto clip = [](float from) {
    auto made = New<Clip>();
    made->Tracks = {{.Property = "Hinge.Oil"}};
    // The values rise by 1 in one second from a start of the clip's own, so Oil tells both the
    // clip and its time: 10.5 is the middle of Blast.
    made->Tracks[0].Curve.Keys = {{.Time = 0, .Value = from}, {.Time = 1, .Value = from + 1}};
    return made;
  };
  auto& animation = root->Add<StateAnimation>();
  // A way names a parameter, the value it must get and the state it leads to. Next is taken when
  // the clip has ended.
  animation.States = {{.Name = "Rest", .Ways = {{"Enable", 1, "Blast"}}},
                      {.Name = "Blast", .Clip = clip(10), .Ways = {{"Enable", 0, "Rest"}}, .Next = "Smoke"},
                      {.Name = "Smoke", .Clip = clip(20), .Ways = {{"Enable", 0, "Rest"}}}};
  const auto oil = [&](double seconds) {
    Frame::Step(seconds);
    return std::floor(hinge.Oil * 10 + 0.5f) / 10;
  };
  // The states were filled in after the component was added; switching the object off and on makes
  // it begin with the first one.
  root->SetActive(false);
  root->SetActive(true);
  CHECK(animation.StateName() == "Rest");
  CHECK(oil(0.1) == 0);

  animation.Set("Enable", 1);
  CHECK(oil(0.1) == 10);
  CHECK(oil(0.5) == doctest::Approx(10.5));
  // Both changes fall between two frames and lead to Rest and back to Blast. If only the last
  // value counted, the clip would go on at 10.6.
  animation.Set("Enable", 0);
  animation.Set("Enable", 1);
  CHECK(oil(0.1) == 10);  // anew, although the frame has seen no other state
  // This second brings Blast to its end, and the frame after it shows the beginning of Smoke.
  oil(1);
  CHECK(oil(0.1) == 20);
  CHECK(animation.StateName() == "Smoke");

  root->SetActive(false);  // back into the pool, and out again
  root->SetActive(true);
  CHECK(animation.StateName() == "Rest");
  // PlayState needs no way that leads there, only a state of that name.
  CHECK(animation.PlayState("Smoke"));
  CHECK(!animation.PlayState("Flood"));
  CHECK(oil(0.1) == 20);
  DestroyNow(root);
  Frame::Step(0.1);
}
