/*
 * Loads a table of scores for each game mode and matches its columns to the fields of
 * `ScoreCalculateSlot` by reflection. A new field is therefore read and printed without changes
 * here, provided that the type information lists it.
 */
#include "config/online/ScoreCalculateCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

std::string ScoreCalculateSlot::ToString() const {
  std::string text;
  for (const Field& field : TypeOf<ScoreCalculateSlot>().Fields) {
    text += std::string(field.Name) + " : " + field.Get(this).Text() + ",";
  }
  return text;
}

void ScoreCalculateCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  ScoreCalculateData.clear();
  std::vector<std::string> columns;
  // Row "-1" holds the column names, so it must be read before the modes.
  rows.ReadRow("-1", [&] { columns = DataUtil::ParseStringList(CfgFields(rows.Root).Need("-1").Text(), ','); });
  rows.EachLine<GameMode>([&](GameMode mode, const std::vector<std::string>& cells) {
    if (cells.size() > columns.size()) throw FormatError("There are more values than columns.");
    ScoreCalculateSlot slot;
    for (const Field& field : TypeOf<ScoreCalculateSlot>().Fields) {
      // For a missing name this is `columns.size()`, which the check above keeps out of reach of
      // `cells`, so the field stays 0.
      const size_t column = std::ranges::find(columns, field.Name) - columns.begin();
      if (column < cells.size()) field.Set(&slot, DataUtil::TryParseFloat(cells[column], 0));
    }
    if (!ScoreCalculateData.emplace(mode, slot).second) throw FormatError("The mode comes twice.");
  });
}
