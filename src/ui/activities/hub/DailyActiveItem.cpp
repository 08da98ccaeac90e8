#include "ui/activities/hub/DailyActiveItem.h"

#include "activities/DailyPeriodRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ShareRwdProfile.h"
#include "config/events/FestivalCfgData.h"
#include "engine/type/FindItem.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

using namespace UIBinding;
using enum Tarn::RewardTaskState;

void ExchangeItemBox::OnTapRes() { RewardPreview::ShowCloseUp(rewardId, {"MainPage", "", "DailyFilexiblePage"}); }
void ExchangeItemBox::OnLongPress(const List& param) { RewardPreview::ShowBubble(rewardId, param); }

// ---------------------------------------------------------------- what it shows

static void SetBox(Collection<ExchangeItemBox>& boxes, int number, const std::string& resId, const std::string& text) {
  const auto box = UIBindingHelper::GetItem(number, boxes);
  glm::vec3 rotation(0), scale(1);
  box->rewardId = resId;
  box->ItemIcon = UIDataUtils::GetRewardIcon(resId, rotation, scale, 0, true);
  box->ItemNum = text;
  box->ItemRotation = rotation;
  box->ItemScale = scale;
}
void DailyActiveItem::SetReward(const std::string& reward) {
  int count = 0;
  for (const auto& gift : ChestRewardResponseItem::Parse(reward)) {
    SetBox(FromItemList, count++, gift.resId, LocalNumbers::Text(gift.amount));
  }
  PageHepler::RemoveMoreoutItem(count, FromItemList);
}

void DailyActiveItem::SetExchange(const Ref<FestivalExchangeVoucher>& voucher) {
  IsExchangeActivity = true;
  int costs = 0, gifts = 0;
  for (const ActivityRes& cost : voucher->fromRes) {
    const int owned = ProfileMgr::Get<RepositoryProfile>()->GetAmount(cost.ID);
    SetBox(FromItemList, costs++, cost.ID, LocalNumbers::Format("{0}/{1}", owned, cost.Amount));
  }
  for (const ActivityRes& gift : voucher->toRes) {
    SetBox(ToItemList, gifts++, gift.ID, LocalNumbers::Text(gift.Amount));
    toResName = LocalizeUtils::GetRewardName(gift.ID);
  }
  PageHepler::RemoveMoreoutItem(costs, FromItemList);
  PageHepler::RemoveMoreoutItem(gifts, ToItemList);
}

void DailyActiveItem::SetPrograss(float done, float target) {
  IsPrograssActive = true;
  PrograssNum = LocalNumbers::Format("{0}/{1}", std::min(done, target), target);
  PrograssBar = target > 0 ? done / target : 1;
}

void DailyActiveItem::SetState(Tarn::RewardTaskState state, const char* button, const char* text) {
  static constexpr std::pair<const char*, const char*> looks[] = {{UIDataUtils::BTN_Blue, "ToComplete"},
                                                                  {UIDataUtils::BTN_Organge, "CanReceive"},
                                                                  {UIDataUtils::BTN_None, "AllGet"}};
  const auto look = FindItem(looks, state).value_or(looks[0]);
  mRewardTaskState = state;
  IsReceived = state != Received;
  BtnImageChange = button ? button : look.first;
  BtnTextChange = LanguageManager::GetValue(text ? text : look.second);
}

// ---------------------------------------------------------------- what it does

void DailyActiveItem::Click() {
  const bool isExchange = mActivityType == ActivityType::FestivalExchange;
  if (mRewardTaskState == CanReceive) return isExchange ? ConfirmExchange() : Receive();
  if (mRewardTaskState == Received) return;
  if (isExchange) return TipsMar::Create("NotEnoughItems", TipsType::Warning);
  if (mActivityType != ActivityType::FestivalLogin && mActivityType != ActivityType::DailyPeriod) GoToComplete();
}

void DailyActiveItem::Receive() const {
  switch (mActivityType) {
    case ActivityType::FestivalLogin:
      return ProfileMgr::Get<FestivalLoginRwdProfile>()->ReceiveFestivalLoginRwd(mIndex);
    case ActivityType::DailyPeriod:
      return ProfileMgr::Get<DailyPeriodRwdProfile>()->ReceiveDailyPeriodRwd(mIndex);
    case ActivityType::DailyShare:
      return ProfileMgr::Get<DailyShareProfile>()->ReceiveActivePeriodReward();
    case ActivityType::FestivalShare:
      return ProfileMgr::Get<FestivalShareProfile>()->ReceiveActivePeriodReward();
    default:
      if (const auto tasks = Tarn::OARewardTaskProfile::Of(mActivityType)) tasks->ReceiveActivePeriodReward(mIndex);
  }
}

void DailyActiveItem::ConfirmExchange() const {
  ConfirmPage::Warn("ConfirmExchange", LanguageManager::GetValue("ConfirmExchangeTip", toResName), "OK",
                    [index = mIndex] { ProfileMgr::Get<FestivalExchangeProfile>()->FestivalExchange(index); });
}

void DailyActiveItem::GoToComplete() const {
  using enum PageHepler::PageId;
  struct Link {
    PageHepler::PageId Page;
    std::vector<std::string_view> Codes;
  };
  static const Link links[] = {
      {Hangar, {"K", "C", "W", "MD"}},
      {RankedModes, {"VK", "VC", "VW"}},
      {ActivityModes, {"AK", "AC", "AW"}},
      {TeamModes, {"TK", "TC", "TW"}},
      {ShopDiamonds, {"CASH"}},
      {RefitTechnology, {"CJB", "UTC"}},
      {ShopProps, {"CZS"}},
      {RareChest, {"CLC", "OLC"}},
      {EpicChest, {"CK"}},
      {RefitEquipment, {"CPS", "CEP", "UEP", "AEP"}},
      {ShopGifts, {"CT", "CFJ", "CTZ", "GFJ", "GTZ"}},
      {RefitCoats, {"S"}},
  };
  for (const Link& link : links) {
    if (!std::ranges::count(link.Codes, targetType)) continue;
    const bool isRefit = link.Page >= RefitEquipment && link.Page <= RefitCoats;
    if (!isRefit || PageHepler::MayRefit()) PageHepler::RedircetToPage(link.Page);
  }
}

}  // namespace TarnGUI
