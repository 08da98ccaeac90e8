#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

class Clip;
class ClipPlayer;
class DramaAnimClipAttr;

/// What a film tells of itself.
enum class DramaAnimEvtType {
  StartFadein = 0,
  FinishFadein = 1,
  StartFadeout = 2,
  FinishFadeout = 3,
  StartDisplayMsg = 4
};

/// Plays films, one after the other: clips that move the movie camera around an object. Meanwhile the battle waits.
/// Whoever has prepared the films starts each one; after the last, the player's own camera returns. "DramaAnimEvt"
/// tells of each moment, "MovieCameraAnimFinishClip" of the end.
class MovieCameraAnimator : public Component {
 public:
  /// Made when there is none.
  static Ref<MovieCameraAnimator> Inst();

  /// Replaces the films that still wait.
  void PrepareAnimQueue(const std::vector<std::string>& names);
  bool HasNext() const;
  /// Without an object the film plays around the middle of the world.
  void PlayNext(const Ref<SceneObject>& bindTrans = nullptr);
  bool IsPlaying() const;
  /// Fades the film out, and ends it.
  void Skip();
  /// Ends the film at once, and drops those that still wait.
  void Stop();

  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  static Ref<Clip> GetAnimationClip(const std::string& name);
  Routine WaitAnimFinish();
  Routine WaitSkipFinish();
  void Tell(DramaAnimEvtType evt) const;
  void FinishClip();
  void ReturnCamera();

  static inline Weak<MovieCameraAnimator> _inst;
  Ref<ClipPlayer> _animation;
  Ref<SceneObject> _actor;  // what clips move; the camera hangs below it
  Ref<SceneObject> bindTrans;
  std::deque<std::string> clipQueue;
  Ref<DramaAnimClipAttr> _film;  // the one that plays
  bool _hasCamera = false;
};
