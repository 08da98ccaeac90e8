#pragma once
#include "engine/object/Ease.h"
#include "engine/ui/layout/Box.h"
#include "profiles/records/AchievementProfile.h"
#include "ui/pages/AbstractPage.h"

class ClipPlayer;

namespace TarnGUI {

/// A banner for new stars ("info"), one achievement after the other. It catches no touch, as it also comes in battles.
class PopPage_Achieve : public NewsPage {
 public:
  Property<std::string> Achi;

  Ref<Box> tweenTarget;
  std::vector<Ref<ClipPlayer>> starAnims;
  float moveDuration = 0.4f;
  Ease bringCurve = Ease::OutCubic, dismissCurve = Ease::InCubic;

  void OnBringIn() override;
  void OnDismiss() override;

 private:
  void HideStars();
  Routine ShowAll(Ref<AchievementNews> news);
  Routine ShowStars(int stars);
  /// Slides the banner in from the side, or back.
  Routine Slide(Ease ease, float delay);
};

}  // namespace TarnGUI
