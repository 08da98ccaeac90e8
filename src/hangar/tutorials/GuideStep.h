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
  /// Seconds until he does.
  float Pause = 0;

  /// What ends the step, as `HangarGuider` hears of it; of several any.
  std::string_view Until;
  /// Seconds in between, in which nothing can be touched.
  float Rest = 0;
  /// For the analysis, then.
  const char* Record;
  /// None ends the lesson.
  HangarGuideState Next = HangarGuideState::None;

  static const GuideStep& Of(HangarGuideState state);
  bool EndsWith(std::string_view event) const;
};
