#pragma once
#include "engine/ui/Toggle.h"
#include "ui/pages/AbstractPage.h"

/// Shows the whole toolkit, side by side: to be looked at after each change to widgets, theme or pieces.
class GalleryPage : public TarnGUI::AbstractPage {
 public:
  void ShowPart();

  /// Which of its parts is seen, from 0.
  Marked<int, &GalleryPage::ShowPart> Tab{this, 0};
  /// The toggles for the parts, and the parts, in the same order.
  Ref<SceneObject> Tabs, Parts;
  /// Gets a copy of `SpriteCell` for each sprite that there is.
  Ref<SceneObject> Sprites, SpriteCell;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapClose();

 private:
  void AddSprites();
};
