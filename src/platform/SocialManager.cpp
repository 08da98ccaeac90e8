#include "platform/SocialManager.h"

void SocialManager::Authenticate(const Action<bool, std::string>& callback) {
  callback(false, "social plugin not integrated");
}
bool SocialManager::Authed() { return false; }
std::string SocialManager::GetUserId() { return ""; }
void SocialManager::Logout() {}
