/*
 * Tells by its hash code whether a display record is the local player's.
 */
#include "battle/flow/BattleDisplayUnit.h"

#include "core/HashCodeMgr.h"

bool BattleDisplayUnit::IsMyself() const { return HashCode == HashCodeMgr::PlayerHashCode; }
