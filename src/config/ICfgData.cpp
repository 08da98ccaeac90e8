#include "config/ICfgData.h"

#include "app/content/Loader.h"
#include "config/ConfigDataHelper.h"

void ITextCfgData::LoadConfig() { LoadConfig(ConfigDataHelper::ReadFileContent(ConfigFileName())); }

void IScriptableCfgData::LoadConfig() { LoadConfig(Loader::ScriptableConfigLoader(ConfigFileName())); }
