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
  /// There is no row, as far as the server can be asked.
  Property<bool> IsEmpty;

  void OnCreate() override;
  void OnDismiss() override;
  void Update() override;
  /// Fills the list anew.
  void UpdateMsg();
  void OnTapOneClick();

 protected:
  /// The server of what is listed can be reached.
  virtual bool Online() const = 0;
  /// Adds all rows to the list.
  virtual void UpdateRealyMsg() = 0;
  void ShowNewest();

 private:
  bool _isFirstShown = true;
};

}  // namespace TarnGUI
