#pragma once
#include <vector>

#include "ui/modes/online/OnlineModeItem.h"

namespace TarnGUI {

/// A battle that is open on some days of the week.
class REALTIME_ACTItem : public OnlineModeItem {
 public:
  Property<std::string> FilexibleName, FilexibleInfo;
  Property<bool> LockActive;  // true, despite its name, when the player can enter it now
  Property<std::string> WeekendLimite;
  Property<std::string> TimeLabel;  // how long this day still lasts

  void ItemBinding(GameMode mode, const std::vector<int>& week);
  void SetTimeLable(int leftTime);
  void SetItemLock();
  void Click() override;
  void OnTapInfo();

 private:
  std::vector<int> weekStr;  // 0: Sunday
};

class REALTIME_ACTSubMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Collection<REALTIME_ACTItem> REALTIME_ACTItemTable;
};

/// The list of those battles. Those that the player can enter come first.
class REALTIME_ACTSubPage : public ModelPage<REALTIME_ACTSubMode> {
 public:
  void OnBringIn() override;
  void InitPage();
  /// Called once a second.
  void RefreshItemTime();
  /// Called when the player has seen all his planes: none of them is new any more.
  void OnSelectPlanePageShown();
  Ref<REALTIME_ACTItem> GetItem(GameMode gameMode) const;
  /// The days on which a mode is open. 0 is Sunday.
  static const std::vector<int>& GetModeWeek(GameMode mode);

 private:
  std::vector<GameMode> mFilexibleEnum{GameMode::REALTIME_ACT_BDB, GameMode::REALTIME_ACT_CFB,
                                       GameMode::REALTIME_ACT_TSC, GameMode::REALTIME_ACT_SC,
                                       GameMode::REALTIME_ACT_MELEE};
  int today = 0;
};

/// The frame around that list.
class REALTIME_ACTPage : public OnlineModesPage {
 public:
  void InitPage() override;
};

}  // namespace TarnGUI
