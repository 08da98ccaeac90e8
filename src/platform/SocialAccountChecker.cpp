#include "platform/SocialAccountChecker.h"

#include "engine/type/Log.h"
#include "platform/SocialManager.h"

void SocialAccountChecker::CheckAccount() {
  if (SocialManager::Authed()) NotBuilt("SocialAccountChecker.CheckAccount");
}
