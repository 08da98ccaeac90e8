#include "profiles/OwnAvatarProfile.h"

#include "engine/type/Log.h"

std::string OwnAvatarProfile::UserAvatar() const { return NotBuilt("OwnAvatarProfile.UserAvatar"); }
void OwnAvatarProfile::LoadAvatar(const std::string&) { NotBuilt("OwnAvatarProfile.LoadAvatar"); }
