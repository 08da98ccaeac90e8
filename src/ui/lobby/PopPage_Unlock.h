#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Shows which function ("func") has opened to the player, and where he finds it from now on: its icon flies there.
class PopPage_Unlock : public AbstractPage {
 public:
  Property<std::string> FuncName, Icon;

  // In seconds.
  float showTime = 2;
  float moveTime = 1;
  float bgAnimDelayTime = 0.5f;
  float bgAnimTime = 0.5f;
  glm::vec2 initAnchorPos{0, 224};
  KeyCurve iconCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  KeyCurve bgCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  // Parts of the template, which may be missing.
  Ref<Box> iconRect;
  Ref<CanvasGroup> bg;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnFinishDismiss() override;
  /// Does nothing while something still moves.
  void OnTapClose() override;
  /// Starts the lesson of a new function, if it has one.
  void CheckTutorial(const std::string& funcName);

 private:
  void FlyToButton();
  void FlyToPlace();
  bool IsFlying() const;
  void Land();
  /// Called half-way: the buttons there make room.
  void Notify();
  void MakeRoom();
  glm::vec2 GetTargetAnchorPos(glm::vec2 screenPos) const;

  std::string unlockFuncName;
  int unlockSibling = 0;  // of the button among those of the main page; below 0 for what has its place elsewhere
  glm::vec2 TargetAnchorPos{0};
  double animStartTime = 0;
  float halfMoveTime = 0;
};

}  // namespace TarnGUI
