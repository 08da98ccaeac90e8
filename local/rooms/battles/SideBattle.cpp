#include "local/rooms/battles/SideBattle.h"

#include <cmath>

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "net/realtime/CloudMsgKey.h"

using Key = CloudMsgKey;

void SideBattle::CountDeath(BattleUnit& victim, BattleUnit*) { PointsAgainst(victim.Camp)++; }

bool SideBattle::IsDecided() const {
  if (InOvertime && Red != Blue) return true;
  if (std::max(Red, Blue) >= GameModeHelper::GetMaxScore(Mode)) return true;
  const auto isOut = [this](Camp side) {
    return std::ranges::all_of(Pilots,
                               [=](const Pilot& pilot) { return pilot.Side != side || pilot.Unit->Lives <= 0; });
  };
  return isOut(Camp::Red) || isOut(Camp::Blue);
}

Dictionary SideBattle::Info() const {
  Dictionary info = Battle::Info();
  info.Set(Key::RedScore, Red);
  info.Set(Key::BlueScore, Blue);
  return info;
}
Dictionary SideBattle::Outcome() const { return {{"Red", Red}, {"Blue", Blue}}; }

// ---------------------------------------------------------------- everybody for himself

/// The contest ends with the last plane.
bool RankedBattle::IsDecided() const {
  const auto isIn = [](const Pilot& pilot) { return pilot.Unit->Lives > 0; };
  return std::ranges::count_if(Pilots, isIn) <= 1;
}

/// In the order that clients show during the battle.
Dictionary RankedBattle::Outcome() const {
  const auto order = [this](const Pilot& pilot) {
    const BattleUnit& unit = *pilot.Unit;
    constexpr int kBehindAll = 3'600'000;
    const bool isOut = Mode == GameMode::REALTIME_ACT_SC && !unit.IsAlive();
    const int weight = isOut ? unit.DiedAt - kBehindAll : static_cast<int>(std::floor(unit.Score * 10));
    return std::tuple(-weight, std::round(unit.Damage * 100), unit.HashCode);
  };
  std::vector<const Pilot*> ranked;
  for (const Pilot& pilot : Pilots) ranked.push_back(&pilot);
  std::ranges::sort(ranked, {}, [&](const Pilot* pilot) { return order(*pilot); });
  Dictionary ranks;
  for (const Pilot* pilot : ranked) {
    ranks.Add(std::to_string(pilot->Unit->HashCode), static_cast<int>(ranks.Size()) + 1);
  }
  return ranks;
}

// ---------------------------------------------------------------- free flight

bool FreeFlight::IsDecided() const {
  const auto isGone = [](const Pilot& pilot) { return !pilot.IsReal || pilot.Where == Presence::GaveUp; };
  return std::ranges::all_of(Pilots, isGone);
}
