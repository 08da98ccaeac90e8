/*
 * Both methods only pass their own name to NotBuilt; the id goes unread.
 */
#include "activities/data/RepositoryCfgData.h"

#include "engine/type/Log.h"

void RepositoryCfgData::LoadConfig() { NotBuilt("RepositoryCfgData.LoadConfig"); }
Ref<RepositoryCfgRes> RepositoryCfgData::GetRepoCfgRes(const std::string&) const {
  return NotBuilt("RepositoryCfgData.GetRepoCfgRes");
}
