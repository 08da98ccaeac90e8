#pragma once
#include "core/components/RotateSceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/Image.h"

/// A point on the radar. It lights up when the sweep passes it, and moves elsewhere afterwards.
class RadarPointTwinkling : public Component {
 public:
  Ref<::Image> Image;
  KeyCurve easeType{{{0, 0}, {0.33f, 0.8f}, {0.66f, 0.2f}, {1, 1}}};

  /// How fast the sweep turns, in degrees a second.
  void Init(float speed);
  void PlayTween();
  /// Seconds into a turn at which the sweep passes it.
  float PlayTime() const { return playTime; }

  void OnEnable() override;
  void OnDisable() override;

 private:
  void ResetPos();
  float GetAngle() const;
  void Finish();

  bool isPlaying = false;
  float playTime = 0, rotateSpeed = 0;
  Tween tween;
};

/// The radar that turns while the server looks for a match.
class MatchRadarController : public Component {
 public:
  Ref<RotateSceneObject> rotateGo;
  std::vector<Ref<RadarPointTwinkling>> twinklingArr;

  void Awake() override;
  void OnEnable() override;
  void Update() override;

 private:
  float lapTime = 0, intervalTime = 0;
};
