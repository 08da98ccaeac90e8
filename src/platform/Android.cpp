#include "platform/Android.h"

#include "engine/asset/Folders.h"
#include "engine/type/Log.h"

void Android::ShowDialog(const std::string&, const std::string&, const std::string&, const std::string&, bool,
                         Action<int>) {
  if (Folders::Platform == "Android") NotBuilt("Android.ShowDialog");
}
void Android::ShowToast(const std::string&) {
  if (Folders::Platform == "Android") NotBuilt("Android.ShowToast");
}
