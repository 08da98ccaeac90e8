#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Here the guide speaks to the player, gives him something, and asks for his name.
class GuideMiscPage : public AbstractPage {
 public:
  enum Answers { Continue = 0, Accept = 1, Rename = 2 };

  Property<std::string> Message, NewAlias;
  /// Gifts; 0 is none.
  Property<int> GoldVal, DiamondVal, PowerFragmentVal;
  /// One of `Answers`: what the player can do.
  Property<int> State;
  /// The buttons, of which one is shown, and all that is to be read.
  Ref<Box> btnRect, panel;

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;

  void ComeToTop();
  void RefreshMsg(const std::string& msg);
  /// Only the answer can be touched, and what belongs to it.
  void UpdateState();
  /// The player can type at once, over the name that he has.
  void BeginName();

  // ---- each answer raises "InteractGuideMiscPage"
  void OnTapAccept();
  void OnTapContinue();
  /// Only once the server has taken the name.
  void OnTapChangeAlias();
  void BroadcastInteract();
};

}  // namespace TarnGUI
