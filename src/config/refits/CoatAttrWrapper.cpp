/*
 * Copies a coat's attributes once, at construction, and answers from that copy.
 */
#include "config/refits/CoatAttrWrapper.h"

#include "config/refits/CoatAttrCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"

CoatAttrWrapper::CoatAttrWrapper(int coatId, const Ref<CoatAttrCfgData>& coatAttrCfgData) {
  // Without a coat, or with one that has no row, the map stays empty.
  if (coatId > 0) _attrDic = coatAttrCfgData->GetCoatAttr(coatId).value_or(AttrMap());
}

std::string CoatAttrWrapper::ToString() const {
  return Format("[CoatAttrWrapper: attrDic={0}]", Json::Write(ToValue(_attrDic)));
}
