#include "ui/social/gifts/Give_CoinPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "platform/GameAnalysis.h"
#include "platform/IAPManager.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

enum { Buy = 1, Sale = 2 };

// ---------------------------------------------------------------- the page

void Give_CoinPage::OnCreate() {
  Messenger::AddListener("UserProfileUpdated", this, &Give_CoinPage::Refresh);
  if (slider) slider->Changed += {this, &Give_CoinPage::OnSliderValueChange};
}
void Give_CoinPage::OnBringIn() { OnTapBuy(); }
void Give_CoinPage::OnTapBuy() {
  ActiveIndex = Buy;
  Refresh();
}
void Give_CoinPage::OnTapSale() {
  ActiveIndex = Sale;
  saleAmt = 1;
  Refresh();
}
void Give_CoinPage::Refresh() {
  if (ActiveIndex == Buy) return ShowPacks();
  // Keeps the chosen amount, unless the number of coins has changed.
  const bool isSame = CurrentNum == UserProfile::Inst()->CoinF;
  CurrentNum = UserProfile::Inst()->CoinF;
  if (slider) slider->Interactable = CurrentNum > 1;
  SetSaleAmt(isSame ? saleAmt : 1);
}

// ---------------------------------------------------------------- buying

void Give_CoinPage::ShowPacks() {
  int count = 0;
  for (const auto& pack : CfgDataCollection::Get<IAPProductCfgData>()->Take(IAP::IAPType::Token)) {
    const auto row = UIBindingHelper::GetItem(count++, CoinList);
    row->primaryKey = pack->primaryKey;
    row->productId = pack->productId;
    row->ItemName = LocalizeUtils::GetIAPName(pack->primaryKey);
    row->Icon = UIDataUtils::GetIAPSprite(pack->primaryKey);
    row->Amount = pack->ResList.empty() ? 0 : pack->ResList[0].Amount;
    row->Price = pack->price;
    row->FirstChargeActive = ProfileMgr::Get<IAPRecordProfile>()->TokenIsFirstPurchase(pack->primaryKey);
    row->FirstBonus = pack.As<IAP::IAPProduct_Token>()->firstRwdAmt;
  }
}
void GiveCoinContext::Click() {
  ItemContext::Click();
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  record->tokenFirstPurchase = record->TokenIsFirstPurchase(primaryKey);
  IAPManager::Inst()->PurchaseProduct(productId, 1);
}

// ---------------------------------------------------------------- selling

int Give_CoinPage::SaleAmt() const { return saleAmt; }
void Give_CoinPage::SetSaleAmt(int amount) {
  saleAmt = std::clamp(amount, 1, std::max(CurrentNum.GetValue(), 1));
  RefreshSaleData(true);
}
void Give_CoinPage::OnTapAdd() { SetSaleAmt(saleAmt + 1); }
void Give_CoinPage::OnTapReduce() { SetSaleAmt(saleAmt - 1); }

void Give_CoinPage::OnSliderValueChange(float percent) {
  // The slider also reports values that were set here, and rounding those up could add a coin.
  if (CurrentNum < 2 || percent == SalePercent) return;
  SalePercent = percent;  // leave the slider where the finger has moved it
  saleAmt = std::clamp(static_cast<int>(std::ceil(static_cast<float>(CurrentNum) * percent)), 1, CurrentNum.GetValue());
  RefreshSaleData(false);
}

void Give_CoinPage::RefreshSaleData(bool freshPercent) {
  if (freshPercent) SalePercent = CurrentNum > 0 ? static_cast<float>(saleAmt) / static_cast<float>(CurrentNum) : 0;
  const int amount = CurrentNum > 0 ? saleAmt : 0;
  GotDiamond = amount * CfgDataCollection::Get<MiscCfgData>()->Get("CoinF2DiamondRate", 0);
  SaleNumStr = LanguageManager::GetAddColonValue("Repository_ItemAmount", AppendPos::Rear) +
               LocalNumbers::Format("{0}/{1}", amount, CurrentNum.GetValue());
  constexpr Color kOff{1, 1, 1, 125 / 255.f}, kOn{1, 1, 1, 1};
  const bool isLeast = saleAmt < 2;
  ReduceBtnColor = isLeast ? kOff : kOn;
  AddBtnColor = !isLeast && saleAmt >= CurrentNum ? kOff : kOn;
}

void Give_CoinPage::OnTapOk() {
  if (CurrentNum < 1) return;
  const auto call = Client::Request("SaleCoinF", {saleAmt});
  AsyncJsonRPC::OnRequestSuccess(call, [coins = saleAmt, diamonds = GotDiamond.GetValue()](const JsonRPCResult&) {
    GA::GameAnalysis::GiveData("diamond", diamonds, "友谊币出售");
    GA::GameAnalysis::GiveConsumData("coinF", coins, "兑换钻石");
    TipsMar::Create(LanguageManager::GetValue("YouGotThe", diamonds, LanguageManager::GetValue("Store_Diamond")),
                    TipsType::Recycle);
  });
}

}  // namespace TarnGUI
