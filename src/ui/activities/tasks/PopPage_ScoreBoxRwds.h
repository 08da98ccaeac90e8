#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One thing in a score box.
class ScoreBoxRwdContext : public ItemContext {
 public:
  std::string rewardId;
  Property<std::string> ItemIcon, ItemNum, ItemName;
  Property<glm::vec3> IconRotation, IconScale;

  void OnLongPress(const List& param);
};

/// What is in a box, "reward", that opens with the score "live".
class PopPage_ScoreBoxRwds : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<ScoreBoxRwdContext> ItemList;

  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
