#include "battle/presentation/effects/plane/RudderAnimation.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/presentation/effects/plane/RudderAngleData.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "core/content/Loader.h"
#include "core/data/RegexPools.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/type/Log.h"

// ---------------------------------------------------------------- which part it is

void RudderAnimation::Recognition() {
  const std::string& name = Owner().Name;
  PlaneName = Owner().Root()->Name;
  IsLeft = IsUp = false;
  if (RegexPools::SpoilerRegex.Matches(name)) {
    RudderType = ::RudderType::Spoiler;
    IsUp = !name.ends_with('X');
    IsLeft = RegexPools::SpoilerLRegex.Matches(name) || !RegexPools::SpoilerRRegex.Matches(name);
    return;
  }
  if (RegexPools::TailVRegex.Matches(name)) {
    RudderType = ::RudderType::VerticalTrail;
    return;
  }
  IsLeft = name.ends_with('L');
  if (RegexPools::WingQRegex.Matches(name)) {
    RudderType = ::RudderType::FrontHorizontalTrail;
  } else if (RegexPools::WingMRegex.Matches(name)) {
    RudderType = ::RudderType::Wing;
  } else if (RegexPools::TailHRegex.Matches(name)) {
    RudderType = ::RudderType::HorizontalTrail;
  } else {
    RudderType = ::RudderType::None;
    Log::Error("RudderType is None " + PlaneName + " " + name);
  }
}

void RudderAnimation::Validate() {
  Recognition();
  if (Owner().GetAll<RudderAnimation>().size() > 1) {
    Log::Error("MultipleComponent : " + PlaneName + " " + Owner().Name);
  }
}

// ---------------------------------------------------------------- how far it turns

void RudderAnimation::Start() {
  if (!BattleManager::Exist()) return;
  const auto data = Loader::ScriptableConfigLoader<RudderAngleData>("RudderAngleData");
  if (!data) return;
  const auto angle = data->RudderAngles.find(PlaneName);
  if (angle == data->RudderAngles.end()) {
    Log::Error("PlaneRudderAngleDataMgr not contain : " + PlaneName);
  } else {
    SetUp(angle->second);
  }
  if (data->EnableSpeedDownEffect) ListenToSpeed();
}

void RudderAnimation::SetUp(const RudderAngle& rudderAngle) {
  if (RudderType == ::RudderType::VerticalTrail) _maxRotateAngleTail = rudderAngle.VerticalTrail;
  if (RudderType == ::RudderType::VerticalTrail || RudderType == ::RudderType::None) return;
  if (RudderType == ::RudderType::Spoiler) {
    for (const char* key : {"Angle", IsUp ? "Angle_Up" : "Angle_Down"}) {
      const auto found = rudderAngle.Spoiler.find(key);
      if (found != rudderAngle.Spoiler.end()) _speedDownAngle = found->second;
    }
    if (!IsLeft) _speedDownAngle.y = -_speedDownAngle.y;
    if (!IsUp) _speedDownAngle.x = -_speedDownAngle.x;
    return;
  }
  const bool isCanard = RudderType == ::RudderType::FrontHorizontalTrail;
  const auto& limits = isCanard                           ? rudderAngle.FrontHorizontalTrail
                       : RudderType == ::RudderType::Wing ? rudderAngle.Wing
                                                          : rudderAngle.HorizontalTrail;
  const auto take = [&](const char* key, float& limit, bool isMirrored) {
    if (const auto found = limits.find(key); found != limits.end()) limit = found->second;
    if (isMirrored) limit = -limit;
  };
  take("Wing", _maxRotateAngleWing, IsLeft);
  take("Tail", _maxRotateAngleTail, isCanard);
}

// ---------------------------------------------------------------- each frame

void RudderAnimation::OnSpeed(SpeedStatus status) { _speedDown = status == SpeedStatus::SpeedDown; }

void RudderAnimation::Update() {
  if (!BattleManager::Exist() || RudderType == ::RudderType::None) return;
  if (RudderType == ::RudderType::Spoiler) return Brake();

  const glm::vec2 input = EnterAnimMgr::IsAnimPlaying() ? glm::vec2(0) : FlightAcceleration::currentAcceleration();
  const float pitch = input.x, turn = input.y, frame = Clock::Frame();
  const auto approach = [&](float& angle, float target, float& velocity, float seconds) {
    angle = SmoothDampAngle(angle, target, velocity, seconds, frame);
  };
  if (RudderType == ::RudderType::VerticalTrail) {
    approach(_angleTail, -_maxRotateAngleTail * turn, _angleTailVelocity, 0.5f);
    return Owner().SetLocalEuler({0, _angleTail, 0});
  }
  approach(_angleWing, _maxRotateAngleWing * turn, _angleWingVelocity, 0.5f);
  approach(_angleTail, -_maxRotateAngleTail * pitch, _angleTailVelocity, 0.25f);
  Owner().SetLocalEuler({_angleTail + _angleWing, 0, 0});
}
void RudderAnimation::Brake() {
  _angleSpoiler = SmoothDamp(_angleSpoiler, _speedDown ? _speedDownAngle : glm::vec3(0), _angleSpoilerVelocity,
                             _speedDown ? 0.12f : 0.2f, Clock::Frame());
  Owner().SetLocalEuler(_angleSpoiler);
}

void RudderAnimation::OnDisable() {
  _speedDown = false;
  _angleSpoiler = _angleSpoilerVelocity = glm::vec3(0);
  _angleTail = _angleTailVelocity = _angleWing = _angleWingVelocity = 0;
  Owner().SetLocalEuler({0, 0, 0});
}
