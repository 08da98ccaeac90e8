/*
 * Loads a reference number per attribute; one without a row gets 100, as do all while the map is
 * empty.
 */
#include "config/planes/PlaneParaRelateRefCfgData.h"

#include "config/CfgRows.h"

void PlaneParaRelateRefCfgData::LoadConfig() {
  const CfgRows rows("planeParaRelateRef");
  if (!rows) return;
  rows.Each<ParameterType>(
      [&](ParameterType type, const Value& row) { _paraRelateRef[type] = DataUtil::Parse<float>(row.Text()); });
}

float PlaneParaRelateRefCfgData::GetRefVal(ParameterType paraType) const {
  const auto value = _paraRelateRef.find(paraType);
  return value == _paraRelateRef.end() ? 100 : value->second;
}
