#include "messaging/FriendSysProfile.h"

#include "engine/type/Log.h"

void FriendSysProfile::LoadProfile(const Dictionary&) { NotBuilt("FriendSysProfile.LoadProfile"); }
bool FriendSysProfile::IsFriend(int) const { return NotBuilt("FriendSysProfile.IsFriend"); }
std::vector<Ref<PlayerFriendInfo>> FriendSysProfile::GetOthersApplyList() const {
  return NotBuilt("FriendSysProfile.GetOthersApplyList");
}
