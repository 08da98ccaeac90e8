#include "ui/hud/markers/MiniMapManager.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flags/FlagHierarchyKeeper.h"
#include "battle/units/ships/Warship.h"
#include "config/modes/GameMode.h"
#include "core/content/Loader.h"
#include "core/content/SpriteCache.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/Image.h"

using Tarn::UnitType;

void MiniMapManager::Construct() { mapRadius = Get<Box>()->Size().x / 2; }

// ---------------------------------------------------------------- marks

static const char* SpriteOf(const UnitManager& unit) {
  switch (unit.UnitType) {
    case UnitType::Plane:
      return unit.IsBoss() ? "Map_Boss_Plane" : "Map_Enemy";
    case UnitType::CannonBattery:
    case UnitType::MissileBattery:
      return "Map_Anti-aircraft_gun";
    case UnitType::Building:
      return "Map_Base";
    default:
      return "";
  }
}

static void Show(const Ref<Image>& mark, const char* sprite) {
  const auto wanted = SpriteCache::Get(sprite);
  if (mark->Sprite == wanted) return;
  mark->Sprite = wanted;
  mark->SetNativeSize();
}

Ref<Image> MiniMapManager::Create(const Ref<SceneObject>& parent, bool isMate) const {
  const auto mark = Instantiate(Loader::UIPrefabLoader("MiniMapDummy"), parent)->Get<Image>();
  mark->Color = isMate ? MateColor : OppentColor;
  return mark;
}

Ref<Image> MiniMapManager::MarkOf(const Ref<UnitManager>& unit) {
  auto& mark = dummys[unit->HashCode];
  if (mark) return mark;
  const bool isMate = BattleContext::IsPlayerTeamate(unit->Camp);
  if (avaliableDummys.empty()) {
    mark = Create(OtherPlacer, isMate);
  } else {
    mark = avaliableDummys.back();
    avaliableDummys.pop_back();
    mark->Color = isMate ? MateColor : OppentColor;
    mark->SetEnabled(true);
  }
  Show(mark, SpriteOf(*unit));
  return mark;
}

// ---------------------------------------------------------------- places

glm::vec2 MiniMapManager::GetDummyPosition(glm::vec3 unitPosition, bool& onEdge) const {
  const glm::vec3 way = unitPosition - _center;
  const float yaw = glm::radians(_yaw);
  glm::vec2 place(way.x * std::cos(yaw) - way.z * std::sin(yaw), way.x * std::sin(yaw) + way.z * std::cos(yaw));
  const float distance = glm::length(place);
  onEdge = distance > DetectRadius;
  if (onEdge) place *= DetectRadius / distance;
  return place * (mapRadius / DetectRadius);
}

void MiniMapManager::Place(const Ref<Image>& mark, glm::vec3 position, float angle) const {
  constexpr float kAtEdge = 0.8f;
  bool onEdge = false;
  mark->Box().AnchoredPosition = GetDummyPosition(position, onEdge);
  mark->Owner().SetLocalScale(glm::vec3(onEdge ? kAtEdge : 1));
  mark->Owner().SetLocalEuler({0, 0, angle});
}

void MiniMapManager::LateUpdate() {
  const auto camera = CameraManager::Viewer();
  if (!camera) return;
  _center = camera->Owner().Position();
  _yaw = camera->Owner().Euler().y;
  const auto& player = BattleContext::PlayerUnitManager;
  MyDummy->SetEnabled(player && player->IsAlive());

  std::erase_if(dummys, [&](const auto& entry) {
    if (BattleContext::GetUnit(entry.first)) return false;
    entry.second->SetEnabled(false);
    avaliableDummys.push_back(entry.second);
    return true;
  });
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (unit->IsMyself() || (unit->IsBattery() && BattleContext::GameMode == GameMode::LABS_NAVAL_BATTLE)) continue;
    const auto place = unit->Root();
    Place(MarkOf(unit), place->Position(), unit->UnitType == UnitType::Plane ? _yaw - place->Euler().y : 0);
  }
  for (const Flag& flag : _flags) UpdateFlagState(flag);
  for (const auto& [mark, warship] : _shipKeepers) UpdateShipState(mark, warship);
}

// ---------------------------------------------------------------- flags and ships

void MiniMapManager::RegisterFlag(const Ref<FlagHierarchyKeeper>& flag) {
  const bool isMate = BattleContext::IsPlayerTeamate(flag->BattleFlag->camp);
  const Flag made{flag, Create(FlagPlacer, isMate), Create(FlagPlacer, isMate)};
  Show(made.Base, "Map_Base_Flag_2");
  _flags.push_back(made);
}

void MiniMapManager::UpdateFlagState(const Flag& flag) const {
  if (!flag.Keeper || !flag.Keeper->BattleFlag) return;
  const BattleFlag& state = *flag.Keeper->BattleFlag;
  const bool isAtBase = state.flagStatus == BattleFlagStatus::AtTheBase;
  const bool isLost = state.flagStatus == BattleFlagStatus::Idle;
  Show(flag.Mark, isAtBase ? "Map_Base_Flag" : isLost ? "Map_Area_Flag" : "Map_Flag");
  Place(flag.Mark, state.position);
  flag.Base->SetEnabled(!isAtBase);
  if (!isAtBase) Place(flag.Base, flag.Keeper->FlagBase->position);
}

void MiniMapManager::RegisterShip(const Ref<Warship>& warship) {
  const auto mark = Create(OtherPlacer, false);
  mark->Color = {1, 1, 1, 1};
  Show(mark, "Map_radar_ship");
  _shipKeepers.emplace_back(mark, warship);
}
void MiniMapManager::UpdateShipState(const Ref<Image>& mark, const Ref<Warship>& warship) const {
  const bool isShown = warship && warship->IsAlive;
  mark->SetEnabled(isShown);
  if (isShown) Place(mark, warship->Owner().Position());
}
