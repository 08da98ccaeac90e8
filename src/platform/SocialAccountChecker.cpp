/*
 * Compares the store account's id with the one in the player's profile and, where they differ,
 * asks the game server what to offer. CheckAccount guards the run, CheckInternal logs in first if
 * need be, and CheckAccountRequest turns the reply into at most one question: change to another
 * player, or bind the account.
 */
#include "platform/SocialAccountChecker.h"

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/content/GameConfig.h"
#include "core/events/Messenger.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "platform/SocialManager.h"
#include "server/calls/AccountCalls.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Credential.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/pages/AccountQuestionPage.h"

using GameFramework::GameConfig, GameFramework::Platform;

bool SocialAccountChecker::_isChecked = false;

void SocialAccountChecker::CheckAccount() {
  const Platform store = GameConfig::Platform();
  if (_isChecked || store == Platform::Official || store == Platform::China) return;
  CheckInternal();
  // Set without waiting for the login or the server, so CheckAccount doesn't try again after a
  // failed login.
  _isChecked = true;
}

void SocialAccountChecker::CheckInternal() {
  const bool isLoggedIn = SocialManager::Authed();
  Log::Info(Format("SocialManager Authed : {0}", isLoggedIn));
  if (!isLoggedIn) {
    return SocialManager::Authenticate([](bool success, std::string) {
      // Starts over after the login, so that the id is read only once Authed holds.
      if (success) CheckInternal();
    });
  }
  const std::string account = SocialManager::GetUserId();
  if (account != UserProfile::Inst()->SocialUserId()) CheckAccountRequest(account, false);
}

void SocialAccountChecker::CheckAccountRequest(const std::string& longUserId, bool showSwitch) {
  AsyncJsonRPC::OnRequestSuccess(RequestOfAccount("CheckAccount", {longUserId}), [=](const JsonRPCResult& reply) {
    // A switch goes before a binding when the reply has both. Without `showSwitch`, as
    // CheckInternal calls it, only the binding can be offered.
    if (const Value other = Credential::Open(reply["SwitchBindingData"]); showSwitch && other.IsDictionary()) {
      OfferSwitch(other.Entries());
    } else if (reply.Has("RecommendToBinding")) {
      OfferBinding();
    }
  });
}

void SocialAccountChecker::OfferSwitch(const Dictionary& account) {
  const std::string userId = account["UserId"].Text();
  if (userId.empty()) return;  // nobody could log in with that
  AskForSwitch(account, &SocialManager::Logout, [userId] { Tarn::Utils::SwitchAccount(userId); });
}
void SocialAccountChecker::AskForSwitch(const Dictionary& account, Action<> cancelled, Action<> confirmed) {
  // For the Amazon store the key is "SwitchAmazonBindingDataWarn"; with "Title" and "Msg" added it
  // names the two texts.
  const std::string key = "Switch" + EnumName(GameConfig::Platform()) + "BindingDataWarn";
  // The account brings experience points, not a level, so the level is looked up from them.
  const int level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(account.GetInt("Exp"));
  AccountQuestionPage::Ask(
      key + "Title", LanguageManager::GetValue(key + "Msg", InputFilter::OneLine(account["UserAlias"].Text()), level),
      cancelled, confirmed);
}

void SocialAccountChecker::OfferBinding() {
  AccountQuestionPage::Ask(
      "BindingAccount", LanguageManager::GetValue("Binding" + EnumName(GameConfig::Platform()) + "Confirm"),
      &SocialManager::Logout, [] {
        // The login may have ended while the question was open, and GetUserId would then give an
        // empty id to bind.
        if (!SocialManager::Authed()) return;
        const auto call = RequestOfAccount("BindingAccount", {SocialManager::GetUserId()});
        AsyncJsonRPC::OnRequestSuccess(call, [](const JsonRPCResult&) { Messenger::Broadcast("BindingSuccess"); });
      });
}
