#include "ui/social/teams/Team_GiftPage.h"

#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

// ---------------------------------------------------------------- one gift

void TeamGiftItem::SetUp(const Ref<TeamGift>& gift) {
  const int player = UserProfile::Inst()->id;
  _gift = gift;
  Quantity = gift->Quantity;
  LeftCount = gift->LeftCount;
  YouAreTycoon = gift->TycoonId == player;
  if (!YouAreTycoon) {
    const bool hasShare = std::ranges::count(gift->ReceiveInfo, player) > 0;
    State = hasShare ? 1 : gift->LeftCount < 1 ? 2 : 0;
    TycoonName = gift->TycoonAilas;
    IsVip = gift->IsVip;
  }
  Visible = true;
  UpdatePerSec();
}

void TeamGiftItem::UpdatePerSec() {
  using Tarn::TimeFormatter, Tarn::TimeManager;
  if (!Visible) return;
  const double age = TimeManager::Inst()->ServerTimestamp() - static_cast<double>(_gift->Time);
  const double left = TimeManager::SecondsPerDay - age;
  LeftTime = LanguageManager::GetAddColonValue("ExpireIn", AppendPos::Rear) + "<color=#93BFF4FF>" +
             TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t1) + "</color>";
  if (left <= 0) Visible = false;
}

static std::string WhyNot(int code) {
  switch (code) {
    case RPCCode::TeamGiftExpire:
      return LanguageManager::GetValue("ReceiveTeamGiftFailed_2");
    case RPCCode::TeamGiftOver:
      return LanguageManager::GetValue("ReceiveTeamGiftFailed_3");
    case RPCCode::TeamGiftReceived:
    case RPCCode::TeamGiftNotExist:
      return LanguageManager::GetValue(std::to_string(code));
    default:
      return "";
  }
}

void TeamGiftItem::OnTapReceive() {
  if (State != 0 || YouAreTycoon) return;
  Client::Request("ReceiveTeamGift", {_gift->id}).Then([diamonds = Quantity.Value](const JsonRPCResult& result) {
    if (result.Success()) {
      GA::GameAnalysis::GiveData("diamond", diamonds, "战队礼包领取");
      TipsMar::Create(LanguageManager::GetValue("ReceiveTeamGiftSuccess", diamonds), TipsType::CommonBuy);
    } else if (const std::string refusal = WhyNot(result.Code()); !refusal.empty()) {
      TipsMar::Create(refusal);
    }
    if (UserProfile::Inst()->InTeam() && PageMgr::IsPageActice("Team_GiftPage")) PageMgr::ShowPopPage("Team_GiftPage");
  });
}

// ---------------------------------------------------------------- the page

void Team_GiftPage::OnCreate() { Title = LanguageManager::GetValue("TeamGift"); }
void Team_GiftPage::OnBringIn() {
  if (scroll) scroll->SetPosition(1, 1);
}

void Team_GiftPage::OnRefresh() {
  const auto& gifts = ProfileMgr::Get<TeamProfile>()->TeamGifts;
  NoGift = gifts.empty();
  int count = 0;
  for (const auto& gift : gifts) UIBindingHelper::GetItem(count++, GiftList)->SetUp(gift);
  for (; count < GiftList.Count(); count++) GiftList.GetItem(count)->Visible = false;
  if (!NoGift) CallWhileOpen(&Team_GiftPage::UpdatePerSec, 1, 1);
}

void Team_GiftPage::UpdatePerSec() {
  for (const auto& row : GiftList.Items()) row->UpdatePerSec();
}

}  // namespace TarnGUI
