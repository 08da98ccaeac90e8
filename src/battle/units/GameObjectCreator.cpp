#include "battle/units/GameObjectCreator.h"

#include "battle/ai/units/AIControl.h"
#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitNumbers.h"
#include "battle/units/batteries/CannonBatteryHierarchyKeeper.h"
#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"
#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "config/modes/GameMode.h"
#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "core/content/Loader.h"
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

/// Throws for a vector that makes no sense: another client may have sent it.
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
  const bool inTutorial = BattleContext::GameMode == GameMode::TUTORIAL;
  UnitNumbers::AddPlayerPlane(parameters,
                              {.PlaneId = planeId,
                               .CoatId = ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId),
                               .Equipment = ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordDic(),
                               .Technologies = ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId),
                               .Premium = ProfileMgr::Get<PremiumProfile>()->Snapshot(),
                               .Weapons = ProfileMgr::Get<WeaponProfile>(),
                               .ActiveWeapon =
                                   [=](WeaponType type) {
                                     constexpr int kOfTutorial[] = {23, 13, 33, 43};
                                     return inTutorial ? kOfTutorial[static_cast<int>(type)]
                                                       : ProfileMgr::LocalUserProfile()->GetActiveWeapon(type);
                                   },
                               .GameMode = BattleContext::GameMode});
  if (!inTutorial) return;
  parameters.Get<Ref<Tarn::PlaneProperty>>(CloudMsgKey::UnitProperty)->CoatId = TutorialMgr::GetTutorialPlaneCoatId();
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
  const std::string& name = createInfo.alias;
  parameters->Set(CloudMsgKey::NickName, name.empty() ? LanguageManager::GetValue("EnemyPlane") : name);
  parameters->Set(CloudMsgKey::BindScore, createInfo.bindScore);
  UnitNumbers::AddNpcPlane(*parameters, createInfo.aiID, createInfo.unitId, BattleContext::GameMode);
  return CreateNpcPlane(parameters);
}

Ref<Tarn::UnitHierarchyKeeper> GameObjectCreator::CreateOfflineGroundUnit(const NpcUnitCreateInfo& createInfo,
                                                                          const DictionaryRef& parameters) {
  const auto type = createInfo.unitType;
  if (type > Tarn::UnitType::Building) return nullptr;
  UnitNumbers::AddGroundUnit(*parameters, createInfo.aiID, type);
  if (type == Tarn::UnitType::MissileBattery) return CreateNpcMissileBattery(parameters);
  if (type == Tarn::UnitType::CannonBattery) return CreateNpcCannonBattery(parameters);
  return CreateNpcBuilding(parameters);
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
