/*
 * Calls Load only when the text differs from the one kept.
 */
#include "config/TextCfgData.h"

void TextCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
  // The kept text starts as none, so a first load without a file ends here.
  if (cfgDataContent == _cfgDataContent) return;
  _cfgDataContent = cfgDataContent;
  Load(_cfgDataContent.value_or(""));
}
