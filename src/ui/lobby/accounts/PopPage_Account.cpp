#include "ui/lobby/accounts/PopPage_Account.h"

#include "app/scenes/Level1.h"
#include "core/content/Loader.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Scene.h"
#include "text/LocalizeUtils.h"

using GameFramework::UserAccountMgr;

namespace TarnGUI {

Ref<UserAccountMgr> PopPage_Account::UserAcountMgr() {
  if (_userAcountMgr) return _userAcountMgr;
  _userAcountMgr = FindFirst<UserAccountMgr>();
  if (!_userAcountMgr) _userAcountMgr = &SceneObject::Create("UserAccountMgr")->Add<UserAccountMgr>();
  _userAcountMgr->SettingsLoader = &Loader::UserAccountSettingsLoader;
  return _userAcountMgr;
}

UserAccountMgr::Callback PopPage_Account::Wait(Action<Result> answer) {
  IsWaiting = true;
  return [page = Ref(this), answer = std::move(answer)](const Result& result) {
    if (!page) return;
    page->IsWaiting = false;
    answer(result);
  };
}

Ref<Level1> PopPage_Account::LoginScene() { return FindFirst<Level1>(); }

void PopPage_Account::StoreSignType(const std::string& signType) { StoredSettings::Set("SignType", signType); }

void PopPage_Account::TellFailure(const Result& result, TipsType type) {
  TipsMar::Create(LocalizeUtils::GetAcountResult(result.code), type);
}

}  // namespace TarnGUI
