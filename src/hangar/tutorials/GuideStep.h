#pragma once
#include <string_view>

#include "engine/ui/layout/Box.h"
#include "hangar/tutorials/HangarGuideState.h"

/// One step of the hangar's guide: what the player sees, and what he has to do.
struct GuideStep {
  HangarGuideState State;

  /// The guide says a text, or points at a control: see `GuideTargets`.
  const char* Text = nullptr;
  const char* Control = nullptr;
  Ref<Box> (*FindControl)() = nullptr;
  /// Seconds until the guide does so.
  float Pause = 0;

  /// What ends the step, as `HangarGuider` hears of it; any of several will do.
  std::string_view Until;
  /// Seconds between that and the next step, in which nothing can be touched.
  float Rest = 0;
  /// What is reported for the analysis then.
  const char* Record;
  /// None ends the lesson.
  HangarGuideState Next = HangarGuideState::None;

  static const GuideStep& Of(HangarGuideState state);
  bool EndsWith(std::string_view event) const;
};
