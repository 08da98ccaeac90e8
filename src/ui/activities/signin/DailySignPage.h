#pragma once
#include "engine/object/Ease.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A day of the sign-in, with its reward.
class DailySignItem : public ItemContext {
 public:
  int dayIdx = 0;      // from 1 on
  std::string reward;  // "gold:100"
  Property<std::string> RewardIcon, DayNum;
  Property<int> RewardNum;
  Property<Color> TodayColor;
  Property<glm::vec3> IconRotation, IconScale;
  /// Whether the day has its stamp.
  Property<bool> IsGet;
  Property<bool> CanReceive;

  /// Takes today's reward, or shows what another day gives.
  void Click() override;
};

class DailySignModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<DailySignItem> ItemList;
};

/// The rewards for playing each day.
class DailySignPage : public ModelPage<DailySignModel> {
 public:
  /// Holds the cells, each with the stamp "Mask/GetIcon".
  Ref<SceneObject> itemParent;
  float startScale = 3;
  float tweenTime = 0.5f;
  Ease curve = Ease::Linear;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnDismiss() override;
  void InitPage();
  /// Called when the player has seen what he got: stamps today's cell.
  void OnReceiveTodayReward();

 private:
  Ref<DailySignItem> todayItem;  // none once it is stamped
};

}  // namespace TarnGUI
