#include "ui/shop/packs/DiamondPage.h"

#include "config/CfgDataCollection.h"
#include "core/events/Messenger.h"
#include "engine/text/Text.h"
#include "platform/GameAnalysis.h"
#include "platform/IAPManager.h"
#include "platform/IAPProductCfgData.h"
#include "platform/ads/AdParams.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

using IAP::IAPType;

static Ref<IAP::IAPProduct_MonthlyCard> MonthlyCard() {
  return CfgDataCollection::Get<IAPProductCfgData>()->Take<IAP::IAPProduct_MonthlyCard>(IAPType::MonthlyCard, 0);
}
static int KeyOf(const IAP::IAPProduct& product) { return ParseNumber<int>(product.primaryKey).value_or(0); }

// ---------------------------------------------------------------- the page

void DiamondPage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&DiamondPage::InitPage));
  InitPage();
  if (rect) rect->SetPosition(1, 1);
}

void DiamondPage::InitPage() {
  _rows = 0;
  InitFreeItem();
  InitMonthlyItem();
  InitCommonDiamodItem();
  PageHepler::RemoveMoreoutItem(_rows, StandardModel->ItemList);
}

Ref<DiamondPackItem> DiamondPage::NextRow(int id, const std::string& icon) {
  const auto row = UIBindingHelper::GetItem(_rows++, StandardModel->ItemList);
  row->mId = id;
  row->PackName = LocalizeUtils::GetDiamondPackName(id);
  row->PackIcon = icon;
  row->IconScale = glm::vec3(1);
  row->DayInfoActive = row->MonthlyCardCanRecieve = row->MonthlyCardRecived = false;
  row->RewardInfoActive = row->FirstChargeActive = false;
  return row;
}

void DiamondPage::InitFreeItem() {
  const auto ads = AdParams::GetParams();
  if (!ads || !ads->EnableAd) return;
  NextRow(DiamondPackItem::kFree, "Free_diamond")->MoneyInfo = LanguageManager::GetValue("Free");
}

void DiamondPage::InitMonthlyItem() {
  const auto card = MonthlyCard();
  if (!card) return;
  const auto row = NextRow(DiamondPackItem::kMonthlyCard, UIDataUtils::GetDiamondIcon(KeyOf(*card)));
  row->RewardInfoActive = true;
  row->RewardInfo = LanguageManager::GetValue("MonthlyCardInfo", card->dayVal);
  row->ShowMonthlyCard();
}

void DiamondPage::InitCommonDiamodItem() {
  for (const auto& pack : CfgDataCollection::Get<IAPProductCfgData>()->Take(IAPType::Diamond)) {
    const auto row = NextRow(KeyOf(*pack), UIDataUtils::GetDiamondIcon(KeyOf(*pack)));
    const int diamonds = pack->ResList.empty() ? 0 : pack->ResList[0].Amount;
    row->RewardInfoActive = true;
    row->RewardInfo = LanguageManager::GetValue("DiamondAmount", diamonds);
    row->MoneyInfo = pack->price;
    row->FirstChargeActive = ProfileMgr::Get<IAPRecordProfile>()->HasDiamondFirstPurchaseReward(pack->primaryKey);
    row->FirstBonus = pack.As<IAP::IAPProduct_Diamond>()->firstRwdAmt;
  }
}

// ---------------------------------------------------------------- the monthly card

void DiamondPackItem::ShowMonthlyCard() {
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  const bool isOwned = record->MonthlyCardPurchased(), isWaiting = isOwned && record->CanReceiveMonthlyCard();
  MonthlyCardCanRecieve = isWaiting;
  MonthlyCardRecived = isOwned && !isWaiting;
  MoneyInfo = isOwned ? LanguageManager::GetValue(isWaiting ? "Receive" : "TodayReceived") : MonthlyCard()->price;
  DayInfoActive = isOwned;
  DayInfo = LanguageManager::GetAddColonValue("LeftReceiveDays", AppendPos::Rear) +
            LocalNumbers::Text(record->MonthlyCardRemain());
}

// ---------------------------------------------------------------- taps

void DiamondPackItem::Click() {
  ItemContext::Click();
  if (mId == kMonthlyCard) return TapMonthlyCard();
  if (mId == kFree) return void(PageMgr::ShowPopPage("PopPage_FreeDiamond"));
  for (const auto& pack : CfgDataCollection::Get<IAPProductCfgData>()->Take(IAPType::Diamond)) {
    if (KeyOf(*pack) != mId) continue;
    const auto record = ProfileMgr::Get<IAPRecordProfile>();
    const bool isFirst = record->HasDiamondFirstPurchaseReward(pack->primaryKey);
    record->PreOperaDiamondIsFirstPurchase(pack->primaryKey, isFirst ? 1 : -1);
    return IAPManager::Inst()->PurchaseProduct(pack->productId, 1);
  }
}

void DiamondPackItem::TapMonthlyCard() {
  const auto card = MonthlyCard();
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  if (!record->MonthlyCardPurchased()) {
    // It may have run out while the row still offers its diamonds. Then the player first has to see the price.
    if (DayInfoActive) return ShowMonthlyCard();
    return IAPManager::Inst()->PurchaseProduct(card->productId, 1);
  }
  if (!record->CanReceiveMonthlyCard()) return TipsMar::Create("TodayReceived", TipsType::Common);
  AsyncJsonRPC::OnRequestSuccess(Client::Request("ReceiveMonthlyReward"), [card](const JsonRPCResult&) {
    GA::GameAnalysis::GiveData("diamond", card->dayVal, "钻石月卡领取");
    TipsMar::Create(LanguageManager::GetValue("ReceiveDiamond", card->dayVal), TipsType::IAP);
  });
}

}  // namespace TarnGUI
