#pragma once
#include "engine/ui/Toggle.h"

/// Shows the whole toolkit, side by side: to be looked at after each change to widgets, theme or pieces.
class GalleryPage : public Component {
 public:
  void Show();

  /// Which of its parts is seen, from 0.
  Marked<int, &GalleryPage::Show> Tab{this, 0};
  /// The toggles for the parts, and the parts, in the same order.
  Ref<SceneObject> Tabs, Parts;
  /// Gets a copy of `SpriteCell` for each sprite that there is.
  Ref<SceneObject> Sprites, SpriteCell;

  void Awake() override;

 private:
  void AddSprites();
};
