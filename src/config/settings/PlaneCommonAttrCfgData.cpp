/*
 * Fills its fields from the table through `FillFields`, logging a warning for each field reported
 * as not configured.
 */
#include "config/settings/PlaneCommonAttrCfgData.h"

#include "config/settings/SettingsCfgData.h"
#include "core/Debugger.h"

void PlaneCommonAttrCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows file(ConfigFileName(), cfgDataContent);
  if (!file) return;
  FillFields(*this, file, [](const std::string& field) { Tarn::Debugger::LogWarning(field + " 字段未配置!"); });
}
