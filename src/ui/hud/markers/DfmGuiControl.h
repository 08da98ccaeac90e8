#pragma once
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

class Image;
class PlayerPlaneAction;

enum class DFMRingStatus { Idle = 0, Bringin = 1, Trace = 2, MoveBack = 3, Bringout = 4 };

/// The ring around the target that the player's plane follows by itself. It shows the time that is left, and ends the
/// following when the target leaves the middle of the screen.
class DfmGuiControl : public Component {
 public:
  static constexpr int LateOrder = 100;  // the cameras have moved by then
  static inline float dfmRingDis = 300;  // the ring's radius, in units of the interface
  /// 1: the ring waits for a target that has left it, instead of ending.
  static inline int DfmContinuousMode = 0;

  Ref<Image> dfmInTexture;
  Ref<Image> dfmOutTexture;
  /// Runs around the ring as time passes; its anchor lies in the middle.
  Ref<Image> shinyImage;
  Ref<SceneObject> shinyAnchor;

  void ChangeStatus(DFMRingStatus status);
  void UpdateDfmIn(float fill);
  static bool IsTargetInDfmRing(glm::vec3 place);

  void Awake() override;
  void Start() override;
  void LateUpdate() override;

 private:
  void OnShowDfmRing();
  void OnUnShowDfmRing();
  void BringIn();
  void Trace();
  void GoTo(glm::vec2 place, float placeTime, float scale, float scaleTime);
  void ShowLeftTime();
  void SetAlpha(float alpha);
  void SetScale(float scale);

  DFMRingStatus ringStatus = DFMRingStatus::Idle;
  double enterStatusTime = 0;
  float dfmFollowSustain = 0, dfmFollowLeftTime = 0;
  glm::vec3 moveVelocity{0};
  float scaleVelocity = 0;
  Tween _spark, _warning;  // these let images blink
};
