#pragma once
#include <string>

#include "engine/object/SceneObject.h"

/// Paints the model of a plane.
class PlaneMaterialLoader : public Component {
 public:
  // The models that stand in for it far away.
  std::string Lod1Path, Lod2Path;

  void Load(const std::string& matName, bool highQualityTexture, bool showPilot, bool combineMesh);
  void LoadGlass(const std::string& matName, bool inHangar);
  /// Whether it throws shadows, and shows those of others.
  void SetAIRenderer(bool watching);
};
