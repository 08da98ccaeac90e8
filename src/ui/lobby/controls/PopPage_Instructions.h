#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class PopPage_Instructions;

/// A command that the player may add to those that he can give in battles.
class InstructionItem : public ItemContext {
 public:
  Property<std::string> ItemImage, ItemText;
  Property<bool> ItemIsOn;
  Weak<PopPage_Instructions> likeInst;

  /// Commands are numbered from 1 on.
  void SetItemInfo(int idx);
  /// Whether its switch may be turned.
  bool ClickBinding();
};

/// Lets the player choose up to four commands. Two more are always there.
class PopPage_Instructions : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<InstructionItem> ItemGrid;

  int GetIsOnCnt() const;
  /// Shows the commands, then which of them are chosen.
  void DisplayItem();
  void SetInstruction();
  /// Stores whether one is chosen, by its row.
  void RecordInstruction(int index, bool isOn);

  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapClose() override;

 private:
  static constexpr int Choices = 10;
};

}  // namespace TarnGUI
