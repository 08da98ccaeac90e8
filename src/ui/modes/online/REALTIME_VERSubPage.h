#pragma once
#include "ui/modes/online/OnlineModeItem.h"

namespace TarnGUI {

/// A mode of ranked battles.
class REALTIME_VERItem : public OnlineModeItem {
 public:
  Property<std::string> ActiveName, ActiveInfo;
  Property<bool> RewardActive;  // players who let the game choose the mode get more
  Property<std::string> RewardNum;
  Property<bool> LockActive;
  Property<std::string> LockInfo;

  void CellBinding(GameMode mode);
  void Click() override;
};

class REALTIME_VERSubMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Collection<REALTIME_VERItem> REALTIME_VERItemTable;
};

/// The list of ranked battles.
class REALTIME_VERSubPage : public ModelPage<REALTIME_VERSubMode> {
 public:
  void OnBringIn() override;
  void InitPage();
  /// Called when the player has seen all his planes: none of them is new any more.
  void OnSelectPlanePageShown();
};

/// The frame around that list.
class REALTIME_VERPage : public OnlineModesPage {
 public:
  void InitPage() override;
};

}  // namespace TarnGUI
