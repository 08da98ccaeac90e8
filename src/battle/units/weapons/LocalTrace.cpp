#include "battle/units/weapons/LocalTrace.h"

#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "net/realtime/GameRoomMgr.h"

void LocalTrace::SetUp(const Ref<MissileTrace>& missileTrace, const Launch& launch) {
  _missileTrace = missileTrace;
  _launch = launch;
  _missileInitForward = missileTrace->Owner().Forward();
  _nowSpeed = launch.StartSpeed;
  _targetSpeed = {};
}

void LocalTrace::Trace(float flyTime, float deltaTime) {
  if (deltaTime <= 0) return;
  const bool homes = flyTime >= _launch.BeginRotateTime;
  if (homes || !LeavePlane(flyTime, deltaTime)) GainSpeed(flyTime);
  if (homes && HasTarget()) Home(deltaTime);
  SceneObject& missile = _missileTrace->Owner();
  missile.SetPosition(missile.Position() + missile.Forward() * (_nowSpeed * deltaTime));
}

void LocalTrace::FollowTarget() {
  if (HasTarget()) _targetSpeed.Follow(_launch.Target->Position());
}
bool LocalTrace::HasTarget() const { return _launch.Target && _launch.Target->Active(); }

bool LocalTrace::LeavePlane(float flyTime, float deltaTime) {
  SceneObject& missile = _missileTrace->Owner();
  const bool drops = flyTime < _launch.DownTime;
  if (drops) {
    const float speed = CfgDataCollection::Get<PlaneCommonAttrCfgData>()->MissileDownSpeed;
    missile.SetPosition(missile.Position() - missile.Up() * (speed * deltaTime));
  }
  if (_launch.RotateSpeed != glm::vec3(0)) {
    missile.SetRotation(missile.Rotation() * Euler(_launch.RotateSpeed * Clock::Frame()));
    _missileInitForward = missile.Forward();
  }
  return drops;
}

void LocalTrace::GainSpeed(float flyTime) {
  const Tarn::MissileProperty& missile = *_missileTrace->MissileProperty;
  // A missile that starts at its top speed, or faster, keeps that speed.
  const float seconds = (missile.Speed - _launch.StartSpeed) / missile.SpeedUp;
  const float passed = flyTime - _launch.DownTime;
  if (seconds > 0 && passed <= seconds) {
    _nowSpeed = EaseOutCubic(_launch.StartSpeed, missile.Speed, passed / seconds);
  }
}

void LocalTrace::Home(float deltaTime) {
  SceneObject& missile = _missileTrace->Owner();
  const glm::vec3 target = _launch.Target->Position();
  const glm::vec3 toTarget = target - missile.Position();
  const float topSpeed = _missileTrace->MissileProperty->Speed;
  const float seconds = topSpeed > 0 ? glm::length(toTarget) / topSpeed : 0;
  const glm::vec3 direction = Normal(toTarget + _targetSpeed.PerSecond() * seconds);
  // Measured before the missile turns: in a long frame it would turn to a target that has already got away.
  const float offNose = Angle(missile.Forward(), toTarget);
  if (direction != glm::vec3(0)) {
    missile.SetRotation(
        RotateTowards(missile.Rotation(), LookRotation(direction, missile.Up()), _launch.TraceAbility * deltaTime));
  }
  if (HasLostTarget(offNose)) SetTargetNull(true);
}

bool LocalTrace::HasLostTarget(float offNose) const {
  const float most = _missileTrace->MissileProperty->MaxRotateAngle;
  if (offNose > most || Angle(_missileTrace->Owner().Forward(), _missileInitForward) >= most) return true;
  const Ref<UnitManager> attacker = _missileTrace->Attacker;
  return !GameRoomMgr::IsOnlineGame() && (!attacker || !attacker->IsAlive());
}

void LocalTrace::SetTargetNull(bool needSendMsg) {
  _launch.Target = nullptr;
  _missileTrace->SetTaregtNullFromTrace(needSendMsg);
}

float LocalTrace::EaseOutCubic(float start, float end, float value) {
  const float v = value - 1;
  return (end - start) * (v * v * v + 1) + start;
}
