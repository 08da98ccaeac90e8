#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/binding/UIControlBindings.h"
#include "ui/modes/online/GroupRoomItem.h"
#include "ui/pages/AbstractPage.h"

enum class GameMode;

namespace TarnGUI {

/// Here a group gathers before its battle. The master chooses what is played, and when it begins; the others say when
/// they are ready.
class GroupRoomPage : public AbstractPage {
 public:
  Property<std::string> Title;
  // ---- what is played
  Property<int> MainModeIndex = -1, SubModeIndex = -1;
  Property<std::vector<OptionData>> MainModeOption, SubModeOption;
  Property<int> GameTimeIndex = -1, TerrainIndex = -1;
  Property<std::vector<OptionData>> GameTimeOption, TerrainOption;
  Property<bool> IsFreeFight;
  // ---- the seats: on two sides, or all together in free flight
  Property<bool> IsHorizontalLayout;
  Property<std::string> CenterIcon;
  Collection<GroupRoomItem> LeftList, RightList, CenterList;
  // ---- the chat
  Property<std::string> Message;  // what the player types
  Property<std::string> Msgs;
  Property<bool> CanSend;
  Property<std::string> SendTip;
  Ref<ScrollView> Chat;

  Property<std::string> RightButtonText;

  /// Whether the player may open these lists.
  bool OnTapMode();
  bool OnTapTimeOrTerrain();
  void OnTapRightButton();
  void OnTapSend();
  void OnTapInfo();
  /// Goes back to the main page. The player stays in the group.
  void OnTapReturn();
  void OnTapQuit();

  /// Shows the seats and who has them.
  void UpdatePage();
  /// Tells the group of the player's weapons and planes.
  void UpdateProperties() const;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;

 private:
  /// Shows what the server has last said of the group.
  void ShowGroup();
  void ShowMode(GameMode mode);
  void ShowTimeAndTerrain();
  // The next group for free flight begins with these.
  void KeepTime() const;
  void KeepTerrain() const;
  void ShowMatching() const;
  void ShowChat();
  void RefreshSendButton();

  // ---- what the player has chosen in the lists. Where he may not choose it, they show again what the group plays
  void OnMainModeChanged(bool forceChange);
  void OnSubModeChanged(bool forceChange);
  void OnGameTimeChanged(bool forceChange);
  void OnTerrainChanged(bool forceChange);
  void Choose(GameMode mode);

  // ---- the group's events
  void OnChatEvent(std::string nickName, std::string textContent);
  void OnGroupUpdateEvent();
  void OnLeaveGroupEvent();
  void OnDisconnectedFromRealtimeEvent();

  GameMode _gameMode{};  // the mode for which the server has the player's planes
  float _lastSendTime = -1e9f;
};

}  // namespace TarnGUI
