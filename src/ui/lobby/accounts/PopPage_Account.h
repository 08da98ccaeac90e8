#pragma once
#include "platform/accounts/UserAccountMgr.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/TipsMar.h"

class Level1;

namespace TarnGUI {

/// The base of the pages for accounts with phone numbers. They serve at the login, and later in the hangar.
class PopPage_Account : public AbstractPage {
 public:
 protected:
  using Result = GameFramework::AccountResult;

  Ref<GameFramework::UserAccountMgr> UserAcountMgr();
  /// For the request that a tap starts: `answer` hears its result.
  template <class Page>
  GameFramework::UserAccountMgr::Callback Answer(void (Page::*answer)(Result)) {
    return Wait({static_cast<Page*>(this), answer});
  }
  /// A request is out. Further taps do nothing until its answer is there.
  bool IsWaiting = false;

  /// The login, which goes on with whoever logs in; none in the hangar.
  static Ref<Level1> LoginScene();
  /// Lasts from the next save of the settings on.
  static void StoreSignType(const std::string& signType);
  /// Says why the service has refused.
  static void TellFailure(const Result& result, TipsType type);

 private:
  GameFramework::UserAccountMgr::Callback Wait(Action<Result> answer);

  Ref<GameFramework::UserAccountMgr> _userAcountMgr;
};

}  // namespace TarnGUI
