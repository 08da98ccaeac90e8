/*
 * Looks up the levels of a mission and the parts of a level, and turns the naval battle types into
 * text. Both lookups share one search by number. The texts nest: a mission's text contains those
 * of its levels, and theirs contain those of their parts. The texts of the reward and coordinate
 * types, declared in other headers, are built here too.
 */
#include "config/bases/NavalBattleBean.h"

#include "config/bases/NavalBattleRewardBean.h"
#include "config/bases/NavalBattleUnitCoord.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"

/// The row whose `member` is this number.
template <class T>
static Ref<T> Find(const std::vector<Ref<T>>& rows, int T::*member, int number) {
  // The number is compared with the member and is no index: with levels 1 and 3 in the list, 3
  // finds the second row and 2 finds null. The first match wins.
  const auto row = std::ranges::find(rows, number, [=](const auto& bean) { return (*bean).*member; });
  return row == rows.end() ? nullptr : *row;
}

Ref<NavalBattleLevelBean> NavalBattleBean::GetLevelBean(int level) const {
  return Find(levelBeanList, &NavalBattleLevelBean::level, level);
}
// The index given here is compared with the part's id, which counts from 1.
Ref<NavalBattleSubtaskBean> NavalBattleLevelBean::GetSubtaskBean(int taskIdx) const {
  return Find(subtaskList, &NavalBattleSubtaskBean::id, taskIdx);
}

// ---------------------------------------------------------------- for the log

template <class T>
static std::string Describe(const std::vector<Ref<T>>& rows) {
  // Each row is dereferenced, so the lists must hold no null entries. The rows become strings
  // inside a JSON text, so quotes of a deeper level appear escaped.
  List texts;
  for (const auto& row : rows) texts.push_back(row->ToString());
  return Json::Write(texts);
}

std::string NavalBattleBean::ToString() const {
  return Format("[NavalBattleBean: missionID={0}, isOpen={1}, levelBeanList={2}]", missionID, isOpen,
                Describe(levelBeanList));
}
std::string NavalBattleLevelBean::ToString() const {
  return Format(
      "[NavalBattleLevelBean: level={0}, sceneCode={1}, planeCategory={2}, maxWingmanAmt={3}, minWingmanAmt={4}, "
      "subtaskList={5}]",
      level, sceneCode, planeCategory, maxWingmanAmt, minWingmanAmt, Describe(subtaskList));
}
// The placeholders are numbered by argument, 0 to 11 here. A new field needs both a placeholder
// and an argument at the matching place.
std::string NavalBattleSubtaskBean::ToString() const {
  // These lists already hold strings, so they go to JSON directly and not through Describe.
  const auto texts = [](const std::vector<std::string>& list) { return Json::Write(ToValue(list)); };
  return Format(
      "[NavalBattleSubtaskBean: id={0}, taskType={1}, taskArg={2}, enemyPlaneModel={3}, enemyPlaneLev={4}, "
      "enemyPlaneAmt={5}, enemyCannonBatteryLev={6}, enemyMissileBatteryLev={7}, playerCoordList={8}, "
      "enemyPlaneCoordList={9}, enemyWarshipList={10}, enemyWarshipCoordList={11}]",
      id, taskType, taskArg, enemyPlaneModel, enemyPlaneLev, enemyPlaneAmt, enemyCannonBatteryLev,
      enemyMissileBatteryLev, texts(playerCoordList), texts(enemyPlaneCoordList), texts(enemyWarshipList),
      texts(enemyWarshipCoordList));
}

std::string NavalBattleTaskReward::ToString() const {
  return Format("[NavalBattleTaskReward: rewardType={0}, rewardAmount={1}]", rewardType, rewardAmount);
}
std::string NavalBattleRewardBean::ToString() const {
  // The rewards are plain structs and not references, so Describe does not fit and the loop is
  // repeated here.
  List tasks;
  for (const auto& task : taskRewardList) tasks.push_back(task.ToString());
  return Format("[NavalBattleRewardBean: cannonBatteryExp={0}, missileBatteryExp={1}, taskRewardList={2}]",
                cannonBatteryExp, missileBatteryExp, Json::Write(tasks));
}
std::string NavalBattleUnitCoord::ToString() const {
  return Format("[NavalBattleUnitCoord: position={0}, rotation={1}]", position, rotation);
}
