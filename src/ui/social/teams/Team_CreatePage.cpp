#include "ui/social/teams/Team_CreatePage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "messaging/AV.h"
#include "messaging/TeamProfile.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

void Team_CreatePage::OnCreate() {
  _createCost = ResCost(CfgDataCollection::Get<MiscCfgData>()->Get("CreateTeamCost", std::string()));
  Title = LanguageManager::GetValue("CreateTeamTitle");
  CostPrice = _createCost.CostValue;
  CostIcon = UIDataUtils::GetResIcon(_createCost.CostType);
}

/// Called when an emblem has been chosen. The name stays as the player has typed it.
void Team_CreatePage::OnRefresh() { TakeAvatar(); }

void Team_CreatePage::OnBringIn() {
  TeamName = "";
  TeamName.OnChange += WhileOpen(&Team_CreatePage::TeamNameChange);
  TeamDesc = "";
  TeamAvatar = DefaultAvatar;
  TeamTypeIndex = TeamRequireIndex = 0;
  UpdateTeamType();
  UpdateTeamRequire();
  MoneyEnough = ResHelper::IsResEnough(_createCost, false);
  _nameAlreadyExist = false;
}

void Team_CreatePage::TeamNameChange(bool forceChange) {
  if (forceChange) return;
  _nameAlreadyExist = false;
  if (TeamName.Value.empty()) return;
  Client::RequestWithoutMask("CheckTeamName", {TeamName.Value})
      .Then([self = Ref(this), name = TeamName.Value](const JsonRPCResult& result) {
        const bool isShown = self->TeamName.Value == name;  // the player may have gone on typing
        if (result.Success() && isShown) self->_nameAlreadyExist = result.GetInt("NameCount") > 0;
      });
}

// ---------------------------------------------------------------- founding

const char* Team_CreatePage::WhyNot() const {
  const std::string name = InputFilter::Name(TeamName);
  if (name.empty()) return "TeamNameIsNull";
  if (FilterWordManager::Contain(name)) return "TeamNameContainFilterWord";
  if (FilterWordManager::Contain(InputFilter::OneLine(TeamDesc))) return "TeamDescContainFilterWord";
  return _nameAlreadyExist ? "DuplicatedTeamName" : nullptr;
}

void Team_CreatePage::OnTapCreate() {
  if (const char* refusal = WhyNot()) return TipsMar::Create(refusal, TipsType::Warning);
  PurchaseWorkflow::Inst()->StartPurchase(_createCost, GA::ConsumePoint::创建战队兑换不足金币,
                                          {this, &Team_CreatePage::CreateConversation});
}

/// The team needs a conversation for its chat first. Meanwhile the price is held back.
void Team_CreatePage::CreateConversation() {
  PageHepler::SetInputEnabled(false);
  const auto create = [self = Ref(this), price = ResHelper::HoldPrice(), player = ProfileMgr::Get<TeamProfile>()](
                          const std::string& error, const std::string& conversation) {
    PageHepler::SetInputEnabled(true);
    if (player != ProfileMgr::Get<TeamProfile>()) return;  // somebody else has logged in
    ResHelper::GoOnWith(price);
    if (error.empty()) return self->CreateTeam(conversation);
    Log::Error("CreateConversation Failed");
    ResHelper::GiveBack();
    TipsMar::Create(LocalizeUtils::GetRequestResult(RPCCode::TeamInternalError, ""), TipsType::Warning);
  };
  AV::CreateConversation(TeamName, create);
}

void Team_CreatePage::CreateTeam(const std::string& conversation) {
  const List values{TeamName.Value, TeamAvatar.Value, TeamTypeIndex, TeamRequire.Value, TeamDesc.Value, conversation};
  ResHelper::RequestPurchase("CreateTeam", values).Then([self = Ref(this)](const JsonRPCResult& result) {
    self->Finish(result);
  });
}

void Team_CreatePage::Finish(const JsonRPCResult& result) {
  if (result.Code() == RPCCode::TeamNameAlreadyExist) return TipsMar::Create("DuplicatedTeamName", TipsType::Warning);
  if (!result.Success()) return;
  GA::GameAnalysis::GA_CreateTeam(_createCost);
  Hide();
  Team_TeamPage::ShowOwnTeam();
}

}  // namespace TarnGUI
