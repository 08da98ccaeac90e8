#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/lists/FakeMgr.h"

namespace TarnGUI {

/// A tab of the chat. Its list follows the newest row, as long as the player looks at that.
class Chat_Abstract : public AbstractPage {
 public:
  Ref<ScrollView> ScrollRect;
  Ref<::TarnGUI::FakeMgr> FakeMgr;
  /// The way back to the newest row, for who reads older ones.
  Ref<CanvasGroup> ToBottomImage;
  /// There is no row, and the server has none.
  Property<bool> IsEmpty;

  void OnCreate() override;
  void Update() override;
  /// Fills the list anew.
  void UpdateMsg();
  void OnTapOneClick();

 protected:
  /// The server has told all that it has.
  virtual bool IsComplete() const = 0;
  /// Adds all rows to the list, from place `index` on, which becomes their end.
  virtual void UpdateRealyMsg(int& index) = 0;
  /// The newest row has come since the list last went there.
  virtual bool HasNews();
  void ShowNewest();

 private:
  bool _isFirstShown = true;
};

}  // namespace TarnGUI
