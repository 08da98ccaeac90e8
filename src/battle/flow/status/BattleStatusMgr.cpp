#include "battle/flow/status/BattleStatusMgr.h"

Ref<BattleStatus> BattleStatusMgr::BattleStatus;
