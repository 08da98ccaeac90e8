#include "app/scenes/AppDebug.h"

#include "engine/asset/StoredSettings.h"
#include "platform/Utility.h"

void AppDebug::Awake() {
  using Common::Utility;
  if (Utility::GetPlatformName() == "iOS" && StoredSettings::Get("IsResetAllData", 0) == 1) Utility::ResetAllData();
}
