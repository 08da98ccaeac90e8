#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/render/effects/Gradient.h"

/// How the air of a scene looks. Curves and colours run from where the fog begins to where it is thickest.
class FogParam {
 public:
  Gradient FogColor;
  float FogStartDistance = 0;
  float FogEndDistance = 0;
  /// How much of what lies behind the fog hides.
  KeyCurve MixCure{{{.Time = 0, .Value = 0, .In = 1, .Out = 1}, {.Time = 1, .Value = 1, .In = 1, .Out = 1}}};
  Color SkyboxColor{1, 1, 1, 1};
  /// How dense water looks.
  KeyCurve WaterAlphaCure = MixCure;
};
