#include "config/events/OARewardTaskPeriod.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "server/player/ProfileUtils.h"

float OARewardTaskCfgItem::GetTargetAmount() const {
  if (targetAmount_CNY == 0) return targetAmount;
  return ProfileUtils::GetCurrencySymbol() == CurrencySymbol::CNY ? targetAmount_CNY : targetAmount_USD;
}

std::string OARewardTaskCfgItem::ToString() const {
  return Format("[RewardTaskCfgItem: targetType={0}, targetAmount={1}, reward={2}]", targetType, targetAmount, reward);
}
std::string OAFightRwdTaskCfgItem::ToString() const {
  return Format("[FightTaskCfgItem: targetType={0}, targetAmount={1}, limitType={2}, limitValue={3}, reward={4}]",
                targetType, targetAmount, limitType, limitValue, reward);
}
std::string OARewardTaskPeriod::ToString() const {
  List tasks;
  for (const auto& task : taskList) tasks.push_back(task->ToString());
  return Format("[OARewardTaskPeriod: id={0}, tag={1}, startTime={2}, endTime={3}, taskList={4}]", id, tag, startTime,
                endTime, Json::Write(ToValue(tasks)));
}
