/*
 * Adds up the effects of a plane's technologies at their current levels, once at construction.
 * Later changes of the levels need a new object.
 */
#include "config/refits/TechnologyParaWrapper.h"

#include "config/refits/TechAttrCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"

TechnologyParaWrapper::TechnologyParaWrapper(const std::map<int, int>& currentTechnology,
                                             const Ref<TechAttrCfgData>& techAttrCfgData) {
  for (const auto& [id, level] : currentTechnology) {
    // Technologies not yet developed are skipped before the lookup, so they can't cause the error
    // below.
    if (level < 1) continue;
    const auto technology = techAttrCfgData->GetTechnologyAttr(id);
    if (!technology) {
      Log::Error("Technology " + std::to_string(id) + " is left out: it has no row in techAttr.");
      continue;
    }
    // Effects on the same attribute add up: 5 and 8 give 13.
    for (const TechnologyPara& para : technology->DataList) _attrDic[para.TechParaType] += para.GetAttr(level);
  }
}

std::string TechnologyParaWrapper::ToString() const {
  return Format("[TechnologyParaWrapper: attrDic={0}]", Json::Write(ToValue(_attrDic)));
}
