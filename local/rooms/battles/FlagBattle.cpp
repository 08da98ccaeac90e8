#include "local/rooms/battles/FlagBattle.h"

#include <glm/geometric.hpp>

#include "battle/flow/BattleFlagBase.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleCoordCfgData.h"
#include "engine/type/Error.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"

using Key = CloudMsgKey;
using Realtime::EventCode;

void FlagBattle::AddUnits() {
  constexpr int kRedBase = 31, kBlueBase = 32;
  const auto places = CfgDataCollection::Get<BaseGuardBattleCoordCfgData>();
  for (auto [flag, side, position] : {std::tuple(&_red, Camp::Red, kRedBase), {&_blue, Camp::Blue, kBlueBase}}) {
    const auto place = places->GetCoord(Terrain, position);
    if (!place) throw Error("This landscape has no places for flags.");
    flag->Side = side;
    flag->Home = place->Position;
    BringHome(*flag);
  }
}

Ref<BattleFlag> FlagBattle::Flag::Describe() const {
  const auto flag = New<BattleFlag>(Side, Place);
  flag->flagStatus = Status;
  flag->hashCode = Carrier;
  return flag;
}
Value FlagBattle::DescribeFlags() const { return List{_red.Describe(), _blue.Describe()}; }
void FlagBattle::Welcome(const Seat& seat) {
  const List bases{New<BattleFlagBase>(Camp::Red, _red.Home), New<BattleFlagBase>(Camp::Blue, _blue.Home)};
  Tell(seat, EventCode::UpdateBattleFlagBase, List{bases, bases});  // the second list is for their lights
  Tell(seat, EventCode::UpdateBattleFlag, DescribeFlags());
}

// ---------------------------------------------------------------- what becomes of flags

void FlagBattle::BringHome(Flag& flag) {
  flag.Status = BattleFlagStatus::AtTheBase;
  flag.Carrier = 0;
  flag.Place = flag.Home;
}

void FlagBattle::CountDeath(BattleUnit& victim, BattleUnit*) { Drop(victim); }
void FlagBattle::Abandon(BattleUnit& unit) { Drop(unit); }
void FlagBattle::Drop(const BattleUnit& carrier) {
  constexpr int kUntilHome = 30'000;
  Flag& flag = FlagAgainst(carrier.Camp);
  if (flag.Status != BattleFlagStatus::Moving || flag.Carrier != carrier.HashCode) return;
  flag.Status = BattleFlagStatus::Idle;
  flag.Carrier = 0;
  flag.Place = carrier.Place;
  flag.Place.y = std::max({carrier.Place.y, _red.Home.y, _blue.Home.y});
  flag.GoesHomeAt = Clock() + kUntilHome;
  Announce(EventCode::LossFlag, Dictionary{{Key::HashCode, carrier.HashCode}});
  Announce(EventCode::UpdateBattleFlag, DescribeFlags());
}
void FlagBattle::GoOn() {
  for (Flag* const flag : {&_red, &_blue}) {
    if (flag->Status != BattleFlagStatus::Idle || Clock() < flag->GoesHomeAt) continue;
    BringHome(*flag);
    Announce(EventCode::UpdateBattleFlag, DescribeFlags());
  }
}

// ---------------------------------------------------------------- what pilots ask for

bool FlagBattle::Do(BattleUnit& unit, uint8_t code) {
  constexpr float kReach = 300;
  Flag &own = FlagOf(unit.Camp), &other = FlagAgainst(unit.Camp);
  const auto reaches = [&](glm::vec3 place) { return glm::distance(unit.Place, place) <= kReach; };
  if (!unit.IsAlive() || unit.Type != Tarn::UnitType::Plane) return false;
  switch (code) {
    case EventCode::CaptureFlag:
      if (other.Status == BattleFlagStatus::Moving || !reaches(other.Place)) return false;
      other.Status = BattleFlagStatus::Moving;
      other.Carrier = unit.HashCode;
      unit.FlagsTaken++;
      return true;
    case EventCode::ReturnFlag:
      if (own.Status != BattleFlagStatus::Idle || !reaches(own.Place)) return false;
      BringHome(own);
      unit.FlagsReturned++;
      return true;
    case EventCode::CompletedCaptureFlag:
      if (other.Carrier != unit.HashCode || own.Status != BattleFlagStatus::AtTheBase) return false;
      if (!reaches(own.Home)) return false;
      BringHome(other);
      unit.FlagsWon++;
      PointsOf(unit.Camp)++;
      return true;
    default:
      throw Error("Players don't tell that.");
  }
}

void FlagBattle::HearRequest(const Seat& from, BattleUnit& unit, uint8_t code) {
  // The player's client has changed its flag already, so it has to hear how things are.
  if (!Do(unit, code)) return Tell(from, EventCode::UpdateBattleFlag, DescribeFlags());
  Announce(code, Dictionary{{Key::HashCode, unit.HashCode}});
  Announce(EventCode::UpdateBattleFlag, DescribeFlags());
}
