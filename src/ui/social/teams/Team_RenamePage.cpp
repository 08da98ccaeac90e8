#include "ui/social/teams/Team_RenamePage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "engine/ui/controls/Selection.h"
#include "messaging/TeamProfile.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

constexpr const char* kCard = ProfileUtils::ResId_GMK_2;
constexpr int kOffer = ProfileUtils::ResId_GMK_2_Id;

static ResCost CardPrice() {
  return {"diamond", CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(kOffer)->fromAmount};
}

void Team_RenamePage::OnCreate() { Title = LanguageManager::GetValue("TeamRenameTitle"); }

void Team_RenamePage::OnBringIn() {
  _teamName = Param["TeamName"].Text();
  TeamName = _teamName;
  isBackTeam = Param.Get("IsBackTeam", false);
  const int cards = ProfileMgr::Get<RepositoryProfile>()->GetAmount(kCard);
  CardNum = LocalNumbers::Format("X {0}", cards);
  IsEnough = cards != 0;
}

void Team_RenamePage::OnFinishBringIn() { Selection::Set(Owner().Find("Panel/Body/Name")); }

const char* Team_RenamePage::WhyNot() const {
  const std::string name = InputFilter::Name(TeamName);
  if (name.empty()) return "TeamNameIsNull";
  if (name == _teamName) return "NameNotChanged";
  return FilterWordManager::Contain(name) ? "TeamNameContainFilterWord" : nullptr;
}

void Team_RenamePage::OnTapConfirm() {
  if (const char* refusal = WhyNot()) return TipsMar::Create(refusal, TipsType::Warning);
  const std::string name = InputFilter::Name(TeamName);
  const auto ask = [](const std::string& question, const char* button, Action<> then) {
    ConfirmPage::Warn("ChangeAlias", question, button, std::move(then));
  };
  if (ProfileMgr::Get<RepositoryProfile>()->IsEnough(kCard, 1)) {
    ask(LanguageManager::GetValue("ChangeNameConfirmMsg") + "\n" + name, "OK",
        [self = Ref(this)] { self->UseTeamNameCard(true); });
  } else {
    ask(LanguageManager::GetValue("NotEnoughTeamRenameCard", CardPrice().CostValue, name), "Ok",
        {this, &Team_RenamePage::BuyCard});
  }
}

void Team_RenamePage::BuyCard() {
  const auto buy = [self = Ref(this)] {
    ResHelper::RequestPurchase("PurchaseStoreProp", {kOffer, 1}).Then([self](const JsonRPCResult& result) {
      if (result.Success()) self->UseTeamNameCard(false);
    });
  };
  PurchaseWorkflow::Inst()->StartPurchase(CardPrice(), GA::ConsumePoint::战队改名兑换不足战队改名卡, buy);
}

void Team_RenamePage::UseTeamNameCard(bool flag) {
  Hide();
  Client::Request("ChangeTeamName", {TeamName.Value}).Then([self = Ref(this), flag](const JsonRPCResult& result) {
    self->Finish(result, flag);
  });
}

void Team_RenamePage::Finish(const JsonRPCResult& result, bool flag) const {
  if (result.Code() == RPCCode::TeamNameAlreadyExist) return TipsMar::Create("DuplicatedTeamName", TipsType::Warning);
  if (!result.Success()) return;
  if (isBackTeam && Team_TeamPage::ShowOwnTeam()) {
    PageMgr::ShowPopPage("Team_EditPage", PageParam::Hash("TeamAvatar", ProfileMgr::Get<TeamProfile>()->TeamAvatar));
  }
  GA::GameAnalysis::GA_ChangeTeamName(flag ? ResCost() : CardPrice(), !flag);
  TipsMar::Create("ChangeTeamNameSuc");
}

}  // namespace TarnGUI
