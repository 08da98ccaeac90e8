/*
 * Builds a list of technologies from nested rows: technology, then attribute type, then level.
 * Each attribute keeps its values in a plain list, and `GetAttr` turns a level into an index
 * there.
 */
#include "config/refits/TechAttrCfgData.h"

#include "config/CfgRows.h"
#include "engine/asset/Json.h"

float TechnologyPara::GetAttr(int level) const {
  if (level < 1 || AttrList.empty()) return 0;
  // For values 5, 8 and 12, level 2 gives 8 and level 7 gives 12. Levels below 1 have to be gone
  // by now, as a negative one would turn into a huge `size_t`.
  return AttrList[std::min<size_t>(level, AttrList.size()) - 1];
}
std::string TechnologyPara::ToString() const {
  return Format("[TechnologyPara: techParaType={0}, attrList={1}]", TechParaType, Json::Write(ToValue(AttrList)));
}
std::string TechnologyAttr::ToString() const {
  List texts;
  for (const TechnologyPara& para : DataList) texts.push_back(para.ToString());
  return Format("[TechnologyAttr: id={0}, dataList={1}]", Id, Json::Write(texts));
}

void TechAttrCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  // Leaving before the clear keeps the rows of an earlier load.
  if (!rows) return;
  _attrDataList.clear();
  rows.Each<int>([&](int id, const Value& row) {
    if (!row.IsDictionary()) return;
    std::vector<TechnologyPara> paras;
    for (const auto& [type, levels] : row.Entries()) {
      TechnologyPara para{static_cast<ParameterType>(DataUtil::Parse<int>(type.Text)), {}};
      if (!levels.IsDictionary()) continue;
      // The level's own key is not read; the order of the entries alone decides, so they have to
      // run from level 1 up without gaps.
      for (const auto& [level, value] : levels.Entries()) para.AttrList.push_back(FromValue<float>(value));
      paras.push_back(std::move(para));
    }
    _attrDataList.push_back(New<TechnologyAttr>(id, std::move(paras)));
  });
}

Ref<TechnologyAttr> TechAttrCfgData::GetTechnologyAttr(int techId) const {
  const auto row = std::ranges::find(_attrDataList, techId, [](const auto& technology) { return technology->Id; });
  return row == _attrDataList.end() ? nullptr : *row;
}
