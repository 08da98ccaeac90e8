#pragma once
#include <deque>
#include <map>
#include <string>

#include "engine/object/Component.h"
#include "messaging/Messages.h"

/// Does what the game's servers tell the client: one command at each turn, in the order in which they came.
class CmdMessageHandler : public Component {
 public:
  /// A long command comes in parts, in any order.
  void ProcessSubCmdMessage(const Ref<SubCmdTextMessage>& message);
  void ProcessCmdMessage(const Ref<CmdTextMessage>& message);
  void OnUpdate();
  void HandleMsg(const Ref<CmdTextMessage>& message);
  void Clear();

 private:
  struct Parts {
    int Total = 0;
    std::map<int, Ref<SubCmdTextMessage>> All;  // by their places
  };

  std::map<std::string, Parts> _subCmdMsgs;  // by the command's id
  std::deque<Ref<CmdTextMessage>> msgQueue;
};
