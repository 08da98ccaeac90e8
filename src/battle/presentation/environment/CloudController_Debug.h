#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

class CloudManager;
class SpriteRenderer;

/// One cloud of a battle's sky: a flat picture that turns to the viewer, and fades far away and close by.
class CloudController_Debug : public Component {
 public:
  /// How opaque the cloud is when nothing fades it.
  float maxAlpha = 0.8f;
  Color color{1, 1, 1, 1};

  /// Does something only when it is this cloud's turn, and the cloud is in view.
  void DoUpdate(const Ref<SceneObject>& camTrans, int frameCount);
  /// A cloud has its turn every so many frames.
  static void SetOptimizeFrame(int optimizeFrame);

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Start() override;

 private:
  void Face(const SceneObject& viewer);
  void CatchUp();

  Ref<SpriteRenderer> cloud;
  Ref<CloudManager> manager;
  int recordCloundId = 0;
  glm::vec3 position{INFINITY};  // where the viewer was when the cloud last turned to him

  static int OptimizeFrame;
};
