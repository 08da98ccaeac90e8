#pragma once
#include "engine/ui/controls/Toggle.h"
#include "ui/binding/UIControlBindings.h"
#include "ui/pages/AbstractPage.h"

/// A line of the gallery's lists.
class GalleryRow : public UIBinding::ItemContext {
 public:
  UIBinding::Property<int> Place, Score;
  UIBinding::Property<std::string> Name;
};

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

  // ---- what all its bindings show: one slider, one switch and one text field
  UIBinding::Property<float> Share;
  UIBinding::Property<bool> On;
  UIBinding::Property<std::string> Word;

  // ---- what follows from them, for the bindings that show something else
  UIBinding::Property<int> Number, Index, Curve;
  UIBinding::Property<Color> Tint;
  UIBinding::Property<glm::vec2> Spot, Extent;
  UIBinding::Property<glm::vec3> Place, Turn, Zoom, Size;
  UIBinding::Property<std::string> Icon, Plane, Texture, Thing, Avatar, Team, Logo;
  UIBinding::Property<std::vector<UIBinding::OptionData>> Choices;
  UIBinding::Collection<GalleryRow> Pilots, Everybody;

  UIBinding::Property<int> Taps;
  void OnTap();
  void OnTapFor(const List& points);
  void OnHold(const List& isDown);
  /// Asked by switches and lists before they change.
  bool MayChange();

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

 private:
  void ShowValues(bool forceChange);
  void AddSprites();
};
