#include "battle/flow/FightCtrlTaskDetector.h"

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/FightCtrlTaskReportor.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "config/tasks/DeedType.h"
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
  using enum DeedType;
  RecordTaskTime(high, HighStretch);
  RecordTaskTime(low, LowStretch);
  RecordTaskTime(fast, FastStretch);
  RecordTaskTime(slow, SlowStretch);
  RecordTaskTime(low && fast, LowFastStretch);
  RecordTaskTime(low && slow, LowSlowStretch);
  RecordTaskTime(high && fast, HighFastStretch);
  RecordTaskTime(high && slow, HighSlowStretch);
}

/// A stretch counts when it is over.
void FightCtrlTaskDetector::RecordTaskTime(bool condition, DeedType stretch) {
  double& start = _starts[stretch];
  if (condition && start <= 0) {
    start = Clock::Game();
  } else if (!condition && start > 0) {
    const int seconds = static_cast<int>(std::ceil(Clock::Game() - start));
    FightCtrlTaskReportor::OverrideRecordIfGreater(static_cast<int>(stretch), seconds);
    start = 0;
  }
}

static void Count(DeedType manoeuvre) { FightCtrlTaskReportor::AddRecord(static_cast<int>(manoeuvre), 1); }

/// The deeds for which a manoeuvre counts: anywhere, and close to the ground or high up.
struct ManoeuvreDeeds {
  DeedType Anywhere[2], Low, High;
};
static std::optional<ManoeuvreDeeds> DeedsOf(AerobaticType type) {
  using enum DeedType;
  switch (type) {
    case AerobaticType::RollLeft:
    case AerobaticType::RollRight:
      return ManoeuvreDeeds{{Roll, RollToo}, LowRoll, HighRoll};
    case AerobaticType::Climbout:
      return ManoeuvreDeeds{{Climbout, ClimboutToo}, LowClimbout, HighClimbout};
    case AerobaticType::FlipFlop:
      return ManoeuvreDeeds{{BackRoll, BackRollToo}, LowBackRoll, HighBackRoll};
    default:
      return {};
  }
}
void FightCtrlTaskDetector::OnStartAerobatic(AerobaticType aerobaticType) {
  Count(DeedType::AnyManoeuvre);
  const auto deeds = DeedsOf(aerobaticType);
  if (!deeds) return;
  for (const DeedType deed : deeds->Anywhere) Count(deed);
  if (!BattleContext::PlayerUnitManager) return;
  const float height = BattleContext::PlayerPosition().y;
  if (height < Low) Count(deeds->Low);
  if (height > High) Count(deeds->High);
}
