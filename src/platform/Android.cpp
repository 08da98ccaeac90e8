#include "platform/Android.h"

#include "engine/asset/Folders.h"
#include "engine/type/Log.h"

void Android::ShowToast(const std::string&) {
  if (Folders::Platform == "Android") NotBuilt("Android.ShowToast");
}
