#include "ui/activities/pass/GoldenHelmetPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/PurchaseConfirmPage.h"

namespace TarnGUI {

using Tarn::TimeManager;
using UIMark::MarkManager;

static const GoldenHelmetCfgData& Helmets() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }

/// None between two seasons.
static Ref<GoldenHelmetSeason> Season() {
  return Helmets().GetSeasonAtGivenTime(TimeManager::Inst()->ServerTimestamp());
}

GoldenHelmetPage::GoldenHelmetPage()
    : TabbedPage({{"RewardLabel", "Helmet_RewardPage", &MarkManager::MarkVisible_HelmetReward},
                  {"TaskLabel", "Helmet_TaskPage", &MarkManager::MarkVisible_HelmetTask},
                  {"RankLabel", "Helmet_RankPage"}},
                 0) {}

void GoldenHelmetPage::OnBringIn() {
  ShowAdvance = false;
  TabbedPage::OnBringIn();
}
void GoldenHelmetPage::OnFinishBringIn() {
  PageHepler::ActiveCamera3D(false);
  CallEvery("RefreshSeasonRepeating", 1, 2);
  CallEvery("CheckIfExpired", 1, 1);
}
void GoldenHelmetPage::OnDismiss() {
  PageHepler::ActiveCamera3D(true);
  CancelCalls();
  ForgetRankings();
  TabbedPage::OnDismiss();
}
void GoldenHelmetPage::OnNewPeriod() {
  ForgetRankings();
  CancelCalls("RefreshPerSec");
  if (ShowAdvance) ShowAdvancePage();
  Refresh();
}
void GoldenHelmetPage::Refresh() {
  CheckIfExpired();
  TabbedPage::Refresh();
}

// ---------------------------------------------------------------- the season

bool GoldenHelmetPage::IsInActiveSeason() { return Season() != nullptr; }
void GoldenHelmetPage::CheckIfExpired() { helmetExpire = !IsInActiveSeason(); }
void GoldenHelmetPage::RefreshSeasonRepeating() { ProfileMgr::Get<GoldenHelmetProfile>()->TryRefreshSeason(); }
void GoldenHelmetPage::ForgetRankings() { globalRequested = friendRequested = teamRequested = false; }

std::string GoldenHelmetPage::LeftText(double seconds, const char* label) {
  if (seconds <= 0) return LanguageManager::GetValue("ActivityEnds");
  return LanguageManager::GetAddColonValue(label, AppendPos::Rear) + "<color=#93BFF4FF>" +
         Tarn::TimeFormatter::FormatTime(seconds, Tarn::TimeFormatter::TimeUnitType::t3) + "</color>";
}

// ---------------------------------------------------------------- the tickets

void GoldenHelmetPage::ShowAdvancePage() {
  const auto season = Season();
  const auto ticket = Helmets().GetTicket(1), pack = Helmets().GetTicket(2);
  ShowAdvance = season && ticket && pack;
  if (!ShowAdvance) return;
  constexpr int kCoatLevel = 25;
  const auto rewards = ChestRewardResponseItem::Parse(Helmets().GetGoldenRwd(kCoatLevel));
  const auto coatId = rewards.empty() ? std::nullopt : ChestRewardResponseItem::CoatOf(rewards.front().resId);
  const auto coat = coatId ? CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(*coatId) : nullptr;
  GoldVal = ticket->price;
  GoldPackVal = pack->price;
  SaleLevel = pack->addLevel;
  OffStr = LocalizeUtils::GetDiscount(pack->scale);
  Tip4 = LanguageManager::GetValue("GoldVersion_Reward4", pack->addLevel, pack->addLevel * Helmets().DiamondPerLev);
  CoatName = coat ? LocalizeUtils::GetPlaneCode(coat->plane) : "";
  AvatarBoxName = std::to_string(season->number);
  AvatarBoxSpriteName = Format("Icon_Gold_Avatar_Box_S{0}", season->id);
  CoatSpriteName = Format("Icon_Gold_Plane_S{0}", season->id);
  const int diamonds = ResHelper::GetResAmount("diamond");
  IsEnough = diamonds < ticket->price ? 1 : diamonds < pack->price ? 2 : 0;
  RefreshPerSec();
  CallEvery("RefreshPerSec", 1, 1);
}
void GoldenHelmetPage::RefreshPerSec() {
  const auto season = Season();
  LeftTime = LeftText(season ? season->closeTimestamp - TimeManager::Inst()->ServerTimestamp() : 0);
}

void GoldenHelmetPage::Buy(int ticketId, const char* name) {
  const auto isOver = [] {
    if (!IsInActiveSeason()) TipsMar::Create(LanguageManager::GetValue("EventClosed_Tip2"), TipsType::Warning);
    return !IsInActiveSeason();
  };
  if (isOver()) return;
  const std::string message =
      LanguageManager::GetValue("PurchaseGoldVersionConfirmMsg", LanguageManager::GetValue(name));
  PurchaseConfirmPage::Show(
      "BuyGoldVersion", message,
      [=, self = Ref(this)] {
        if (isOver()) return ResHelper::GiveBack();
        ProfileMgr::Get<GoldenHelmetProfile>()->PurchaseGoldenHelmetTicket(ticketId);
        self->ShowAdvance = false;
      },
      "diamond", Helmets().GetTicket(ticketId)->price);
}
void GoldenHelmetPage::OnTapGold() { Buy(1, "GoldVersion"); }
void GoldenHelmetPage::OnTapGoldPack() { Buy(2, "GoldVersionPackage"); }

// ---------------------------------------------------------------- the other controls

void GoldenHelmetPage::OnTapReturn() {
  if (!IsFinishedBringIn()) return;
  if (ShowAdvance) {
    CancelCalls("RefreshPerSec");
    ShowAdvance = false;
  } else {
    PageHepler::RedircetToPage(PageHepler::Hangar);
  }
}
void GoldenHelmetPage::OnTapInfo() {
  PageMgr::ShowPopPage("PopPage_InfoWithPoints",
                       PageParam::Hash("title", "TopGun_Intro", "msg", LanguageManager::GetValue("TopGun_Rules")));
}

}  // namespace TarnGUI
