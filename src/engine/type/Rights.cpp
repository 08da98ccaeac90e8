#include "engine/type/Rights.h"

#include "engine/type/Log.h"

thread_local Rights Errand::_now = kAllRights;

bool May(Right right, std::string_view deed, std::string_view what) {
  if (Errand::Has(right)) return true;
  Log::Warning("A script has no right to " + std::string(deed) + std::string(what) + ".");
  return false;
}
