#include "ui/lobby/SelectServerPage.h"

#include "app/Utils.h"
#include "battle/presentation/audio/BGMController.h"
#include "core/content/Loader.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"
#include "server/regions/ServerMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/pages/WebPage.h"

using GameFramework::GameConfig, GameFramework::Platform;

namespace TarnGUI {

/// Where the law wants a notice.
static bool IsChineseBuild() {
  const Platform platform = GameConfig::Platform();
  return platform == Platform::China || platform == Platform::Official ||
         (platform == Platform::AppStore && LanguageManager::IsChineseSimplified());
}

void SelectServerPage::OnCreate() {
  _companyInfos = Loader::ScriptableConfigLoader<CompanyInfos>("CompanyInfos");
  BGMController::Inst()->PlayLoginMenuMusic();
  IsAgree = ProfileMgr::LocalSettings()->AgreePolicy();
  IsAgree.OnChange += {this, &SelectServerPage::StoreAgreement};
  Tip = IsChineseBuild() && _companyInfos ? LanguageManager::GetValue(_companyInfos->CopyrightInfo) : "";
}

void SelectServerPage::StoreAgreement(bool forceChange) {
  if (!forceChange) ProfileMgr::LocalSettings()->SetAgreePolicy(IsAgree.GetValue());
}

void SelectServerPage::OnRefresh() {
  ServerName = LocalizeUtils::GetServerName(Tarn::Utils::GetSelectRegion());
  Update();
}
void SelectServerPage::Update() {
  FluencyIcon = UIDataUtils::GetFluencyIcon(ServerMgr::Inst()->GetServerState(Tarn::Utils::GetSelectRegion()));
}

void SelectServerPage::OnTapEnterGame() {
  if (!IsAgree) return TipsMar::Create("AgreementNotice");
  BGMController::Inst()->FadeOut();
  const auto region = Tarn::Utils::GetSelectRegion();
  if (ServerMgr::Inst()->GetServerState(region) == ServerState::Maintain) {
    TipsMar::Create("-32000", TipsType::Warning);
    ServerMgr::Inst()->Run(ServerMgr::Inst()->CheckServerState());  // by the next tap it may be open
    return;
  }
  GameConfig::Region() = region;
  if (StartAction) StartAction();
}

void SelectServerPage::OnTapHead() {}
void SelectServerPage::OnTapBroacast() {}
void SelectServerPage::OnTapChangeServer() { PageMgr::ShowPopPage("PopPage_SelectServer"); }
void SelectServerPage::ClickPermissionInfo() { ShowWebPage(_companyInfos->PermissionInfoUrl()); }
void SelectServerPage::ClickAgreement() { ShowWebPage(_companyInfos->AgreementInfoUrl()); }
void SelectServerPage::ClickPolicy() { ShowWebPage(_companyInfos->PolicyInfoUrl()); }

}  // namespace TarnGUI
