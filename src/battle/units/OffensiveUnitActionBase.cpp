#include "battle/units/OffensiveUnitActionBase.h"

OffensiveUnitActionBase::OffensiveUnitActionBase()
    : CannonFireParameters(std::make_shared<Dictionary>()), MissileFireParameters(std::make_shared<Dictionary>()) {}

void OffensiveUnitActionBase::BuildUnit(const DictionaryRef&, bool) { NotBuilt("OffensiveUnitActionBase.BuildUnit"); }
void OffensiveUnitActionBase::CannonFire_Base(const Ref<::UnitManager>&, const Ref<Tarn::CannonProperty>&, glm::vec3,
                                              const glm::quat&, int, bool) {
  NotBuilt("OffensiveUnitActionBase.CannonFire_Base");
}
void OffensiveUnitActionBase::MissileFire_Base(int, const Ref<::UnitManager>&, const Ref<Tarn::MissileProperty>&, float,
                                               glm::vec3, glm::vec3, const glm::quat&, const Ref<::UnitManager>&,
                                               bool) {
  NotBuilt("OffensiveUnitActionBase.MissileFire_Base");
}
