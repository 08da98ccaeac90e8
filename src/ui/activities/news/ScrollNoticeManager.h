#pragma once
#include "core/MonoSingleton.h"
#include "engine/ui/layout/Box.h"

class Image;
class Text;

namespace TarnGUI {

/// A line of news over the main page and that of the lucky chests: who has won a plane. It stands on the bar's object.
class ScrollNoticeManager : public MonoSingleton<ScrollNoticeManager> {
 public:
  /// The text. At x = 0 it begins at the bar's right end.
  Ref<Box> scrollTxtRect;
  /// Units a second.
  float scrollSpeed = 100;

  void OnBroadcast();

 protected:
  void Construct() override;

 private:
  Routine ShowNews();

  TaskHandle _task;
};

}  // namespace TarnGUI
