#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

class CloudManager;
class SpriteRenderer;

/// One cloud of a battle's sky: a flat picture that turns to the viewer, and fades far away and close by.
class CloudController_Debug : public Component {
 public:
  /// When nothing fades it.
  float maxAlpha = 0.8f;
  Color color{1, 1, 1, 1};

  /// Done when it is this cloud's turn and it is in view.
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
  glm::vec3 position{INFINITY};  // where the viewer was when it last faced him

  static int OptimizeFrame;
};
