#include "profiles/RepositoryProfile.h"

#include "engine/type/Log.h"

int RepositoryProfile::GetAmount(const std::string&) const { return NotBuilt("RepositoryProfile.GetAmount"); }
