#pragma once
#include <array>

#include "battle/presentation/effects/plane/SpeedListener.h"

class LineRenderer;
class Material;
enum class AerobaticType;

enum class TrailType { TL = 0, TR = 1 };
enum class TrailStatus { InAerobatics = 0, AerobaticsEnding = 1, AerobaticsEnd = 2 };

/// The vapour behind a wing tip: a ribbon along the way that the tip has flown. It remembers that way as a ring of
/// places, and takes its points so that it is about as long at any speed.
class TrailRender : public SpeedListener {
 public:
  static constexpr int LateOrder = 10;  // after all that moves planes and cameras

  Ref<::Material> lineMaterial;
  // How far the player's trails bend to each other, and how strongly they show.
  float curvePro = 0.35f, toCenterPro = 0.25f;
  float maxTargetAlphaScale = 1.5f, minTargetAlphaScale = 0, normalTargetAlphaScale = 1;
  float toMaxSmoothTime = 1, toMinSmoothTime = 2;

  bool isAutoPilot = false;  // the plane flies itself: no trail then
  TrailType trailType = TrailType::TL;
  TrailStatus aerobaticStauts = TrailStatus::AerobaticsEnd;
  Ref<TrailRender> otherTRender;  // at the other wing tip
  Ref<SceneObject> PointTargets;  // whose way it shows
  SpeedStatus curSpeedStatus = SpeedStatus::Normal;

  /// Call it once the object hangs at its wing tip.
  void Init(bool isPlayer);
  void ChangeSpeedStatus(SpeedStatus newStatus);

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  void OnShowAutopilot(bool shown);
  void OnStartAerobatic(AerobaticType type);
  void OnEndingAerobatic(AerobaticType type, float endingTime);

  void FreshPoints();
  void FindPartner();
  void FreshColors();
  void FreshSpeedPro();
  void Lay();
  /// Point `index` of the way, and where the player sees it.
  glm::vec3 GetPos(int index) const;
  glm::vec3 GetPosByIndex(int index, glm::vec3 right, float viewAngle) const;
  float Bend() const;

  static constexpr int framesCount = 30;
  std::array<glm::vec3, framesCount> framePositions{};
  int realFramesCount = 0, nowFramesIndex = 0;
  float speedPro = 1;

  Ref<LineRenderer> _line;
  float curAlphaScale = 1, targetAlphaScale = 1, alphaScaleVelocity = 0, alphaScaleSmoothTime = 1;
  float aerobaticEndingTime = 0, aerobaticEndingUsedTime = 0;
  bool _isPlayer = false, _inited = false;
};
