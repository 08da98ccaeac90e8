/*
 * Turns each row of a table into an `AIPlaneAttr`, steered by the names of the columns, and hands
 * it out by the NPC's id. The objects are shared: a change made through one returned reference
 * shows for everyone who asks for that id.
 */
#include "battle/ai/AIPlaneAttrCfgData.h"

#include "config/CfgRows.h"
#include "core/Debugger.h"
#include "engine/text/Text.h"

// Plain integer columns by name; a column that is neither here, nor "plane", nor marked with "#"
// is ignored.
static const std::map<std::string, int AIPlaneAttr::*> kColumns = {
    {"cannon", &AIPlaneAttr::CannonID},
    {"missile", &AIPlaneAttr::MissileID},
    {"missileGr", &AIPlaneAttr::MissileGrID},
    {"decoy", &AIPlaneAttr::DecoyID},
    {"coat", &AIPlaneAttr::CoatID},
    {"combatPower1", &AIPlaneAttr::CombatPower1},
    {"combatPower2", &AIPlaneAttr::CombatPower2},
};

void AIPlaneAttrCfgData::Load(const std::string& cfgDataContent) {
  _dataDic.clear();
  // Cleared before the text is read, so a table that can't be used leaves no default of an earlier
  // load.
  _defaultAttr = nullptr;
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  const auto columns = rows.Columns();
  rows.EachLine<int>([&](int aiId, const std::vector<std::string>& cells) {
    auto attr = New<AIPlaneAttr>();
    for (size_t i = 0; i < columns.size(); i++) {
      const std::string& column = columns[i];
      if (column.starts_with('#')) {
        // What follows the "#" names the attribute. A row with fewer cells than columns makes `at`
        // throw.
        attr->Attr[DataUtil::Parse<ParameterType>(column.substr(1))] = DataUtil::Parse<float>(cells.at(i));
      } else if (column == "plane") {
        attr->PlaneIdList = DataUtil::ParseIntList(cells.at(i), '|');
      } else if (const auto field = kColumns.find(column); field != kColumns.end()) {
        (*attr).*field->second = DataUtil::Parse<int>(cells.at(i));
      }
    }
    // Must come before the move below, which empties `attr`. If an id occurs twice, the later row
    // wins in the map, but the default stays the first row.
    if (!_defaultAttr) _defaultAttr = attr;
    _dataDic[aiId] = std::move(attr);
  });
}

Ref<AIPlaneAttr> AIPlaneAttrCfgData::GetAIPlaneAttr(int aiId) const {
  const auto attr = _dataDic.find(aiId);
  if (attr != _dataDic.end()) return attr->second;
  Tarn::Debugger::LogWarning("AI 属性数据未配置 => " + std::to_string(aiId) + " , 使用默认属性");
  return _defaultAttr;
}
