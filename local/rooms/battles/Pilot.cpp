#include "local/rooms/battles/Pilot.h"

#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/units/UnitNumbers.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/online/MatchAreaCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/asset/Json.h"
#include "local/Crowd.h"
#include "local/Goods.h"
#include "local/Rewards.h"
#include "local/rooms/RoomServer.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/PlayerTagManager.h"

using Config = CfgDataCollection;
using Key = CloudMsgKey;

// ---------------------------------------------------------------- players

static Dictionary CardOf(World& world, const Player& player) {
  Dictionary card = NameCard(world, player);
  card.Set(Key::PlayerTag, PlayerTagManager::Encode(player.Number));
  return card;
}

/// The planes and coats that the player has chosen in his group, as far as he owns them.
static void ChoosePlanes(const Player& player, Pilot& pilot) {
  const Value &planesTold = pilot.Choice[Key::PlaneIds], &coatsTold = pilot.Choice[Key::CoatIds];
  for (size_t i = 0; i < std::max<size_t>(planesTold.Size(), 1); i++) {
    const int told = planesTold[i].To(0), plane = OwnsPlane(player, told) ? told : PlaneProfile::BASE_PLANE;
    pilot.Planes.push_back(plane);
    pilot.Coats.push_back(CoatFor(player, plane, coatsTold[i].To(0)));
  }
  pilot.Card.Set(Key::PlaneIds, ToValue(pilot.Planes));
  pilot.Card.Set(Key::CoatIds, ToValue(pilot.Coats));
}

static Pilot SeatPlayer(World& world, const Player& player, const Match::Member& member) {
  Pilot pilot{.Player = player.Number, .IsReal = true, .HasMates = member.HasMates, .Choice = member.Record};
  constexpr uint8_t kSecret[] = {Key::Url, Key::Technology, Key::Equipment, Key::Premium, Key::Weapon};
  for (const auto& [key, value] : member.Record) {
    if (!std::ranges::count(kSecret, key.Byte)) pilot.Card.Set(key, value);
  }
  for (const auto& [key, value] : CardOf(world, player)) pilot.Card.Set(key, value);
  ChoosePlanes(player, pilot);
  pilot.Premium = PremiumsAt(player, world.Seconds());
  return pilot;
}

/// The weapon that the player has chosen, or the free one when none of it is left.
static int ActiveWeapon(const Pilot& pilot, const WeaponProfile& weapons, WeaponType type) {
  constexpr uint8_t kChosen[] = {Key::CannonId, Key::MissileId, Key::MissileGrId, Key::DecoyId};
  const int chosen = pilot.Choice.GetInt(kChosen[static_cast<size_t>(type)]);
  const bool isOwn = CfgDataUtils::GetWeaponType(chosen) == type && weapons.GetAmount(chosen) > 0;
  return isOwn ? chosen : Config::Get<WeaponPriceCfgData>()->GetFreeWeapon(type);
}

static void ArmPlayer(const Player& player, const Pilot& pilot, size_t life, Dictionary& numbers, GameMode mode) {
  const int plane = pilot.Planes[life];
  const auto weapons = New<WeaponProfile>();
  weapons->LoadProfile(player.Keys["MissileGr"].Text());
  for (const auto& [key, used] : pilot.WeaponsUsed) {  // in earlier lives
    const int id = NumberOf(key);
    if (!Config::Get<WeaponPriceCfgData>()->IsFreeWeapon(id)) weapons->SubWeaponAmount(id, used.To(0));
  }
  const auto equipment = New<EquipmentProfile>();
  equipment->LoadProfile(player.Keys["Equipment"].Text());
  const Value technologies = Read(player, "OwnerTechnology");
  UnitNumbers::AddPlayerPlane(numbers,
                              {.PlaneId = plane,
                               .CoatId = pilot.Coats[life],
                               .Equipment = equipment->GetEquipmentRecordDic(),
                               .Technologies = ReadNumbered<int>(technologies[std::to_string(plane)]),
                               .Premium = pilot.Premium,
                               .Weapons = weapons,
                               .ActiveWeapon = [&](WeaponType type) { return ActiveWeapon(pilot, *weapons, type); },
                               .GameMode = mode});
}

// ---------------------------------------------------------------- pilots of the services

/// The AI pilot that is closest in strength to the real players.
static int ChooseBrain(GameMode mode, float strength) {
  constexpr int kFirst = 20001, kLast = 20010;
  const auto power = [&](int aiId) {
    const auto pilot = Config::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(aiId);
    return static_cast<float>(mode == GameMode::REALTIME_VER_1V1 ? pilot->CombatPower1 : pilot->CombatPower2);
  };
  int best = kFirst;
  for (int aiId = kFirst; aiId <= kLast; aiId++) {
    if (std::abs(power(aiId) - strength) < std::abs(power(best) - strength)) best = aiId;
  }
  return best;
}

static Pilot SeatHired(World& world, const Player& player, GameMode mode, float factor) {
  const auto area = Config::Get<MatchAreaCfgData>()->GetMathAreaData(factor);
  Pilot pilot{.Player = player.Number, .Card = CardOf(world, player), .Where = Presence::Here};
  pilot.AIId = ChooseBrain(mode, factor * area->GetAIFactor());
  const auto numbers = Config::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(pilot.AIId);
  const int lives = GameModeHelper::IsMultiLife(mode) ? 3 : 1;
  for (int i = 0; i < lives; i++) pilot.Planes.push_back(numbers->GetPlaneId());
  for (const int plane : pilot.Planes) pilot.Coats.push_back(Config::Get<CoatCfgData>()->GetDefaultCoat(plane));
  pilot.Card.Set(Key::Level, area->GetLevel(mode));
  pilot.Card.Set(Key::Medal, area->GetMedal());
  pilot.Card.Set(Key::PlaneIds, ToValue(pilot.Planes));
  pilot.Card.Set(Key::CoatIds, ToValue(pilot.Coats));
  pilot.Card.Set(Key::CannonId, numbers->CannonID);
  pilot.Card.Set(Key::MissileId, numbers->MissileID);
  return pilot;
}

// ---------------------------------------------------------------- all of them

/// The average strength of the real players.
static float FactorOf(const Match& match, GameMode mode) {
  const uint8_t key = mode == GameMode::REALTIME_VER_1V1 ? Key::MatchFactor1 : Key::MatchFactor2;
  float sum = 0;
  int count = 0;
  for (const auto& member : match.Members) {
    const float factor = member.Record[key].To(0.f);
    if (!std::isfinite(factor) || factor <= 0) continue;
    sum += factor;
    count++;
  }
  return count > 0 ? sum / static_cast<float>(count) : 0;
}

std::vector<Pilot> SeatPilots(World& world, std::mt19937& random, const Match& match) {
  const auto mode = static_cast<GameMode>(match.Settings.Get<int>(Key::GameMode));
  const float factor = FactorOf(match, mode);
  std::vector<Pilot> pilots;
  const auto hire = [&](const Player& player, Camp side) {
    pilots.push_back(SeatHired(world, player, mode, factor));
    pilots.back().Side = side;
  };
  int actors = 0;
  for (const auto& member : match.Members) {
    const Player* const player = world.FindNumber(member.Player);
    const auto side = static_cast<Camp>(member.Camp);
    if (!player) continue;
    if (Crowd::Has(player->Number)) {
      hire(*player, side);
      continue;
    }
    pilots.push_back(SeatPlayer(world, *player, member));
    pilots.back().Side = side;
    pilots.back().ActorNr = ++actors;
  }

  // Nobody is in a battle twice.
  const auto stranger = [&]() -> const Player& {
    for (;;) {
      const int number = Crowd::First + static_cast<int>(random() % Crowd::Size);
      if (!std::ranges::count(pilots, number, &Pilot::Player)) return *world.FindNumber(number);
    }
  };
  const int seats = GameModeHelper::GetPlayerCount(mode);
  const auto fill = [&](Camp side, int count) {
    for (auto free = count - std::ranges::count(pilots, side, &Pilot::Side); free > 0; free--) hire(stranger(), side);
  };
  Crowd::Make(world);
  if (GameModeHelper::IsNullCampMode(mode)) {
    fill(Camp::Null, seats);
  } else if (!GameModeHelper::IsFreeMode(mode)) {
    fill(Camp::Blue, seats / 2);
    fill(Camp::Red, seats / 2);
  }
  std::ranges::stable_sort(pilots, std::greater(), &Pilot::Side);
  int hired = UnitActorNrMgr::MinActorNr;
  for (Pilot& pilot : pilots) {
    if (!pilot.IsReal) pilot.ActorNr = ++hired;
  }
  return pilots;
}

void Arm(World& world, Pilot& pilot, GameMode mode) {
  BattleUnit& unit = *pilot.Unit;
  const size_t life = static_cast<size_t>(unit.Deaths) % pilot.Planes.size();
  unit.Numbers = {};
  if (pilot.IsReal) {
    ArmPlayer(*world.FindNumber(pilot.Player), pilot, life, unit.Numbers, mode);
  } else {
    UnitNumbers::AddNpcPlane(unit.Numbers, pilot.AIId, pilot.Planes[life], mode);
  }
  unit.PlanesFlown.push_back(pilot.Planes[life]);
}
