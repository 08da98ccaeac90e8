/*
 * Fetches the text of a design file through the content loader, and hands a full reload to
 * CfgDataCollection.
 */
#include "config/ConfigDataHelper.h"

#include "config/CfgDataCollection.h"
#include "core/content/Loader.h"

std::optional<std::string> ConfigDataHelper::ReadFileContent(const std::string& fileName) {
  const Ref<TextAsset> asset = Loader::ConfigLoader(fileName);
  return asset ? std::optional(asset->Text) : std::nullopt;
}

void ConfigDataHelper::ReloadAllConfig() { CfgDataCollection::ReloadAll(); }
