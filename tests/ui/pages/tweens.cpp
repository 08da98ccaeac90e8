/*
 * Steps a tweener through fades and moves frame by frame and checks its values, its callbacks and
 * what it refuses. The object is filled in while inactive and then switched on, and its settings
 * are shared by the checks that follow. Each later check starts from the position or switch that
 * the one before it left, so their order matters.
 */
#include <doctest/doctest.h>

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "tests/Heard.h"
#include "tests/engine/ui/Screen.h"
#include "ui/widgets/effects/UIUnitTweener.h"

TEST_CASE("objects move, scale and fade between two states") {
  TestScreen screen;
  const auto object = &AddBox(screen.Root, {10, 10}).Owner();
  object->SetActive(false);
  auto& tweener = object->Add<UIUnitTweener>();
  tweener.AlphaTweenEnable = tweener.MoveTweenEnable = true;
  tweener.alphaCell.active = {1, 0};
  tweener.alphaCell.deactive = {0.2f, 0};
  tweener.moveCell.active = {100, 0};
  tweener.moveCell.deactive = {0, 50};
  object->SetActive(true);
  const auto pass = [](float seconds) {
    Frame::Step(0);  // the first step takes no time
    Frame::Step(seconds);
  };

  // It stands until somebody plays it, and goes on while the game is paused.
  const float scale = std::exchange(Clock::Scale, 0.00001f);
  const Tween fading = tweener.FadeIn();
  pass(1);
  CHECK(tweener.canvasGroup->Alpha == 1);
  fading.Play();
  pass(0.1f);
  // 0.6 is the middle between 0.2 and 1.
  CHECK(tweener.canvasGroup->Alpha == doctest::Approx(0.6f));
  pass(0.2f);
  CHECK(tweener.canvasGroup->Alpha == 1);
  Clock::Scale = scale;

  // The settings name the same ends in both directions, and each run takes its own.
  const UnitTweenSettings own{.From = {{7, 7}}, .To = {{3, 3}}, .Duration = 0.1f, .Immediately = true};
  struct Case {
    bool IsForward;
    std::optional<UnitTweenSettings> Settings;
    glm::vec2 Begins, Ends;
  };
  int finished = 0;
  for (const Case& given : {Case{true, own, {3, 3}, {7, 7}},
                            {false, own, {7, 7}, {3, 3}},
                            {true, UnitTweenSettings{.Immediately = true}, {0, 50}, {100, 0}},
                            {false, UnitTweenSettings{.Immediately = true}, {100, 0}, {0, 50}}}) {
    const Action<> count = [&finished] { finished++; };
    given.IsForward ? tweener.MoveTo(count, given.Settings) : tweener.MoveBack(count, given.Settings);
    // A step without time already puts the object at its beginning.
    Frame::Step(0);
    CHECK(glm::vec2(object->LocalPosition()) == given.Begins);
    pass(0.3f);
    CHECK(glm::vec2(object->LocalPosition()) == given.Ends);
  }
  CHECK(finished == 4);

  // The other direction ends first.
  std::string told;
  tweener.MoveBack([&] { told += "back "; }, UnitTweenSettings{.Immediately = true});
  pass(0.05f);
  tweener.MoveTo([&] { told += "there "; }, UnitTweenSettings{.Immediately = true});
  CHECK(told == "back ");
  // Stopping with true finishes the move: its callback runs and x jumps to 100.
  tweener.StopMove(true);
  CHECK(told == "back there ");
  CHECK(object->LocalPosition().x == 100);

  Heard heard;
  CHECK(!tweener.ScaleTo());
  CHECK(heard.Texts == std::vector<std::string>{object->Name + "ScaleTweenEnbale is False"});
  tweener.SetPos(false);
  CHECK(object->LocalPosition().y == 50);
  // With the alpha switch off SetPos leaves even the position alone, so y stays 50 and doesn't
  // become 0.
  tweener.AlphaTweenEnable = false;
  tweener.SetPos(true);
  CHECK(object->LocalPosition().y == 50);
}
