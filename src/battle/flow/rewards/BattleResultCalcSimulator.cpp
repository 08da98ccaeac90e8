#include "battle/flow/rewards/BattleResultCalcSimulator.h"

#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/flow/status/BattleStatus_Online.h"

DictionaryRef BattleResultCalcSimulator::CalcBattleResult_Offline(const Ref<BattleStatus_Offline>&) {
  NotBuilt("BattleResultCalcSimulator.CalcBattleResult_Offline");
  return std::make_shared<Dictionary>();
}
DictionaryRef BattleResultCalcSimulator::CalcBattleResult_Online(const std::string&, Ref<BattleStatus>& status) {
  NotBuilt("BattleResultCalcSimulator.CalcBattleResult_Online");
  status = New<BattleStatus_Online>();
  return std::make_shared<Dictionary>();
}
