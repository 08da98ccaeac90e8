/*
 * Looks up a table's file or settings object by ConfigFileName and passes it to the derived
 * table's LoadConfig overload.
 */
#include "config/ICfgData.h"

#include "config/ConfigDataHelper.h"
#include "core/content/Loader.h"

void ITextCfgData::LoadConfig() { LoadConfig(ConfigDataHelper::ReadFileContent(ConfigFileName())); }

void IScriptableCfgData::LoadConfig() { LoadConfig(Loader::ScriptableConfigLoader(ConfigFileName())); }
