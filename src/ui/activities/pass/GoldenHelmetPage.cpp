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
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/PurchaseConfirmPage.h"

namespace TarnGUI {

using Tarn::TimeManager;
using UIMark::MarkManager;

static const GoldenHelmetCfgData& Helmets() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }

/// The present season; none between two of them.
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
  CoverHall();
  CallWhileOpen(&GoldenHelmetPage::RefreshSeasonRepeating, 1, 2);
  CallWhileOpen(&GoldenHelmetPage::CheckIfExpired, 1, 1);
}
void GoldenHelmetPage::OnDismiss() { ForgetRankings(); }
void GoldenHelmetPage::OnNewPeriod() {
  ForgetRankings();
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
void GoldenHelmetPage::RecordGotCoat(int coatId) { MainPage::RecordNewCoat(coatId); }

std::string GoldenHelmetPage::LeftText(double seconds, const char* label) {
  if (seconds <= 0) return LanguageManager::GetValue("ActivityEnds");
  return LanguageManager::GetAddColonValue(label, AppendPos::Rear) + "<color=#93BFF4FF>" +
         Tarn::TimeFormatter::FormatTime(seconds, Tarn::TimeFormatter::TimeUnitType::t3) + "</color>";
}

// ---------------------------------------------------------------- the tickets

/// What the golden row gives the player at this level, without its amount.
static std::string GoldenReward(int level) {
  const auto rewards = ChestRewardResponseItem::Parse(
      ProfileMgr::Get<GoldenHelmetProfile>()->RewardOf(level, GoldenHelmetProfile::Golden));
  return rewards.empty() ? "" : rewards.front().resId;
}

void GoldenHelmetPage::ShowAdvancePage() {
  const auto season = Season();
  const auto player = ProfileMgr::Get<GoldenHelmetProfile>();
  const auto ticket = player->TicketForSale(1), pack = player->TicketForSale(2);
  ShowAdvance = season && ticket;
  if (!ShowAdvance) return;
  const int levels = pack ? pack->addLevel : 0;
  GoldVal = ticket->price;
  GoldPackVal = pack ? pack->price : 0;
  SaleLevel = levels;
  OffStr = pack && pack->scale < 1 ? LocalizeUtils::GetDiscount(pack->scale) : "";
  Tip4 = LanguageManager::GetValue("GoldVersion_Reward4", levels, levels * Helmets().DiamondPerLev);

  constexpr int kFrameLevel = 10, kCoatLevel = 25;
  const std::string frame = GoldenReward(kFrameLevel), paint = GoldenReward(kCoatLevel);
  const auto coatId = ChestRewardResponseItem::CoatOf(paint);
  const auto coat = coatId ? CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(*coatId) : nullptr;
  CoatName = coat ? LocalizeUtils::GetPlaneCode(coat->plane) : "";
  CoatSpriteName = coat ? Format("Icon_Gold_Plane_S{0}", season->look) : UIDataUtils::GetRewardIcon(paint);
  AvatarBoxName = std::to_string(season->number);
  AvatarBoxSpriteName = ChestRewardResponseItem::FrameOf(frame) ? Format("Icon_Gold_Avatar_Box_S{0}", season->look)
                                                                : UIDataUtils::GetRewardIcon(frame);
  const int diamonds = ResHelper::GetResAmount("diamond");
  IsEnough = diamonds < GoldVal ? 1 : diamonds < GoldPackVal ? 2 : 0;
  RefreshPerSec();
  CallWhileOpen(&GoldenHelmetPage::RefreshPerSec, 1, 1);
}
void GoldenHelmetPage::RefreshPerSec() {
  const auto season = Season();
  LeftTime = LeftText(season ? season->closeTimestamp - TimeManager::Inst()->ServerTimestamp() : 0);
}

void GoldenHelmetPage::Buy(int ticketId, int price, const char* name) {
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
      "diamond", price);
}
void GoldenHelmetPage::OnTapGold() { Buy(1, GoldVal, "GoldVersion"); }
void GoldenHelmetPage::OnTapGoldPack() { Buy(2, GoldPackVal, "GoldVersionPackage"); }

// ---------------------------------------------------------------- the other controls

void GoldenHelmetPage::OnTapReturn() {
  if (!IsFinishedBringIn()) return;
  if (ShowAdvance) {
    CancelCalls(&GoldenHelmetPage::RefreshPerSec);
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
