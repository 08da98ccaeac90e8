#pragma once
#include "config/ResCost.h"
#include "ui/social/chat/Chat_Message.h"

namespace TarnGUI {

/// Everybody reads what is written here. Some lines a day are free, each further one has its price.
class Chat_WorldPage : public Chat_Message {
 public:
  /// The hint in the empty field, which also says if the player may not write yet.
  Property<std::string> Hint;
  Property<int> FreeCount, TotalFreeCount;
  Property<bool> IsFree;
  Property<std::string> ChatCostIcon;
  Property<int> ChatCostValue;
  Property<bool> IsEnoughMoney;

  void OnCreate() override;
  void OnBringIn() override;
  void Update() override;
  void OnTapSend();

 protected:
  void UpdateRealyMsg(int& index) override;
  bool IsComplete() const override;

 private:
  ResCost _chatCost;
};

}  // namespace TarnGUI
