#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/lists/FakeMgr.h"

namespace TarnGUI {

/// A tab of the chat. Its list scrolls to each new row, unless the player is reading older ones.
class Chat_Abstract : public AbstractPage {
 public:
  Ref<ScrollView> ScrollRect;
  Ref<::TarnGUI::FakeMgr> FakeMgr;
  /// The button that leads back to the newest row; shown while the player reads older ones.
  Ref<CanvasGroup> ToBottomImage;
  /// Whether there are no rows, and the server has none either.
  Property<bool> IsEmpty;

  void OnCreate() override;
  void Update() override;
  /// Fills the list anew.
  void UpdateMsg();
  void OnTapOneClick();

 protected:
  /// Whether the server has sent all that it has.
  virtual bool IsComplete() const = 0;
  /// Adds all rows to the list, from place `index` on, and sets `index` to their end.
  virtual void UpdateRealyMsg(int& index) = 0;
  /// Whether the last row is new since the last call.
  virtual bool HasNews();
  void ShowNewest();

  /// Whether these rows have yet to be shown: then the list scrolls to the newest one in any case.
  bool _isFirstShown = true;

 private:
  void KeepNewest();

  bool _showsNewest = false;
  float _height = 0;  // of the part that is seen
};

}  // namespace TarnGUI
