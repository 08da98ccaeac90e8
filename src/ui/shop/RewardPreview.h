#pragma once
#include "ui/pages/BubbleManager.h"

namespace TarnGUI {

/// What all cells of rewards do: a tap shows planes and coats in the hangar. For other rewards a bubble tells what they
/// are while a finger holds the cell.
class RewardPreview {
 public:
  /// The pages to which the hangar's close-up leads back.
  struct Origin {
    const char* BasePage;
    const char* BaseTabPage;
    const char* PopPage;
  };

  /// Only for planes and coats: "FJ_3" is plane 3, "TZ_5" is coat 5. Does nothing for other rewards.
  static void ShowCloseUp(const std::string& rewardId, const Origin& from);
  /// `param` has 1 when the finger comes down, anything else when it leaves.
  static void ShowBubble(const std::string& rewardId, const List& param,
                         BubbleDirection direction = BubbleDirection::Auto, glm::vec2 bodyOffset = {0, 0});
  /// For cells whose tap shows nothing: the bubble tells of planes and coats, too.
  static void ShowBubbleOfAny(const std::string& rewardId, const List& param,
                              BubbleDirection direction = BubbleDirection::Auto, glm::vec2 bodyOffset = {0, 0});
};

}  // namespace TarnGUI
