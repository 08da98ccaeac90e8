#pragma once
#include "config/ResCost.h"
#include "config/planes/PlaneCategory.h"
#include "engine/type/Object.h"

/// How a plane reaches a player.
enum class PlaneAvailableLimit { unlock = 0, push = 1, gift = 2, lottery = 3 };
/// What opens a plane with `PlaneAvailableLimit::unlock`.
enum class PlaneUnlockType { level = 0, starNum = 1, achi = 2, medal = 3, free = 4, cashPackOnly = 5, gift = 6 };
/// Which list of technology prices counts.
enum class TechnologPriceSys { T1 = 0, T2 = 1 };

/// A plane as it stands in the catalogue.
class PlaneEtcInfo : public Object {
 public:
  int Id = 0;
  PlaneCategory Category = PlaneCategory::None;
  int Ord = 0;  // its place in lists

  PlaneAvailableLimit AvailableLimit = PlaneAvailableLimit::unlock;
  PlaneUnlockType UnlockType = PlaneUnlockType::level;
  int UnlockArg = 0;  // the level, stars or medals that it takes

  ResCost Price;
  int AdvPri = 0;  // in diamonds, to buy it before it is unlocked
  int PshPri = 0;  // while it is on offer
  int ActPri = 0;
  int GifPri = 0;  // as a gift for another player

  float Scale = 0;
  TechnologPriceSys TPS = TechnologPriceSys::T1;
  int PushOrder = 0;  // among the offers
  float TechPriceMult = 1;
  float EquipPriceMult = 1;
};
