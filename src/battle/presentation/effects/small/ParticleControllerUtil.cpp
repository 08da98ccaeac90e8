#include "battle/presentation/effects/small/ParticleControllerUtil.h"

#include <algorithm>

#include "battle/presentation/effects/small/ParticleUnit.h"

static auto IsNamed(const std::string& name, int index) {
  return [&name, index](const Ref<ParticleUnit>& unit) { return unit->unitName == name && unit->subIndex == index; };
}

bool ParticleControllerUtil::Init(const Ref<ParticleUnit>& unit) {
  if (!unit) return false;
  if (unit->isUnique) ClearAllSameUnit(unit);
  list.push_back(unit);
  return true;
}

void ParticleControllerUtil::ClearAllSameUnit(const Ref<ParticleUnit>& unit) {
  // They are destroyed at once. Each takes itself out of the list then: later, it would take out the new one.
  while (const auto same = GetUnit(unit->unitName, unit->subIndex)) DestroyNow(Ref<SceneObject>(&same->Owner()));
}
bool ParticleControllerUtil::Delete(const Ref<ParticleUnit>& unit) {
  const auto found = std::ranges::find_if(list, IsNamed(unit->unitName, unit->subIndex));
  if (found == list.end()) return false;
  list.erase(found);
  return true;
}

Ref<ParticleUnit> ParticleControllerUtil::GetUnit(const std::string& name, int index) {
  const auto& list = Inst()->list;
  const auto found = std::ranges::find_if(list, IsNamed(name, index));
  return found == list.end() ? nullptr : *found;
}
bool ParticleControllerUtil::Play(const std::string& name, int index) {
  const auto unit = GetUnit(name, index);
  return unit && (unit->Play(), true);
}
bool ParticleControllerUtil::Stop(const std::string& name, int index) {
  const auto unit = GetUnit(name, index);
  return unit && (unit->Stop(), true);
}
bool ParticleControllerUtil::IsPlaying(const std::string& name, int index) {
  const auto unit = GetUnit(name, index);
  return unit && unit->IsPlaying();
}
