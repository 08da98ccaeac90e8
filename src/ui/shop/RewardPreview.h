#pragma once
#include "ui/pages/BubbleManager.h"

namespace TarnGUI {

/// What the cells of rewards do, wherever they stand: a tap shows planes and coats in the hangar, holding one's finger
/// on anything else tells what it is.
class RewardPreview {
 public:
  /// Where the hangar's close-up leads back to.
  struct Origin {
    const char* BasePage;
    const char* BaseTabPage;
    const char* PopPage;
  };

  /// Nothing for what is neither "FJ_3", plane 3, nor "TZ_5", coat 5.
  static void ShowCloseUp(const std::string& rewardId, const Origin& from);
  /// `param` has 1 when the finger comes down, anything else when it goes.
  static void ShowBubble(const std::string& rewardId, const List& param,
                         BubbleDirection direction = BubbleDirection::Auto, glm::vec2 bodyOffset = {0, 0});
};

}  // namespace TarnGUI
