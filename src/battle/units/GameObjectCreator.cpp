#include "battle/units/GameObjectCreator.h"

#include "app/content/Loader.h"
#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/ai/units/AIControl.h"
#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/batteries/CannonBatteryHierarchyKeeper.h"
#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"
#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/stats/PropertyCfg.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "core/events/Messenger.h"
#include "core/math/VectorUtils.h"
#include "engine/object/Maths.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"

namespace {

/// Others may have sent it.
glm::vec3 ReadVector(const DictionaryRef& parameters, uint8_t key) {
  const auto vector = (*parameters)[key].As<glm::vec3>();
  if (!VectorUtils::IsValid(vector)) throw ArgumentError("a unit's place is no number");
  return vector;
}

/// A copy of a template of this name, where the record says, with its keeper.
template <class Keeper>
Ref<Keeper> Create(const char* name, const DictionaryRef& parameters) {
  const auto source = Loader::GameEctPrefabLoader(name);
  if (!source) Log::Error(std::string("There is no template ") + name + " for a unit.");
  const auto read = [&](uint8_t key) { return parameters->Has(key) ? ReadVector(parameters, key) : glm::vec3(0); };
  const auto made = Instantiate(source, read(CloudMsgKey::Position), Euler(read(CloudMsgKey::Rotation)));
  return made ? made->template Get<Keeper>() : nullptr;
}

}  // namespace

// ---------------------------------------------------------------- the player

Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(int planeId,
                                                                                             glm::vec3 position,
                                                                                             glm::vec3 eulerAngle,
                                                                                             int lifeCount) {
  const auto parameters = std::make_shared<Dictionary>(Dictionary{
      {CloudMsgKey::UnitType, Tarn::UnitType::Plane},
      {CloudMsgKey::ManType, Tarn::UnitManType::Player},
      {CloudMsgKey::Camp, Camp::Blue},
      {CloudMsgKey::NickName, UserProfile::Inst()->UserAlias},
      {CloudMsgKey::HashCode, HashCodeMgr::GetHashCode(Identifys::UserId())},
      {CloudMsgKey::Position, position},
      {CloudMsgKey::Rotation, eulerAngle},
      {CloudMsgKey::LifeCount, lifeCount},
  });
  AddPlayerProperties(planeId, *parameters);
  const auto keeper = CreateLocalPlayerPlane(parameters);
  if (keeper) keeper->UnitManager->BuildUnit(parameters);
  return keeper;
}

void GameObjectCreator::AddPlayerProperties(int planeId, Dictionary& parameters) {
  const auto weaponAttr = CfgDataCollection::GetWeaponAttrCfgData();
  const auto planeParameters = CfgDataCollection::GetPlaneParameterCfgData();
  const auto commonAttr = CfgDataCollection::GetPlaneCommonAttrCfgData();
  const auto premiums = CfgDataCollection::GetPremiumCfgData();
  const auto weapons = ProfileMgr::WeaponProfile();
  const bool inTutorial = BattleContext::GameMode == GameMode::TUTORIAL;

  const int activeCoat = ProfileMgr::CoatProfile()->GetActiveCoat(planeId);
  const int coat = inTutorial ? TutorialMgr::GetTutorialPlaneCoatId() : activeCoat;
  const auto coatAttr = New<CoatAttrWrapper>(activeCoat, CfgDataCollection::GetCoatAttrCfgData());
  const auto equipment = New<EquipmentAttrWrapper>(ProfileMgr::EquipmentProfile()->GetEquipmentRecordDic());
  const auto technologies = New<TechnologyParaWrapper>(ProfileMgr::TechnologyProfile()->GetTechRecordDic(planeId),
                                                       CfgDataCollection::GetTechAttrCfgData());
  const PremiumSnapshot premium = ProfileMgr::PremiumProfile()->Snapshot();

  const auto plane =
      PropertyCfg::ConfigPlaneProperty(planeId, coat, equipment, technologies, coatAttr, premium, planeParameters,
                                       commonAttr, CfgDataCollection::GetEquipmentAttrCfgData(), premiums);
  parameters.Set(CloudMsgKey::UnitProperty, plane);
  parameters.Set(CloudMsgKey::HP, plane->HP);

  const auto missile = [&](int id) {
    return PropertyCfg::ConfigMissileProperty(planeId, id, technologies, coatAttr, premium, weaponAttr, planeParameters,
                                              commonAttr, premiums, CfgDataCollection::GetMissileColliderSizeCfgData(),
                                              weapons, BattleContext::GameMode);
  };
  const auto cannon = [&](int id) {
    return PropertyCfg::ConfigCannonProperty(planeId, id, technologies, coatAttr, premium, weaponAttr, planeParameters,
                                             commonAttr, premiums, weapons);
  };
  const auto decoy = [&](int id) { return PropertyCfg::ConfigDecoyPropery(planeId, id, weaponAttr, weapons); };
  // The weapon that he has chosen, and the free one that follows when it is used up; often they are the same.
  const auto add = [&](WeaponType type, int tutorialWeapon, uint8_t key, uint8_t freeKey, const auto& make) {
    const int active = inTutorial ? tutorialWeapon : ProfileMgr::LocalUserProfile()->GetActiveWeapon(type);
    const int free = CfgDataCollection::GetWeaponPriceCfgData()->GetFreeWeapon(type);
    const auto property = make(active);
    parameters.Set(key, property);
    parameters.Set(freeKey, free == active ? property : make(free));
  };
  add(WeaponType::Missile, 13, CloudMsgKey::MissileProperty, CloudMsgKey::FreeMissileProperty, missile);
  add(WeaponType::MissileGr, 33, CloudMsgKey::MissileGrProperty, CloudMsgKey::FreeMissileGrProperty, missile);
  add(WeaponType::Cannon, 23, CloudMsgKey::CannonProperty, CloudMsgKey::FreeCannonProperty, cannon);
  add(WeaponType::Decoy, 43, CloudMsgKey::DecoyProperty, CloudMsgKey::FreeDecoyProperty, decoy);
}

Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::CreateLocalPlayerPlane(const DictionaryRef& parameters) {
  const int planeId = (*parameters)[CloudMsgKey::UnitProperty].As<Ref<Tarn::UnitProperty>>()->Id;
  const auto keeper = InstantiateLocalPlayerPlane(ReadVector(parameters, CloudMsgKey::Position),
                                                  Euler(ReadVector(parameters, CloudMsgKey::Rotation)));
  if (!keeper) return nullptr;
  BattleContext::SetPlayer(keeper->RootObj(), planeId);
  Messenger::Broadcast("LocalPlaneBorn", keeper->Root, MessengerMode::DontRequireListener);
  keeper->RootObj()->Name = std::to_string(planeId);
  if (CameraManager::Exist()) CameraManager::Inst()->mainCamera = keeper->MainCamera;
  return keeper;
}
Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::InstantiateLocalPlayerPlane(glm::vec3 position,
                                                                                     const glm::quat& rotation) {
  const auto made = Instantiate(Loader::GameEctPrefabLoader("Player"), position, rotation);
  if (!made) Log::Error("Player not exit ");
  return made ? made->Get<Tarn::PlayerPlaneHierarchyKeeper>() : nullptr;
}

// ---------------------------------------------------------------- units that no player flies

Ref<Tarn::UnitHierarchyKeeper> GameObjectCreator::CreateOfflineNpcUnit(const NpcUnitCreateInfo& createInfo) {
  const auto parameters = std::make_shared<Dictionary>(Dictionary{
      {CloudMsgKey::HashCode, createInfo.hashCode},
      {CloudMsgKey::UnitType, createInfo.unitType},
      {CloudMsgKey::AIId, createInfo.aiID},
      {CloudMsgKey::UnitFlag, createInfo.unitFlag},
      {CloudMsgKey::Camp, createInfo.camp},
      {CloudMsgKey::Position, createInfo.position},
      {CloudMsgKey::Rotation, EulerOf(createInfo.rotation)},
      {CloudMsgKey::ManType, Tarn::UnitManType::Npc},
  });
  const auto keeper = createInfo.unitType == Tarn::UnitType::Plane ? CreateOfflineNpcPlane(createInfo, parameters)
                                                                   : CreateOfflineGroundUnit(createInfo, parameters);
  if (keeper) keeper->UnitManager->BuildUnit(parameters);
  return keeper;
}

Ref<Tarn::UnitHierarchyKeeper> GameObjectCreator::CreateOfflineNpcPlane(const NpcUnitCreateInfo& createInfo,
                                                                        const DictionaryRef& parameters) {
  const int aiId = createInfo.aiID;
  const int planeId = createInfo.unitId;
  const auto mode = BattleContext::GameMode;
  const auto aiAttr = CfgDataCollection::GetAIPlaneAttrCfgData();
  const auto weaponAttr = CfgDataCollection::GetWeaponAttrCfgData();
  const auto planeParameters = CfgDataCollection::GetPlaneParameterCfgData();
  const auto commonAttr = CfgDataCollection::GetPlaneCommonAttrCfgData();

  const auto plane = PropertyCfg::ConfigNpcPlane_PlaneProperty(aiId, planeId, aiAttr, planeParameters, mode);
  parameters->Set(CloudMsgKey::NickName,
                  createInfo.alias.empty() ? LanguageManager::GetValue("EnemyPlane") : createInfo.alias);
  parameters->Set(CloudMsgKey::BindScore, createInfo.bindScore);
  parameters->Set(CloudMsgKey::UnitProperty, plane);
  parameters->Set(CloudMsgKey::HP, plane->HP);
  parameters->Set(CloudMsgKey::CannonProperty,
                  PropertyCfg::ConfigNpcPlane_CannonProperty(aiId, planeId, aiAttr, planeParameters, commonAttr, mode));
  parameters->Set(CloudMsgKey::MissileProperty,
                  PropertyCfg::ConfigNpcPlane_MissileProperty(aiId, planeId, false, weaponAttr, aiAttr,
                                                              CfgDataCollection::GetMissileColliderSizeCfgData(),
                                                              planeParameters, commonAttr, mode));
  parameters->Set(CloudMsgKey::DecoyProperty, PropertyCfg::ConfigNpcPlane_DecoyProperty(aiId, aiAttr, weaponAttr));
  return CreateNpcPlane(parameters);
}

Ref<Tarn::UnitHierarchyKeeper> GameObjectCreator::CreateOfflineGroundUnit(const NpcUnitCreateInfo& createInfo,
                                                                          const DictionaryRef& parameters) {
  const auto attr = CfgDataCollection::GetBaseGuardBattleUnitAttrCfgData();
  Ref<Tarn::UnitProperty> unit;
  const auto addUnit = [&] {
    parameters->Set(CloudMsgKey::UnitProperty, unit);
    parameters->Set(CloudMsgKey::HP, unit->HP);
  };
  switch (createInfo.unitType) {
    case Tarn::UnitType::Building:
      PropertyCfg::ConfigBuilding(createInfo.aiID, unit, attr);
      addUnit();
      return CreateNpcBuilding(parameters);
    case Tarn::UnitType::MissileBattery: {
      Ref<Tarn::MissileProperty> missile;
      PropertyCfg::ConfigMissileBattery(createInfo.aiID, unit, missile, attr,
                                        CfgDataCollection::GetPlaneCommonAttrCfgData());
      addUnit();
      parameters->Set(CloudMsgKey::MissileProperty, missile);
      return CreateNpcMissileBattery(parameters);
    }
    case Tarn::UnitType::CannonBattery: {
      Ref<Tarn::CannonProperty> cannon;
      PropertyCfg::ConfigCannonBattery(createInfo.aiID, unit, cannon, attr);
      addUnit();
      parameters->Set(CloudMsgKey::CannonProperty, cannon);
      return CreateNpcCannonBattery(parameters);
    }
    default:
      return nullptr;
  }
}

Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateNpcPlane(const DictionaryRef& parameters) {
  return Create<AIPlaneHierarchyKeeper>("NPC", parameters);
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateVirtualPlayerPlane(const DictionaryRef& parameters) {
  return CreateNpcPlane(parameters);
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateMirrorPlayerPlane(const DictionaryRef& parameters) {
  const auto keeper =
      InstantiateNpcPlane(ReadVector(parameters, CloudMsgKey::Position), ReadVector(parameters, CloudMsgKey::Rotation));
  if (keeper && keeper->Control) Destroy(keeper->Control);
  return keeper;
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::InstantiateNpcPlane(glm::vec3 position, glm::vec3 euler) {
  return CreateNpcPlane(
      std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::Position, position}, {CloudMsgKey::Rotation, euler}}));
}
Ref<Tarn::NpcBuildingHierarchyKeeper> GameObjectCreator::CreateNpcBuilding(const DictionaryRef& parameters) {
  return Create<Tarn::NpcBuildingHierarchyKeeper>("NPC_Building", parameters);
}
Ref<Tarn::MissileBatteryHierarchyKeeper> GameObjectCreator::CreateNpcMissileBattery(const DictionaryRef& parameters) {
  return Create<Tarn::MissileBatteryHierarchyKeeper>("NPC_MissileBattery", parameters);
}
Ref<Tarn::CannonBatteryHierarchyKeeper> GameObjectCreator::CreateNpcCannonBattery(const DictionaryRef& parameters) {
  return Create<Tarn::CannonBatteryHierarchyKeeper>("NPC_CannonBattery", parameters);
}

std::string GameObjectCreator::GetBossPrefabName(int bossId) {
  const bool known = bossId >= 1 && bossId <= 24;
  return "BOSS" + std::to_string(known ? (bossId - 1) % 8 + 1 : 1);
}
