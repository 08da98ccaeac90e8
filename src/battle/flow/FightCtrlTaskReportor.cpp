#include "battle/flow/FightCtrlTaskReportor.h"

#include <string>

#include "engine/asset/Json.h"
#include "server/calls/Reports.h"

std::map<int, int> FightCtrlTaskReportor::taskRecord;

void FightCtrlTaskReportor::Reset() { taskRecord.clear(); }
void FightCtrlTaskReportor::AddRecord(int taskId, int addAmount) { taskRecord[taskId] += addAmount; }
void FightCtrlTaskReportor::OverrideRecordIfGreater(int taskId, int amount) {
  const auto [record, isNew] = taskRecord.try_emplace(taskId, amount);
  if (!isNew) record->second = std::max(record->second, amount);
}
void FightCtrlTaskReportor::Report() {
  if (taskRecord.empty()) return;
  Dictionary record;
  for (const auto& [taskId, amount] : taskRecord) record.Set(std::to_string(taskId), amount);
  Reports::Keep("ReportFightCtrlTask", {Json::Write(record)});
  Reports::Send();
  Reset();
}
