#include "battle/units/ships/Warship.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/missions/NavalBattleController.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitProperty.h"
#include "battle/units/batteries/CannonBatteryControl.h"
#include "battle/units/batteries/MissileBatteryControl.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "config/bases/LabWeaponAttrCfgData.h"
#include "config/modes/GameMode.h"
#include "core/HashCodeMgr.h"
#include "core/TransformHelper.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Renderer.h"
#include "net/realtime/CloudMsgKey.h"
#include "text/LanguageManager.h"
#include "ui/hud/markers/MiniMapManager.h"
#include "ui/hud/markers/Radar.h"
#include "ui/hud/markers/ShipTargetRect.h"
#include "ui/hud/markers/TargetRect.h"
#include "ui/hud/markers/TargetRectMgr.h"

void Warship::Validate() {
  if (!waterWave) waterWave = Tarn::TransformHelper::FindChild(&Owner(), "WaterWave");
}
void Warship::Awake() {
  cannonAiArr = Owner().GetAllInChildren<CannonBatteryControl>(true);
  missileAiArr = Owner().GetAllInChildren<MissileBatteryControl>(true);
  Messenger::AddListener("UnitDestroy", this, &Warship::OnUnitDestroy);
}

// ---------------------------------------------------------------- batteries

void Warship::Init(const std::string& warshipCode, int cannonLev, int missileLev) {
  NickName = LanguageManager::GetValue(warshipCode);
  const auto ships = CfgDataCollection::Get<LabWeaponAttrCfgData>();
  BuildCannons(ships->GetCannonAmount(warshipCode), cannonLev);
  BuildMissiles(ships->GetMissileAmount(warshipCode), missileLev);
  IsAlive = true;
  if (TargetRectMgr::Exist()) shipTargetRect = TargetRectMgr::Inst()->RegisterShip(this);
  if (Radar::Exist()) Radar::Inst()->RegisterShip(this);
  if (MiniMapManager::Exist()) MiniMapManager::Inst()->RegisterShip(this);
  CallEvery(&Warship::DetectRadar, 0, 0.5f);
}

/// Calls `build` for the first parts; the others have no turret on this ship.
template <class T, class F>
static void UseParts(const std::vector<Ref<T>>& parts, int amount, F build) {
  for (int i = 0; i < static_cast<int>(parts.size()); i++) {
    SceneObject& part = parts[i]->Owner();
    if (i < amount) {
      build(part);
    } else {
      part.SetActive(false);
    }
  }
}

void Warship::BuildCannons(int amount, int grade) {
  UseParts(cannonAiArr, amount, [&](SceneObject& part) {
    Ref<Tarn::UnitProperty> unit;
    Ref<Tarn::CannonProperty> cannon;
    PropertyCfg::ConfigWarshipCannonBattery(grade, unit, cannon);
    BuildBattery(part, std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::AIId, grade},
                                                               {CloudMsgKey::UnitType, Tarn::UnitType::CannonBattery},
                                                               {CloudMsgKey::UnitProperty, unit},
                                                               {CloudMsgKey::HP, unit->HP},
                                                               {CloudMsgKey::CannonProperty, cannon}}));
  });
}
void Warship::BuildMissiles(int amount, int grade) {
  UseParts(missileAiArr, amount, [&](SceneObject& part) {
    Ref<Tarn::UnitProperty> unit;
    Ref<Tarn::MissileProperty> missile;
    PropertyCfg::ConfigWarshipMissileBattery(grade, unit, missile, CfgDataCollection::Get<MissileColliderSizeCfgData>(),
                                             CfgDataCollection::Get<PlaneCommonAttrCfgData>(),
                                             CfgDataCollection::Get<WeaponAttrCfgData>(), BattleContext::GameMode);
    BuildBattery(part, std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::AIId, grade},
                                                               {CloudMsgKey::UnitType, Tarn::UnitType::MissileBattery},
                                                               {CloudMsgKey::UnitProperty, unit},
                                                               {CloudMsgKey::HP, unit->HP},
                                                               {CloudMsgKey::MissileProperty, missile}}));
  });
}
void Warship::BuildBattery(SceneObject& part, const DictionaryRef& parameters) {
  parameters->Set(CloudMsgKey::HashCode, HashCodeMgr::GetHashCode());
  parameters->Set(CloudMsgKey::ManType, Tarn::UnitManType::Npc);
  parameters->Set(CloudMsgKey::Camp, Camp::Red);
  parameters->Set(CloudMsgKey::NickName, NickName);
  const auto unit = part.Get<UnitManager>();
  unit->BuildUnit(parameters);
  childrenUnitList.push_back(unit);
}

// ---------------------------------------------------------------- marks

void Warship::DetectRadar() {
  const bool isBefore =
      BattleContext::GameMode == GameMode::LABS_NAVAL_BATTLE && !NavalBattleController::IsCreatedEnemyNPC();
  if (isBefore || BattleManager::IsMoviePlaying()) {
    return SwitchDisplayRadar(DisplayRadar::AllHide);
  }
  if (sinking || !BattleContext::Player) return;
  constexpr float kFar = 4000;
  const bool isFar = glm::distance(BattleContext::PlayerPosition(), Owner().Position()) > kFar;
  SwitchDisplayRadar(isFar ? DisplayRadar::ShipRadar : DisplayRadar::UnitRadar);
}
/// Set each time, since marks of batteries may be new.
void Warship::SwitchDisplayRadar(DisplayRadar radarType) {
  if (shipTargetRect) shipTargetRect->SetVisiable(radarType == DisplayRadar::ShipRadar);
  if (!TargetRectMgr::Exist()) return;
  for (const auto& battery : childrenUnitList) {
    const auto mark = TargetRectMgr::Inst()->GetTargetRect(battery->HashCode);
    if (mark) mark->SetVisiable(radarType == DisplayRadar::UnitRadar);
  }
}

// ---------------------------------------------------------------- its end

void Warship::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (std::erase(childrenUnitList, unit) == 0 || !childrenUnitList.empty()) return;
  IsAlive = false;
  Messenger::Broadcast(MSG_WarshipDestroy, Ref<Warship>(this), unit, MessengerMode::DontRequireListener);
  Messenger::Broadcast("RemoveWarshipFromGroup", Ref<SceneObject>(&Owner()), MessengerMode::DontRequireListener);
  CallLater(&Warship::DelaySinking, 2);
  ChangeToDestroyMaterial();
  UnitsAudioHelper::PlayClip("PlayerPlane_exp", Owner().Position());
  ExplosionManager::BoatExplosion(Owner().Position(), Owner().Rotation());
}
void Warship::ChangeToDestroyMaterial() {
  if (waterWave) waterWave->SetActive(false);
  for (const auto& renderer : Owner().GetAllInChildren<Renderer>(true)) renderer->Material = DestroyMat;
}

constexpr float kSinkSpeed = 3, kHeight = 20;
constexpr glm::vec3 kHeel{-1, 0, 2.5f};  // degrees in a second: stern first, and over to one side

void Warship::DelaySinking() {
  sinking = true;
  disappearTime = Clock::Real() + kHeight / kSinkSpeed;
}
void Warship::Update() {
  if (!sinking) return;
  Owner().SetPosition(Owner().Position() - Owner().Up() * (kSinkSpeed * Clock::Frame()));
  Owner().SetRotation(Owner().Rotation() * Euler(kHeel * Clock::Frame()));
  if (Clock::Real() < disappearTime) return;
  sinking = false;
  Destroy(&Owner());
}
