#pragma once
#include <set>

#include "engine/net/GrowingPause.h"
#include "ui/social/chat/Chat_Abstract.h"

namespace TarnGUI {

/// Groups that look for players.
class Chat_GroupPage : public Chat_Abstract {
 public:
  Property<std::string> ButtonText;

  void OnCreate() override;
  void OnBringIn() override;
  void Update() override;
  /// Opens a group, or leads back to the player's own.
  void OnTapCreate();
  /// Subscribes again after the connection was missing or broken; ever less often while the server can't be reached.
  void StayInformed();

 protected:
  bool IsComplete() const override;
  void UpdateRealyMsg(int& index) override;
  bool HasNews() override;

 private:
  static constexpr double kPause = 3;  // in seconds
  GrowingPause _pause{kPause};
  double _nextAttempt = 0;
  std::set<std::string> _known;  // the groups that there were at the last look
};

}  // namespace TarnGUI
