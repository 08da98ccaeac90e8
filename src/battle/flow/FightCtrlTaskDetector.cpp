#include "battle/flow/FightCtrlTaskDetector.h"

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/FightCtrlTaskReportor.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"

namespace {

constexpr double CheckInterval = 0.5;
// Heights, in metres; and speeds as they are shown.
constexpr float Low = 15, High = 3995;
constexpr float Fast = 2000, Slow = 600;

}  // namespace

void FightCtrlTaskDetector::Start() {
  _nextCheck = Clock::Game() + CheckInterval;
  FightCtrlTaskReportor::Reset();
  _speedScale = CfgDataCollection::Get<MiscCfgData>()->Get("PlaneSpeedDisplayScale", 0.f);
  Messenger::AddListener("StartAerobatic", this, &FightCtrlTaskDetector::OnStartAerobatic);
}
void FightCtrlTaskDetector::OnDestroy() {
  Messenger::RemoveListener("StartAerobatic", this, &FightCtrlTaskDetector::OnStartAerobatic);
}

void FightCtrlTaskDetector::Update() {
  if (Clock::Game() <= _nextCheck) return;
  _nextCheck = Clock::Game() + CheckInterval;
  if (!Tarn::TimeEx::IsPaused() && !EnterAnimMgr::IsAnimPlaying()) Check();
}

void FightCtrlTaskDetector::Check() {
  const auto& unit = BattleContext::PlayerUnitManager;
  const bool flies = unit && unit->IsAlive();
  const float height = BattleContext::PlayerPosition().y;
  const float speed = flies ? unit->GetSpeed() * _speedScale : 0;
  const bool high = flies && height > High, low = flies && height < Low;
  const bool fast = flies && speed > Fast, slow = flies && speed < Slow;
  RecordTaskTime(high, 507);
  RecordTaskTime(low, 508);
  RecordTaskTime(fast, 509);
  RecordTaskTime(slow, 510);
  RecordTaskTime(low && fast, 517);
  RecordTaskTime(low && slow, 518);
  RecordTaskTime(high && fast, 519);
  RecordTaskTime(high && slow, 520);
}

/// A stretch counts when it is over.
void FightCtrlTaskDetector::RecordTaskTime(bool condition, int taskId) {
  double& start = _starts[taskId];
  if (condition && start <= 0) {
    start = Clock::Game();
  } else if (!condition && start > 0) {
    FightCtrlTaskReportor::OverrideRecordIfGreater(taskId, static_cast<int>(std::ceil(Clock::Game() - start)));
    start = 0;
  }
}

/// The tasks that count a manoeuvre, anywhere and close to the ground or high up.
struct ManoeuvreTasks {
  int Anywhere[2];
  int Low, High;
};
static ManoeuvreTasks TasksOf(AerobaticType type) {
  switch (type) {
    case AerobaticType::RollLeft:
    case AerobaticType::RollRight:
      return {{501, 504}, 511, 514};
    case AerobaticType::Climbout:
      return {{503, 506}, 512, 515};
    case AerobaticType::FlipFlop:
      return {{502, 505}, 513, 516};
    default:
      return {};
  }
}
void FightCtrlTaskDetector::OnStartAerobatic(AerobaticType aerobaticType) {
  FightCtrlTaskReportor::AddRecord(521, 1);
  const ManoeuvreTasks tasks = TasksOf(aerobaticType);
  if (!tasks.Low) return;
  for (const int task : tasks.Anywhere) FightCtrlTaskReportor::AddRecord(task, 1);
  if (!BattleContext::PlayerUnitManager) return;
  const float height = BattleContext::PlayerPosition().y;
  if (height < Low) FightCtrlTaskReportor::AddRecord(tasks.Low, 1);
  if (height > High) FightCtrlTaskReportor::AddRecord(tasks.High, 1);
}
