#pragma once
#include "platform/accounts/UserAccountMgr.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/TipsMar.h"

class Level1;

namespace TarnGUI {

/// The base of the pages for accounts with phone numbers. They are used at the login, and later in the hangar.
class PopPage_Account : public AbstractPage {
 public:
 protected:
  using Result = GameFramework::AccountResult;

  Ref<GameFramework::UserAccountMgr> UserAcountMgr();
  /// The callback for a request that a tap starts: `answer` gets its result.
  template <class Page>
  GameFramework::UserAccountMgr::Callback Answer(void (Page::*answer)(Result)) {
    return Wait({static_cast<Page*>(this), answer});
  }
  /// Whether a request is on its way. Further taps do nothing until its answer comes.
  bool IsWaiting = false;

  /// The scene of the login, which goes on when somebody has logged in; none in the hangar.
  static Ref<Level1> LoginScene();
  /// Remembers how the player has logged in, once the settings are saved.
  static void StoreSignType(const std::string& signType);
  /// Tells the player why the service has refused.
  static void TellFailure(const Result& result, TipsType type);

 private:
  GameFramework::UserAccountMgr::Callback Wait(Action<Result> answer);

  Ref<GameFramework::UserAccountMgr> _userAcountMgr;
};

}  // namespace TarnGUI
