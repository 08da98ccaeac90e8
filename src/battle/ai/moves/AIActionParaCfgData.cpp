#include "battle/ai/moves/AIActionParaCfgData.h"

#include "config/CfgRows.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"

void AIActionParaCfgData::Load(const std::string& cfgDataContent) {
  _pilots.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.EachLine<int>([&](int aiId, const std::vector<std::string>& cells) {
    const auto number = [&](size_t cell) { return DataUtil::Parse<float>(cells.at(cell)); };
    // A row with fewer than six cells throws in `at`.
    AIActionPara pilot{.actionLev = DataUtil::Parse<int>(cells.at(0)),
                       .searchDuration = number(1),
                       .searchInterval = DataUtil::ParseFloatList(cells.at(2), '|'),
                       .fireProb = number(3),
                       .reactDelay = number(4),
                       .enterSpecialProb = number(5)};
    // A pilot draws one of these times, so there has to be at least one.
    if (pilot.searchInterval.empty()) throw FormatError("There is no time between two searches.");
    if (_pilots.empty()) _first = pilot;
    _pilots[aiId] = std::move(pilot);
  });
}

const AIActionPara& AIActionParaCfgData::GetAIActionPara(int aiId) {
  // The copy of `_first` stays in the map, so a second request for the same number finds it and
  // logs nothing. Adding pilots leaves earlier references valid; `Load` does not.
  const auto [pilot, isNew] = _pilots.try_emplace(aiId, _first);
  if (isNew) Log::Warning("aiActionPara has no row for the pilot " + std::to_string(aiId) + ".");
  return pilot->second;
}

std::string AIActionPara::ToString() const {
  return Format(
      "[AIActionPara: actionLev={0}, searchDuration={1}, searchInterval={2}, fireProb={3}, reactDelay={4}, "
      "enterSpecialProb={5}]",
      actionLev, searchDuration, Json::Write(ToValue(searchInterval)), fireProb, reactDelay, enterSpecialProb);
}
