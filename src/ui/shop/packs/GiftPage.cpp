#include "ui/shop/packs/GiftPage.h"

#include "config/CfgDataCollection.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "platform/IAPFestivalGiftCfgData.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

using IAP::IAPProduct, IAP::IAPType;
using Tarn::TimeFormatter, Tarn::TimeManager;

// ---------------------------------------------------------------- what is on offer

static Ref<FestivalGift> Festival() {
  return CfgDataCollection::Get<Tarn::IAPFestivalGiftCfgData>()->GetActiveFestivalGift();
}

bool GiftPage::IsOnOffer(const IAPProduct& product) {
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  const std::string& key = product.primaryKey;
  switch (product.IAPType) {
    case IAPType::HolidayOffer: {
      const auto festival = Festival();
      return festival && festival->IAPPrimaryKey == key && record->CanReceiveHolidayOffer(festival->id);
    }
    case IAPType::NoviceOffer:
      return SecondsLeft(product.IAPType, key) >= 0 && !record->HasNovicePackReceived(key);
    case IAPType::WeekendOffer:
      return record->HasWeekendOffer() && record->CanReceiveWeekendOffer(key);
    case IAPType::DailyOffer:
      return true;
    case IAPType::TeamOffer:
      return UserProfile::Inst()->InTeam();
    default:
      return false;
  }
}
bool GiftPage::HasEnd(IAPType type) {
  return type == IAPType::HolidayOffer || type == IAPType::NoviceOffer || type == IAPType::WeekendOffer;
}
double GiftPage::SecondsLeft(IAPType type, const std::string& primaryKey) {
  const auto clock = TimeManager::Inst();
  const DateTime now = clock->ClientTrustyNowTime();
  if (type == IAPType::NoviceOffer) {
    return ProfileMgr::Get<IAPRecordProfile>()->GetNoviceExpireTime() - clock->ServerTimestamp();
  }
  if (type == IAPType::WeekendOffer) {
    return clock->Player().IsWeekend() ? TimeManager::GetSundayDate(now).SecondsSince(now) : 0;
  }
  const auto festival = type == IAPType::HolidayOffer ? Festival() : nullptr;
  return festival && festival->IAPPrimaryKey == primaryKey ? festival->EndTime().SecondsSince(now) : 0;
}

// ---------------------------------------------------------------- the page

void GiftPage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&GiftPage::InitPage));
  InitPage();
  CallWhileOpen(&GiftPage::SetGiftTime, 1, 1);
  if (rect) rect->SetPosition(1, 1);
}

void GiftPage::InitPage() {
  int count = HolidayOfferSet(0);
  count = NoviceOfferSet(count);
  count = WeekendOfferSet(count);
  count = DailyOfferSet(count);
  count = TeamOfferSet(count);
  const auto& rows = StandardModel->ItemList;
  for (int i = count; i < rows.Count(); i++) rows.GetItem(i)->IsItemOut = false;
}
int GiftPage::HolidayOfferSet(int index) { return Show(IAPType::HolidayOffer, index); }
int GiftPage::NoviceOfferSet(int index) { return Show(IAPType::NoviceOffer, index); }
int GiftPage::WeekendOfferSet(int index) { return Show(IAPType::WeekendOffer, index); }
int GiftPage::DailyOfferSet(int index) { return Show(IAPType::DailyOffer, index); }
int GiftPage::TeamOfferSet(int index) { return Show(IAPType::TeamOffer, index); }

int GiftPage::Show(IAPType type, int index) {
  for (const auto& offer : CfgDataCollection::Get<IAPProductCfgData>()->Take(type)) {
    if (!IsOnOffer(*offer)) continue;
    const auto row = UIBindingHelper::GetItem(index++, StandardModel->ItemList);
    if (type == IAPType::HolidayOffer) {
      const std::string tag = Festival()->tag;
      row->SetItemInfo(*offer, LocalizeUtils::GetOfferName(tag), UIDataUtils::GetOfferIcon(tag));
    } else {
      row->SetItemInfo(*offer, LocalizeUtils::GetIAPName(offer->primaryKey), "IAP_" + offer->primaryKey);
    }
  }
  return index;
}
void GiftPage::SetGiftTime() {
  for (const auto& row : StandardModel->ItemList.Items()) row->TimeLableSet();
}

// ---------------------------------------------------------------- an offer

void GiftItem::SetItemInfo(const IAPProduct& product, const std::string& name, const std::string& icon) {
  const IAPType type = product.IAPType;
  const bool isDaily = type == IAPType::DailyOffer;
  mId = product.productId;
  mIapType = type;
  _primaryKey = product.primaryKey;
  PackName = name;
  PackIcon = icon;
  TimeActive = GiftPage::HasEnd(type);
  LimiteActive = TimeActive || isDaily;
  LimiteCount = LanguageManager::GetValue(isDaily ? "DailyPurchaseLimit" : "PurchaseOnce", 1);
  DiscoutActive = product.scale != 1;
  if (DiscoutActive) DiscoutNum = LocalizeUtils::GetDiscount(product.scale);
  IsTodayBuy = isDaily && !ProfileMgr::Get<IAPRecordProfile>()->CanReceiveDailyOffer();
  MoneyNums = IsTodayBuy ? LanguageManager::GetValue("TodayHasPurchased") : product.price;
  const auto* team = dynamic_cast<const IAP::IAPProduct_TeamOffer*>(&product);
  RewardsActive = team != nullptr;
  if (team) {
    RewardNum_1 = product.ResList.empty() ? "0" : LocalNumbers::Text(product.ResList[0].Amount);
    RewardNum_2 = LocalNumbers::Text(team->redPackAmt);
  }
  IsItemOut = true;
  TimeLableSet();
}

void GiftItem::TimeLableSet() {
  if (!TimeActive) return;
  mTotalTime = GiftPage::SecondsLeft(mIapType, _primaryKey);
  TimeLable = mTotalTime <= 0
                  ? LanguageManager::GetValue("Expired")
                  : LanguageManager::GetAddColonValue("Expire", AppendPos::Rear) + "<color=#93BFF4FF>" +
                        TimeFormatter::FormatTimeForPvpBounds(mTotalTime, TimeFormatter::TimeUnitType::t3) + "</color>";
}

void GiftItem::Click() {
  ItemContext::Click();
  if (mIapType == IAPType::DailyOffer && !ProfileMgr::Get<IAPRecordProfile>()->CanReceiveDailyOffer()) {
    return TipsMar::Create("TodayHasPurchased", TipsType::Common);
  }
  if (TimeActive && mTotalTime <= 0) return TipsMar::Create("PackageExpired", TipsType::Common);
  PageMgr::ShowPopPage("PopPage_GiftRwdPage",
                       PageParam::Hash("Id", mId, "Type", mIapType, "Name", PackName.GetValue()));
}

}  // namespace TarnGUI
