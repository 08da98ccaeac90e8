/*
 * Carries logins between the game and the store's channel. SocialManager is the static front;
 * ChannelSdkSocialManager registers handlers for the channel's answers in Construct, which has to
 * happen before those answers arrive. Authenticate keeps the caller's callback in signCallback,
 * the Login routine waits for the channel and asks it to log in, and UserExternalCall later passes
 * the outcome to Answer.
 */
#include "platform/SocialManager.h"

#include "app/Utils.h"
#include "app/scenes/TempData.h"
#include "core/Identifys.h"
#include "core/content/GameConfig.h"
#include "core/crypto/EncryptUtils.h"
#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "platform/sdk/Channel.h"
#include "ui/pages/ConfirmPage.h"

void SocialManager::InitSocial() { ChannelSdkSocialManager::Inst(); }
void SocialManager::Authenticate(const Action<bool, std::string>& callback) {
  if (const auto social = ChannelSdkSocialManager::Inst()) return social->Authenticate(callback);
  callback(false, "social plugin not integrated");
}
bool SocialManager::Authed() { return Channel::Inst()->IsLoggedIn(); }
// One store id always gives the same hash, so SocialAccountChecker can compare it with the id in
// the profile.
std::string SocialManager::GetUserId() { return Authed() ? EncryptUtils::Md5(Channel::Inst()->UserId()) : ""; }

void SocialManager::Logout() {}
void SocialManager::LoadFriends(const Action<bool, std::vector<std::string>>&) {}
void SocialManager::ShowAchievement() {}
void SocialManager::ReportAchievement(const std::string&, float) {}
void SocialManager::ShowLeaderboards() {}
void SocialManager::ReportLeaderboard(const std::string&, int) {}

// ---------------------------------------------------------------- the store

void ChannelSdkSocialManager::Construct() {
  using Self = ChannelSdkSocialManager;
  Channel::Inst()->Register(Channel::Request::Init, {this, &Self::InitExternalCall});
  Channel::Inst()->Register(Channel::Request::User, {this, &Self::UserExternalCall});
  Channel::Inst()->Register(Channel::Request::Share, {this, &Self::ShareExternalCall});
  Scenes::Keep(&Owner());
}
void ChannelSdkSocialManager::Release() { signCallback = nullptr; }

void ChannelSdkSocialManager::Authenticate(Action<bool, std::string> callback) {
  Log::Info("Authenticate");
  if (SocialManager::Authed()) {
    // Here the callback runs before Authenticate returns; otherwise it waits for the store's
    // answer.
    if (callback) callback(true, SocialManager::GetUserId());
    return;
  }
  signCallback = std::move(callback);
  Run(Login());
}
Routine ChannelSdkSocialManager::Login() {
  // If the channel's start fails, the routine goes on waiting, and a retry that succeeds lets the
  // login continue.
  co_await Until([] { return Channel::Inst()->IsInitialised(); });
  Channel::Inst()->Login();
}
void ChannelSdkSocialManager::Answer(bool success, const std::string& text) {
  // The field is emptied before the call, so a callback may start a new login without losing its
  // own callback, and a second answer finds nothing to run.
  if (const auto callback = std::exchange(signCallback, nullptr)) callback(success, text);
}

// ---------------------------------------------------------------- its answers; the log doesn't say whom they are about

static ChannelResult Read(const char* request, const std::string& msg) {
  ChannelResult result(msg);
  Log::Info(Format("The store answers {0} {1}", request, result.Code));
  return result;
}

void ChannelSdkSocialManager::InitExternalCall(std::string msg) {
  // Any code but 1 is a failure, including the 0 that stands for a number that can't be parsed.
  if (Read("its start", msg).Code != 1) onInitFailed();
}
void ChannelSdkSocialManager::ShareExternalCall(std::string msg) { Read("a share", msg); }
void ChannelSdkSocialManager::UserExternalCall(std::string msg) {
  const ChannelResult result = Read("a login", msg);
  switch (result.Code) {
    case 3:
      // Offers the same retry as a failed start. The login isn't answered here, so its callback
      // stays in place.
      return onInitFailed();
    case 4:
      return onUserLoginSuccessEvent(result.Message);
    case 5:  // failed
    case 6:  // cancelled
    case 7:  // took too long
      return Answer(false, result.Message);
    case 9:  // logged out, on the store's own pages
      // The user id is cleared before the level loads, so that the old one isn't found there.
      Identifys::SetUserId(std::nullopt);
      return Tarn::Utils::LoadToLevel1();
    case 12:
      return Frame::Quit();
    default:
      // Other codes have no effect beyond the log line that Read has written.
      return;
  }
}

void ChannelSdkSocialManager::onInitFailed() {
  // Retry starts the channel again, and its answer comes back to InitExternalCall, so the page
  // returns after each failed start.
  TarnGUI::ConfirmPage::Show(
      "Tip", "LoginFailed", "Retry", [] { Channel::Inst()->Init(); }, false, false);
}
void ChannelSdkSocialManager::onUserLoginSuccessEvent(const std::string& msg) {
  using GameFramework::GameConfig, GameFramework::Platform;
  if (GameConfig::Platform() == Platform::Official) {
    // The name is an extra: a message that can't be parsed costs only the name, and the login
    // still succeeds.
    try {
      const Value name = Json::Parse(msg)["sdkName"];
      if (!name.IsNone()) TempData::Inst()->Put("WeixinNickName", name.Text());
    } catch (const std::exception&) {
      Log::Warning("The store's name of the player can't be read.");
    }
  }
  // The id comes from the channel, not from the message.
  Answer(true, SocialManager::GetUserId());
}
