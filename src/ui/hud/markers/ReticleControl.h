#pragma once
#include <glm/vec3.hpp>

#include "engine/ui/layout/Box.h"

class Image;
class PlayerPlaneAction;
namespace Tarn {
class PlayerPlaneHierarchyKeeper;
}

/// The sight of the player's plane: where its shots go, how it rolls, and where the horizon lies.
class ReticleControl : public Component {
 public:
  /// The cameras have moved by then.
  static constexpr int LateOrder = 100;

  Ref<Box> AimLevelTrans;    // stays level with the horizon
  Ref<Box> AimReticleTrans;  // points far ahead
  Ref<Box> AimCenter;        // just in front of the nose
  Ref<Image> AimDFM;         // shown when the plane may follow its target
  glm::vec3 Pos1{0, 0, 900}, Pos2{0, 0, 135};

  /// Called by scripts a few times a second. Shows whether the plane may follow its target.
  void RotateAim();

  void Start() override;
  void LateUpdate() override;

 private:
  bool IsShown() const;
  void Place(const Ref<Box>& part, glm::vec3 ahead, float higher) const;
  Routine RotateAim_Real(bool canDFM);

  Ref<Tarn::PlayerPlaneHierarchyKeeper> _keeper;
  bool _lastCanDFM = false;
};
