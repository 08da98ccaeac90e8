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
  /// Of a point light: farther away is nothing of it. Of the sun: what has a lit material throws shadows on its like
  /// within this distance of the light's object; 0 is none.
  float Range = 10;
  /// Whom the sun's shadows follow, in place of the light's object.
  Ref<SceneObject> ShadowsAround;

  void OnEnable() override;
  void OnDisable() override;

  /// For the drawing code: makes the enabled ones known to all materials.
  static void Apply();
  /// Once a frame: finds out what lies in the shadow.
  static void DrawShadows();

 private:
  static std::vector<Light*>& All();  // the enabled ones
};
