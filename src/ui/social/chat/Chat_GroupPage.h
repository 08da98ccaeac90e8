#pragma once
#include "ui/social/chat/Chat_Abstract.h"

namespace TarnGUI {

/// Groups that look for players.
class Chat_GroupPage : public Chat_Abstract {
 public:
  Property<std::string> ButtonText;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDestroy() override;
  void Update() override;
  /// Opens a group, or leads back to the player's own.
  void OnTapCreate();

 protected:
  void UpdateRealyMsg() override;
};

}  // namespace TarnGUI
