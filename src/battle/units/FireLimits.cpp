#include "battle/units/FireLimits.h"

#include <algorithm>

#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"

using Key = CloudMsgKey;
using Realtime::EventCode;

bool FireLimits::Pace::Take(double now, double interval, double most) {
  Ahead = std::max(0.0, Ahead - (now - std::exchange(Last, now)));
  if (Ahead + interval > most) return false;
  Ahead += interval;
  return true;
}

bool FireLimits::TakeBullet(const Dictionary& numbers, double now) {
  const auto cannon = numbers[Key::CannonProperty].As<Ref<Tarn::CannonProperty>>();
  return cannon && _bullets.Take(now, cannon->SparkInterval, 1);
}

/// `Pace::Take` for a weapon that has to be loaded, and may be used up.
static bool TakeLoaded(auto& pace, const auto& weapon, double loadTime, bool isHired, double now) {
  const bool needsStock = !isHired && !CfgDataCollection::Get<WeaponPriceCfgData>()->IsFreeWeapon(weapon->Id);
  if (needsStock && weapon->Count < 1) return false;
  constexpr int kHaste = 2;
  if (!pace.Take(now, isHired ? loadTime / kHaste : loadTime, 4 * loadTime)) return false;
  if (needsStock) weapon->Count--;
  return true;
}

bool FireLimits::Take(uint8_t eventCode, const Dictionary& numbers, int weaponId, bool isHired, double now) {
  if (eventCode == EventCode::MissileFire) {
    const auto missile = Find<Tarn::MissileProperty>(numbers, weaponId);
    const bool isAtGround = CfgDataUtils::GetWeaponType(weaponId) == WeaponType::MissileGr;
    constexpr int kPlaces = 2;  // below the wings: each is loaded by itself
    Pace& pace = isAtGround ? _missilesAtGround : _missiles;
    return missile && TakeLoaded(pace, missile, missile->ReloadTime / kPlaces, isHired, now);
  }
  if (eventCode == EventCode::DecoyFire) {
    const auto decoy = Find<Tarn::DecoyProperty>(numbers, weaponId);
    return decoy && TakeLoaded(_decoys, decoy, decoy->ColdTime, isHired, now);
  }
  constexpr double kTap = 0.2;
  return eventCode != EventCode::ReleaseColorSmoke || _smoke.Take(now, kTap, 2);
}

bool FireLimits::Show(uint8_t eventCode, double now) {
  constexpr double kInterval = 0.2, kMost = 6;
  return eventCode == EventCode::CannonFire || _shown.Take(now, kInterval, kMost);  // a burst has to end, too
}
