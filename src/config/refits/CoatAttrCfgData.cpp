/*
 * Parses each row of the coat table into an attribute map and hands out copies by coat id.
 */
#include "config/refits/CoatAttrCfgData.h"

#include "config/CfgDataUtils.h"
#include "config/CfgRows.h"

void CoatAttrCfgData::Load(const std::string& cfgDataContent) {
  // A reload starts empty, so coats that the new text lacks are gone.
  _attrDic.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int coatId, const Value& row) {
    _attrDic[coatId] = CfgDataUtils::ParseAttrMap(row.Text());
  });
}

std::optional<AttrMap> CoatAttrCfgData::GetCoatAttr(int coatId) const {
  const auto coat = _attrDic.find(coatId);
  return coat == _attrDic.end() ? std::nullopt : std::optional(coat->second);
}
