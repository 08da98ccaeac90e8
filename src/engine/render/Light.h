#pragma once
#include <vector>

#include "engine/object/Component.h"

enum class LightKind : uint8_t {
  Ambient,  // from everywhere, a little more from above
  Sun,      // along the object's z axis
  Point,    // from the object's place
};

/// Lights what has a lit material. One sun and four point lights count, those first enabled; ambient light adds up.
class Light : public Component {
 public:
  LightKind Kind = LightKind::Sun;
  ::Color Color{1, 1, 1, 1};
  float Strength = 1;
  /// How far a point light reaches. For the sun: how far from the light's object surfaces with a lit material throw
  /// shadows on each other; 0 is no shadows.
  float Range = 10;
  /// The object that the sun's shadows follow, in place of the light's own.
  Ref<SceneObject> ShadowsAround;

  void OnEnable() override;
  void OnDisable() override;

  /// For the drawing code: makes the enabled ones known to all materials.
  static void Apply();
  /// Once a frame: finds out what lies in the shadow.
  static void DrawShadows();

 private:
  static std::vector<Light*>& All();  // the enabled lights
};
