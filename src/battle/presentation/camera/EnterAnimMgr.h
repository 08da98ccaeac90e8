#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class Clip;
class ClipPlayer;

/// Flies the player's plane into the picture at each of its starts. Meanwhile plane and camera hang below nodes that a
/// clip moves.
class EnterAnimMgr : public Component {
 public:
  static constexpr int LateOrder = -2;  // before `PlayerEnterAnimTrigger`, which needs the plane back in its place
  enum class AnimState { None = 0, Playing = 1 };

  // ---- what the clips move
  Ref<SceneObject> actorTrans;
  Ref<SceneObject> unitTrans;    // takes the plane,
  Ref<SceneObject> cameraTrans;  // and this the node of its cameras
  std::vector<Ref<Clip>> playerAnimClips;

  /// None outside of battles.
  static Ref<EnterAnimMgr> Inst();
  static bool IsAnimPlaying();
  bool IsPlaying() const;
  /// Seconds of game time since the last entry began.
  float PlayedTime() const;
  int PlayerAnimClipsCount() const;

  /// The first clip stands in for one that is not there.
  void PlayPlayerBeginAnim(int clipIdx);
  void PlayPlayerBeginAnimRandom();
  void FinishPlayerBeginAnim();
  void ResetHierarchy();

  void Awake() override;
  void Update() override;
  void LateUpdate() override;
  void OnDestroy() override;

 private:
  void Attach(const Ref<SceneObject>& player);
  void Detach();

  static inline Weak<EnterAnimMgr> _inst;
  Ref<ClipPlayer> myAnimation;
  Ref<SceneObject> playerParent, cameraParent, _cameraOffset;
  float nearClipPlaneBackup = 0;
  double begainPlayTime = 0;
  AnimState animState = AnimState::None;
};
