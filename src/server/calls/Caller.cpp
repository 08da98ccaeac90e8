#include "server/calls/Caller.h"

#include "core/Identifys.h"
#include "server/player/ProfileMgr.h"

// The player's id goes when he logs out, his record only when the next login begins.
Caller::Caller() : _userId(Identifys::UserId()), _login(ProfileMgr::Logins) {}
bool Caller::IsHere() const { return Identifys::UserId() == _userId && ProfileMgr::Logins == _login; }
