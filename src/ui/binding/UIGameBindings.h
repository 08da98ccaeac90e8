#pragma once
#include "ui/binding/UIPictureBindings.h"
#include "ui/binding/ValueBindings.h"

// Pictures of planes, the logo, and other single things of the game.

namespace TarnGUI {
class HUDPage;
}

namespace UIBinding {

/// The large picture of a plane, in the size that it had before it was made smaller for its bundle.
class PlaneDisplayTextureBinding : public UIRawImageBinding {
 public:
  PlaneDisplayTextureBinding() { TextureCompressed = true; }

 protected:
  Ref<Texture> Load(const std::string& name) const override;
};

/// Shows a plane by its large picture, or another thing by its icon. `iconPath` leads to the name of either. On a
/// button it does nothing.
class ActivePlaneTextureBinding : public BooleanBinding {
 public:
  std::string iconPath;
  float imgScale = 1, planeScale = 1;

 protected:
  void ApplyNewValue(bool isPlane) override;
};

/// The sparks that some frames of players' pictures have: `Avatar_Box_1002` is frame 1002. Its object must have no
/// other children.
class AvatarBoxEffectBinding : public TextBinding {
 public:
  float scale = 1;

 protected:
  void ApplyNewValue(const std::string& frame) override;

 private:
  Ref<SceneObject> loadedGo;
};

/// A picture from a template behind the widget, which is there while the value is true.
class UIItemSelectedImageBinding : public BooleanBinding {
 public:
  std::string imgTemplateName;
  /// The picture's own size, unless it is set.
  glm::vec2 rectSize{0};

 protected:
  void ApplyNewValue(bool isSelected) override;

 private:
  Ref<SceneObject> selectedImg;
};

/// The game's logo in the player's language. It is hidden while a battle loads.
class GameLogoBinding : public Component {
 public:
  Ref<RawImage> Logo;

  void Validate() override;
  void Start() override;
};

/// Slides the list of quick commands open and shut.
class CommandListVisibleBinding : public OnWidget<BooleanBinding, Box> {
 protected:
  void ApplyNewValue(bool isVisible) override;
};

/// Stands on the cannon's button: when that goes away under the finger, the cannon must not fire on.
class CannonButtomDisableBinding : public Component {
 public:
  /// Defaults to the HUD page above.
  Ref<TarnGUI::HUDPage> HUDPage;

  void Validate() override;
  void OnDisable() override;
};

}  // namespace UIBinding
