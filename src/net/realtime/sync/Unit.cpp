#include "net/realtime/sync/Unit.h"

Unit::Unit() : UnitData(std::make_shared<Dictionary>()) {}

bool Unit::IsAlive() const { return HP > 0; }
void Unit::UpdateUnitData(const DictionaryRef&) { NotBuilt("Unit.UpdateUnitData"); }
