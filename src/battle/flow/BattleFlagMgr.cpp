/*
 * Keeps the flags and their bases, and plays out the capture rules where no server does.
 * UpdateFlag hands a moving flag to Carry and any other to Wait. A flag thus goes from its base to
 * a carrier, and from him either home with a score or, if he is lost, to the ground, where both
 * sides can reach it. The views share these flag objects, so a position written here moves the
 * mark.
 */
#include "battle/flow/BattleFlagMgr.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagView.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"

std::vector<Ref<BattleFlag>> BattleFlagMgr::flags;
std::vector<Ref<BattleFlagBase>> BattleFlagMgr::flagBases;

/// Where a server decides, the mode's own templates show the flags.
template <class View, class T>
static void Show(const std::vector<Ref<T>>& all) {
  if (BattleContext::IsOnlineMode()) return;
  // Each call makes new marks and removes none, so hand a list over once per battle.
  for (const auto& one : all) View::Create(one);
}
void BattleFlagMgr::SyncFlagList(const std::vector<Ref<BattleFlag>>& flagList) {
  flags = flagList;
  Show<BattleFlagView>(flags);
}
void BattleFlagMgr::SyncFlagBaseList(const std::vector<Ref<BattleFlagBase>>& flagBaseList) {
  flagBases = flagBaseList;
  Show<BattleFlagBaseView>(flagBases);
}
void BattleFlagMgr::Clear() {
  flags.clear();
  flagBases.clear();
}

template <class T>
static Ref<T> Find(const std::vector<Ref<T>>& all, Camp camp) {
  const auto found = std::ranges::find_if(all, [&](const auto& one) { return one->camp == camp; });
  return found == all.end() ? nullptr : *found;
}
// Every camp but Blue has Blue for its enemy, Camp::Null included.
static Camp EnemyOf(Camp camp) { return camp == Camp::Blue ? Camp::Red : Camp::Blue; }

Ref<BattleFlag> BattleFlagMgr::GetBattleFlag(Camp camp) { return Find(flags, camp); }
Ref<BattleFlag> BattleFlagMgr::GetEnemyBattleFlag(Camp myCamp) { return Find(flags, EnemyOf(myCamp)); }
Ref<BattleFlagBase> BattleFlagMgr::GetBattleFlagBase(Camp camp) { return Find(flagBases, camp); }
Ref<BattleFlagBase> BattleFlagMgr::GetEnemyBattleFlagBase(Camp myCamp) { return Find(flagBases, EnemyOf(myCamp)); }

bool BattleFlagMgr::IsUnitCapturingFlag(const Ref<UnitManager>& unitManager) {
  const auto flag = unitManager ? GetEnemyBattleFlag(unitManager->Camp) : nullptr;
  // The hash code alone would not do: it stays on the flag after a drop or a return, so the status
  // has to confirm it.
  return flag && flag->flagStatus == BattleFlagStatus::Moving && flag->hashCode == unitManager->HashCode;
}

// ---------------------------------------------------------------- what happens to flags without a server

static void Tell(Camp camp, const char* what) {
  if (TextManager::Exist()) TextManager::Inst()->ShowCommandInfo(EnumName(camp) + what, 0);
}
static glm::vec3 PlaceOf(const UnitManager& unit) { return unit.Root()->Position(); }
static bool IsNear(glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 30; }
static void BringHome(BattleFlag& flag) {
  flag.flagStatus = BattleFlagStatus::AtTheBase;
  // Flag and base are 50 apart while IsNear reaches 30. A plane at the base's own point can score
  // but does not touch the flag there.
  if (const auto base = BattleFlagMgr::GetBattleFlagBase(flag.camp))
    flag.position = base->position + glm::vec3(0, 50, 0);
}

/// The flag moves above its carrier, who scores at his own base while his own flag is there.
static void Carry(BattleFlag& flag) {
  const auto carrier = BattleContext::GetUnit(flag.hashCode);
  // A carrier who has left the unit list counts like a dead one. The flag keeps its last position
  // and waits there.
  if (!carrier || !carrier->IsAlive()) {
    flag.flagStatus = BattleFlagStatus::Idle;
    return Tell(flag.camp, " 方旗帜散落战场!");
  }
  const glm::vec3 place = PlaceOf(*carrier);
  flag.position = place + glm::vec3(0, 15, 0);
  const auto base = BattleFlagMgr::GetBattleFlagBase(carrier->Camp);
  const auto own = BattleFlagMgr::GetBattleFlag(carrier->Camp);
  // When both sides carry each other's flag, neither can score until one of the flags is back.
  if (!base || !own || own->flagStatus != BattleFlagStatus::AtTheBase || !IsNear(place, base->position)) return;
  BringHome(flag);
  Tell(carrier->Camp, " 完成一次得分!");
}

static bool MayTouch(const UnitManager& unit) {
  if (!unit.IsAlive()) return false;
  // Each unit is judged by one client: Npc units by the master, others by the client they belong
  // to.
  return unit.UnitManType == Tarn::UnitManType::Npc ? BattleContext::IsMasterClient() : unit.IsMyself();
}
/// Enemies take a flag that waits, friends bring it back. The last one who touches it decides.
static void Wait(BattleFlag& flag) {
  // Read once, before the loop changes the status. If an enemy and then a friend touch a dropped
  // flag in one frame, the enemy takes it, and the friend still brings it home if he is near the
  // enemy's place.
  const bool isDropped = flag.flagStatus == BattleFlagStatus::Idle;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || !MayTouch(*unit) || !IsNear(PlaceOf(*unit), flag.position)) continue;
    const bool isFriend = unit->Camp == flag.camp;
    if (isFriend && !isDropped) continue;
    flag.hashCode = unit->HashCode;
    if (isFriend) {
      BringHome(flag);
      Tell(unit->Camp, " 方旗帜回到基座!");
    } else {
      flag.flagStatus = BattleFlagStatus::Moving;
      flag.position = PlaceOf(*unit);
      Tell(flag.camp, isDropped ? " 方旗帜被敌人捡起!" : " 方旗帜被夺取!");
    }
  }
}

void BattleFlagMgr::UpdateFlag() {
  // A flag taken in this call starts to follow its carrier in the next one.
  for (const auto& flag : flags) flag->flagStatus == BattleFlagStatus::Moving ? Carry(*flag) : Wait(*flag);
}
