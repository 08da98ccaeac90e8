/*
 * Fills a unit's record with the property objects that it fights with, worked out by PropertyCfg
 * from the config tables, and with its starting hit points. Player planes, planes flown by the
 * computer and ground units each have their own path. All of them store under CloudMsgKey keys,
 * from which the unit's action reads the objects back when it is built, as the batteries do with
 * CannonProperty and MissileProperty. HP is taken from the same property object that is stored as
 * UnitProperty, so the two agree at the start.
 */
#include "battle/units/UnitNumbers.h"

#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitType.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "net/realtime/CloudMsgKey.h"
#include "profiles/planes/WeaponProfile.h"

using Config = CfgDataCollection;
using Key = CloudMsgKey;

// The coat and technology wrappers are made once and go into the plane and its missiles and
// cannons alike, while the equipment goes into the plane's property only. The decoys take neither:
// their numbers come from the weapon table and the player's stock of weapons.
void UnitNumbers::AddPlayerPlane(Dictionary& record, const PlaneOutfit& outfit) {
  const auto weaponAttr = Config::Get<WeaponAttrCfgData>();
  const auto planeParameters = Config::Get<PlaneParameterCfgData>();
  const auto commonAttr = Config::Get<PlaneCommonAttrCfgData>();
  const auto premiums = Config::Get<PremiumCfgData>();
  const auto coat = New<CoatAttrWrapper>(outfit.CoatId, Config::Get<CoatAttrCfgData>());
  const auto equipment = New<EquipmentAttrWrapper>(outfit.Equipment);
  const auto technologies = New<TechnologyParaWrapper>(outfit.Technologies, Config::Get<TechAttrCfgData>());
  const int planeId = outfit.PlaneId;

  const auto plane =
      PropertyCfg::ConfigPlaneProperty(planeId, outfit.CoatId, equipment, technologies, coat, outfit.Premium,
                                       planeParameters, commonAttr, Config::Get<EquipmentAttrCfgData>(), premiums);
  record.Set(Key::UnitProperty, plane);
  // Hit points are a separate entry, so a reader of the record can have them without knowing the
  // type of the property.
  record.Set(Key::HP, plane->HP);

  // Serves both missile slots below: only the id tells an air missile from a ground one here. The
  // captures are references to locals, so this must not outlive the call.
  const auto missile = [&](int id) {
    return PropertyCfg::ConfigMissileProperty(
        planeId, id, technologies, coat, outfit.Premium, weaponAttr, planeParameters, commonAttr, premiums,
        Config::Get<MissileColliderSizeCfgData>(), outfit.Weapons, outfit.GameMode);
  };
  // Takes the same bonuses as the missiles, but neither a collider size nor the game mode.
  const auto cannon = [&](int id) {
    return PropertyCfg::ConfigCannonProperty(planeId, id, technologies, coat, outfit.Premium, weaponAttr,
                                             planeParameters, commonAttr, premiums, outfit.Weapons);
  };
  const auto decoy = [&](int id) { return PropertyCfg::ConfigDecoyPropery(planeId, id, weaponAttr, outfit.Weapons); };
  // The weapon that the player has chosen, and the free one that follows when it is used up; often they are the same.
  const auto add = [&](WeaponType type, uint8_t key, uint8_t freeKey, const auto& make) {
    // If the active weapon is 9 and the free one 5, make runs for both and each key gets its own
    // numbers. If both are 5, it runs once.
    const int active = outfit.ActiveWeapon(type), free = Config::Get<WeaponPriceCfgData>()->GetFreeWeapon(type);
    const auto property = make(active);
    record.Set(key, property);
    // The free key is filled in either case, so a reader need not fall back to the other key.
    record.Set(freeKey, free == active ? property : make(free));
  };
  add(WeaponType::Missile, Key::MissileProperty, Key::FreeMissileProperty, missile);
  add(WeaponType::MissileGr, Key::MissileGrProperty, Key::FreeMissileGrProperty, missile);
  add(WeaponType::Cannon, Key::CannonProperty, Key::FreeCannonProperty, cannon);
  add(WeaponType::Decoy, Key::DecoyProperty, Key::FreeDecoyProperty, decoy);
}

// Without an outfit, the AI id and the plane id together choose the numbers. No free weapons are
// stored, so code that reads a record must not expect the Free keys for a plane made here.
void UnitNumbers::AddNpcPlane(Dictionary& record, int aiId, int planeId, GameMode gameMode) {
  const auto aiAttr = Config::Get<AIPlaneAttrCfgData>();
  const auto weaponAttr = Config::Get<WeaponAttrCfgData>();
  const auto planeParameters = Config::Get<PlaneParameterCfgData>();
  const auto commonAttr = Config::Get<PlaneCommonAttrCfgData>();
  const auto missile = [&](bool atGround) {
    return PropertyCfg::ConfigNpcPlane_MissileProperty(aiId, planeId, atGround, weaponAttr, aiAttr,
                                                       Config::Get<MissileColliderSizeCfgData>(), planeParameters,
                                                       commonAttr, gameMode);
  };
  // The property comes before HP because the hit points are read from it.
  const auto plane = PropertyCfg::ConfigNpcPlane_PlaneProperty(aiId, planeId, aiAttr, planeParameters, gameMode);
  record.Set(Key::UnitProperty, plane);
  record.Set(Key::HP, plane->HP);
  record.Set(Key::CannonProperty,
             PropertyCfg::ConfigNpcPlane_CannonProperty(aiId, planeId, aiAttr, planeParameters, commonAttr, gameMode));
  record.Set(Key::MissileProperty, missile(false));
  // The second missile, the one for ground targets, is added in online modes only. In other modes
  // the key is absent from the record, not set to an empty property.
  if (GameModeHelper::IsOnlineMode(gameMode)) record.Set(Key::MissileGrProperty, missile(true));
  record.Set(Key::DecoyProperty, PropertyCfg::ConfigNpcPlane_DecoyProperty(aiId, aiAttr, weaponAttr));
}

// The PropertyCfg calls hand back their results through the Ref arguments, which start out null.
// Each branch has to fill unit, because its HP is read at the end. The weapon key depends on the
// type: a cannon battery gets CannonProperty, a missile battery MissileProperty.
void UnitNumbers::AddGroundUnit(Dictionary& record, int aiId, Tarn::UnitType type) {
  const auto attr = Config::Get<BaseGuardBattleUnitAttrCfgData>();
  Ref<Tarn::UnitProperty> unit;
  if (type == Tarn::UnitType::CannonBattery) {
    Ref<Tarn::CannonProperty> cannon;
    PropertyCfg::ConfigCannonBattery(aiId, unit, cannon, attr);
    record.Set(Key::CannonProperty, cannon);
  } else if (type == Tarn::UnitType::MissileBattery) {
    Ref<Tarn::MissileProperty> missile;
    PropertyCfg::ConfigMissileBattery(aiId, unit, missile, attr, Config::Get<PlaneCommonAttrCfgData>());
    record.Set(Key::MissileProperty, missile);
  } else {
    // Takes every type that is not a battery, so a new kind of armed ground unit needs a branch of
    // its own or it ends up without a weapon.
    PropertyCfg::ConfigBuilding(aiId, unit, attr);
  }
  record.Set(Key::UnitProperty, unit);
  record.Set(Key::HP, unit->HP);
}
