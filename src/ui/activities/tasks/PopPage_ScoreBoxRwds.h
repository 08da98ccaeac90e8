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

/// Shows what is in a score box. Parameters: "reward", and "live", the score that opens it.
class PopPage_ScoreBoxRwds : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<ScoreBoxRwdContext> ItemList;

  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
