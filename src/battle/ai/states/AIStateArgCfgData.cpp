/*
 * Parses the text of the state table into maps keyed by state: speed and durations, weights,
 * factors by the target's kind, and melee factors. `Load` throws on a row with too few numbers, so
 * the code that draws states can rely on what each entry holds. Without rows it returns at once
 * and leaves the maps as they were.
 */
#include "battle/ai/states/AIStateArgCfgData.h"

#include <algorithm>

#include "config/CfgRows.h"
#include "engine/text/Text.h"

static std::map<AIPlaneStateType, std::vector<float>> NumbersByState(const CfgRows& rows) {
  std::map<AIPlaneStateType, std::vector<float>> numbers;
  rows.Each<AIPlaneStateType>([&](AIPlaneStateType state, const Value& row) {
    numbers[state] = DataUtil::ParseFloatList(row.Text(), ',');
    // `AIStatePicker::Weight` takes the last weight of a list that is too short for the level,
    // which needs at least one entry.
    if (numbers[state].empty()) throw FormatError("There is no number.");
  });
  return numbers;
}

static AIPlaneSpeedStatus SpeedStatusOf(float number) {
  // Just the sign counts: 0.5 and 3 both mean up, -1 means down.
  if (number == 0) return AIPlaneSpeedStatus::regular;
  return number > 0 ? AIPlaneSpeedStatus::up : AIPlaneSpeedStatus::down;
}

void AIStateArgCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  aiStateFixedParam.clear();
  rows.Section("aiStateFixedParam").Each<AIPlaneStateType>([&](AIPlaneStateType state, const Value& row) {
    const auto numbers = DataUtil::ParseFloatList(row.Text(), ',');
    if (numbers.size() < 3) throw FormatError("There have to be a speed and two durations.");
    aiStateFixedParam[state] = {SpeedStatusOf(numbers[0]), numbers[1], numbers[2]};
  });
  stateProbDic = NumbersByState(rows.Section("stateProbDic"));
  _enemyTypeArgsHead = DataUtil::ParseIntList(DataUtil::TryGetString(rows.Root, "enemyTypeArgsHead", ""), ',');
  _enemyTypeArgsDic = NumbersByState(rows.Section("enemyTypeArgsDic"));
  meleeModeArgsDic.clear();
  rows.Section("meleeModeArgsDic").Each<AIPlaneStateType>([&](AIPlaneStateType state, const Value& row) {
    const auto factor = row.To<float>();
    if (!factor) throw FormatError("This is no number.");
    meleeModeArgsDic[state] = *factor;
  });
}

float AIStateArgCfgData::EnemyTypeFactor(AIPlaneStateType state, int kind) const {
  const auto factors = _enemyTypeArgsDic.find(state);
  // With the head 1,2 and the factors 1.5,0.5, kind 2 is in column 1 and gives 0.5. Kind 3 isn't
  // found, which gives column 2, past the factors, and so 1.
  const size_t column = std::ranges::find(_enemyTypeArgsHead, kind) - _enemyTypeArgsHead.begin();
  return factors != _enemyTypeArgsDic.end() && column < factors->second.size() ? factors->second[column] : 1;
}

std::string AIStateFixedParam::ToString() const {
  return Format("[AIStateFixedParam: speedStatus={0}, minDuration={1}, maxDuration={2}]", speedStatus, minDuration,
                maxDuration);
}
