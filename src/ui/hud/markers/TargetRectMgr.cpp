#include "ui/hud/markers/TargetRectMgr.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "core/content/Loader.h"
#include "ui/hud/markers/FlagTargetRect.h"
#include "ui/hud/markers/ShipTargetRect.h"
#include "ui/hud/markers/TargetRect.h"
#include "ui/widgets/layout/CoveredLabels.h"

void TargetRectMgr::Construct() {
  constexpr int kAtFirst = 5;
  _template = Loader::TargetRectLoader();
  for (int i = 0; i < kAtFirst; i++) _availableTargetRects.push_back(Create());
}

Ref<TargetRect> TargetRectMgr::Create() {
  const auto mark = Instantiate(_template, &Owner());
  mark->Owner().SetActive(false);
  return mark;
}

Ref<TargetRect> TargetRectMgr::GetTargetRect(int hashCode) const {
  const auto found = _targetRects.find(hashCode);
  return found == _targetRects.end() ? nullptr : found->second;
}
void TargetRectMgr::RegisterFlag(const Ref<FlagHierarchyKeeper>& flag) {
  Instantiate(Loader::FlagTargetRectLoader(), &Owner())->InitTarget(flag);
}
Ref<ShipTargetRect> TargetRectMgr::RegisterShip(const Ref<Warship>& warship) {
  const auto mark = Instantiate(Loader::ShipTargetRectLoader(), &Owner());
  mark->InitTarget(warship);
  return mark;
}

void TargetRectMgr::LateUpdate() {
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (unit->IsMyself() || !unit->IsAlive() || _targetRects.contains(unit->HashCode)) continue;
    if (_availableTargetRects.empty()) _availableTargetRects.push_back(Create());
    const auto mark = _availableTargetRects.front();
    _availableTargetRects.pop_front();
    _targetRects[unit->HashCode] = mark;
    mark->Owner().SetActive(true);
    mark->InitTarget(unit);
  }
  std::erase_if(_targetRects, [&](const auto& entry) {
    const auto& mark = entry.second;
    if (mark->UpdateTargetRect()) return false;
    mark->UnLock();
    mark->Owner().SetActive(false);
    _availableTargetRects.push_back(mark);
    return true;
  });
  ClearTexts();
}

/// Of texts that overlap only one is shown: that of the plane that the player locks, or else of the nearest.
void TargetRectMgr::ClearTexts() {
  std::vector<std::pair<float, TargetRect*>> marks;
  for (const auto& [_, mark] : _targetRects) {
    if (mark->HasTexts()) marks.emplace_back(mark->Farness(), mark.Get());
  }
  HideCoveredLabels(std::move(marks), [](TargetRect& mark, bool isFree) { mark.FadeTexts(isFree); });
}
