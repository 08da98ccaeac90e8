#include "profiles/TechnologyProfile.h"

#include "engine/type/Log.h"

std::map<int, int> TechnologyProfile::GetTechRecordDic(int) const {
  return NotBuilt("TechnologyProfile.GetTechRecordDic");
}
void TechnologyProfile::LoadProfile(const std::string&) { NotBuilt("TechnologyProfile.LoadProfile"); }
