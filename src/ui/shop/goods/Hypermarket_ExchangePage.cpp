#include "ui/shop/goods/Hypermarket_ExchangePage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static Ref<ResExchangeItem> OfferOf(int id) {
  return CfgDataCollection::Get<ResExchangeCfgData_Store>()->GetResExchangeItem(id);
}

/// The pictures of energy are larger than those of other money.
static bool IsEnergy(const std::string& resId) { return resId == "darkCrystal" || resId.starts_with("power"); }

// ---------------------------------------------------------------- a row

void HypermarketExchangeItem::Fill(const ResExchangeItem& offer) {
  exchangeId = offer.id;
  fromResId = offer.fromRes;
  toResId = offer.toRes;
  TopIconActive = offer.IsPack();
  TitleActive = CanChangeNum = !offer.IsPack();
  Title = offer.IsPack() ? "" : LocalizeUtils::GetStoreResExchangeTitle(toResId);
  RewardIcon = UIDataUtils::GetResIcon(toResId);
  RewardIconScale = Hypermarket_ExchangePage::GetScale(toResId);
  Reward = offer.toAmount;
  ExchangeIcon = UIDataUtils::GetRewardIcon(toResId);
  ExchangeIconScale = Hypermarket_ExchangePage::GetExchangeIconScale(toResId);
  PriceIcon = UIDataUtils::GetResIcon(fromResId);
  PriceIconScale = Hypermarket_ExchangePage::GetScale(fromResId);
  HasDiscount = offer.discount != 0;
  MinAmt = 1;
  MaxAmt = CfgDataCollection::Get<MiscCfgData>()->Get("MaxStoreExchangeAmt", 9999);
  SetAmount(offer.toAmount);
}

void HypermarketExchangeItem::SetAmount(int amount) {
  const auto offer = OfferOf(exchangeId);
  if (TopIconActive) {
    Price = offer->fromAmount;
  } else {
    IsMin = amount - Reward < MinAmt;
    IsMax = !IsMin && amount + Reward > MaxAmt;
    if (IsMin) amount = MinAmt;
    if (IsMax) amount = MaxAmt;
    Price = offer->PriceOf(amount);
  }
  ExchangeAmount = amount;
  MoneyEnough = ResHelper::IsResEnough(fromResId, Price, false);
}
void HypermarketExchangeItem::Add() {
  if (!IsMax) SetAmount(std::min(ExchangeAmount + Reward, MaxAmt.GetValue()));
}
void HypermarketExchangeItem::Reduce() {
  if (!IsMin) SetAmount(std::max(ExchangeAmount - Reward, MinAmt.GetValue()));
}

void HypermarketExchangeItem::Click() {
  ItemContext::Click();
  PageMgr::ShowPopPage("Hypermarket_Exchange_PopPage", PageParam::Hash("ExchangePageItem", Ref(this)));
}

// ---------------------------------------------------------------- the tab

void Hypermarket_ExchangePage::OnBringIn() {
  Messenger::AddListener("MoneyUpdate", WhileOpen(&Hypermarket_ExchangePage::RefreshExchangeList));
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Hypermarket_ExchangePage::RefreshExchangeList));
  RefreshExchangeList();
  if (rect) rect->SetPosition(1, 1);
}

void Hypermarket_ExchangePage::RefreshExchangeList() {
  int count = 0;
  for (const auto& offer : CfgDataCollection::Get<ResExchangeCfgData_Store>()->DataList) {
    if (offer->toAmount > 0) UIBindingHelper::GetItem(count++, ExchangeItemList)->Fill(*offer);
  }
  PageHepler::RemoveMoreoutItem(count, ExchangeItemList);
}

glm::vec3 Hypermarket_ExchangePage::GetScale(const std::string& resId) {
  return glm::vec3(IsEnergy(resId) ? 0.3f : resId == "gold" || resId == "diamond" ? 0.8f : 1);
}
glm::vec3 Hypermarket_ExchangePage::GetExchangeIconScale(const std::string& resId) {
  return glm::vec3(resId == "keyC" ? 0.9f : 0.8f);
}

// ---------------------------------------------------------------- the question

glm::vec3 Hypermarket_Exchange_PopPage::GetScale(const std::string& resId) {
  return glm::vec3(IsEnergy(resId) ? 0.4f : 1);
}
void Hypermarket_Exchange_PopPage::OnCreate() { Title = LanguageManager::GetValue("Exchange"); }
void Hypermarket_Exchange_PopPage::OnBringIn() { UpdateView(); }

void Hypermarket_Exchange_PopPage::UpdateView() {
  const auto item = Param.Get<Ref<HypermarketExchangeItem>>("ExchangePageItem");
  if (!item) return HideOnceOpen();
  const HypermarketExchangeItem& row = *item;
  exchangeId = row.exchangeId;
  exchangeAmount = row.TopIconActive ? 1 : row.ExchangeAmount.GetValue();
  fromResId = row.fromResId;
  ToResIcon = row.ExchangeIcon;
  ToResName = LocalizeUtils::GetResNameByResId(row.toResId);
  ToResAmount = row.toResId == "gold" ? row.Reward : row.ExchangeAmount;
  PriceIcon = row.PriceIcon;
  Price = row.Price;
  IsMoneyEnough = ResHelper::IsResEnough(fromResId, Price, false);
  Scale = GetScale(fromResId);
}

void Hypermarket_Exchange_PopPage::OnConfirmClick() {
  if (!IsOpen()) return;  // a second tap
  const auto exchange = [id = exchangeId, amount = exchangeAmount] {
    ProfileUtils::RequestResExchange_Store(id, amount);
  };
  PurchaseWorkflow::Inst()->StartPurchase(fromResId, Price, GA::GameAnalysis::GetExchangePoion(fromResId), exchange);
  Hide();
}
void Hypermarket_Exchange_PopPage::OnCancelClick() { Hide(); }

}  // namespace TarnGUI
