#include "ui/shop/PopPage_NeedMoreMoney.h"

#include "core/events/Messenger.h"
#include "engine/type/Type.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/shop/HypermarketPage.h"

namespace TarnGUI {

void PopPage_NeedMoreMoney::OnBringIn() {
  onPurchaseSuccess = Param.Get<Action<>>("handle");
  onTryDiamondFail = Param.Get<Action<>>("failHandle");
  detail = Param.Get("detail", GA::ConsumePoint::无);
  missingResId = Param.Has("missingResId") ? Param.Find("missingResId")->Text() : "";
  missingResAmt = Param.GetInt("missingResAmt");
  if (missingResId.empty()) {
    Log::Error("缺失资源为空，请检查");
    return HideOnceOpen();
  }
  // Money that has no price in diamonds can only be got in the shop.
  const bool isForSale = ResHelper::CalcBuyResNeedDiamond(missingResId, 1) >= 0;
  UseDiamond = isForSale && missingResId != "diamond" && missingResId != "darkCrystal" && missingResId != "coinF";
  Refresh();
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&PopPage_NeedMoreMoney::Refresh));
}

// ---------------------------------------------------------------- what is shown

void PopPage_NeedMoreMoney::Refresh() { UseDiamond ? OfferDiamonds() : OfferShop(); }

void PopPage_NeedMoreMoney::OfferDiamonds() {
  Title = LanguageManager::GetValue("NotEnoughResource");
  const int missing = std::max(ResHelper::GetMissingAmount(missingResId, missingResAmt), 0);
  Warn = LanguageManager::GetValue("BuyMiss", missing, LocalizeUtils::GetResNameByResId(missingResId));
  NeedDiamond = ResHelper::CalcBuyResNeedDiamond(missingResId, missing);
  NeedDiamondColor =
      ResHelper::IsResEnough("diamond", NeedDiamond, false) ? Color(1, 1, 1, 1) : UIDataUtils::RED_TXT_COLOR;
  const bool isGold = missingResId == "gold";
  MissingCostIcon = isGold ? "Gold_pile" : UIDataUtils::GetResIcon(missingResId);
  MissingIconScale = glm::vec3(isGold ? 0.8f : 1);
}

void PopPage_NeedMoreMoney::OfferShop() {
  struct View {
    const char *Title, *Icon, *Wanted;
  };
  const View view = missingResId == "darkCrystal" ? View{"NotEnoughResource", nullptr, "darkCrystal"}
                    : missingResId == "coinF"     ? View{"NotEnoughCoinF", "IAP_700", "coinF"}
                                                  : View{"NotEnoughDiamond", "IAP_100", "diamond"};
  Title = LanguageManager::GetValue(view.Title);
  MissingCostIcon = view.Icon ? view.Icon : UIDataUtils::GetResIcon(view.Wanted);
  MissingIconScale = glm::vec3(1);
  MoreTip = LanguageManager::GetValue("MoreResource", LocalizeUtils::GetRewardName(view.Wanted));
}

// ---------------------------------------------------------------- the player's choice

void PopPage_NeedMoreMoney::OnTapUseDiamond() {
  if (!IsOpen()) return;  // a second tap
  const auto buy = std::exchange(onPurchaseSuccess, nullptr);
  if (!ResHelper::IsResEnough("diamond", NeedDiamond, false)) {
    UseDiamond = false;
    return Refresh();
  }
  ResHelper::SubResAmount("diamond", NeedDiamond);
  if (buy) buy();
  GA::GameAnalysis::NeedMoreMoneyRecord(EnumName(detail));
  GA::GameAnalysis::ConsumeCurrency(detail, NeedDiamond);
  onTryDiamondFail = nullptr;
  Hide();
}

void PopPage_NeedMoreMoney::OnTapShop() {
  GiveUp();
  const bool wantsFriendCoins = missingResId == "coinF";
  PageHepler::RedircetToPage(missingResId == "darkCrystal" ? PageHepler::ShopExchange
                             : wantsFriendCoins            ? PageHepler::ShopGifts
                                                           : PageHepler::ShopDiamonds);
  if (!wantsFriendCoins) return;
  if (const auto shop = FindOpenPage<HypermarketPage>()) shop->StandardModel->OnTapGiveBtn({3});
}

void PopPage_NeedMoreMoney::OnTapClose() {
  GiveUp();
  Hide();
}

void PopPage_NeedMoreMoney::GiveUp() {
  if (const auto fail = std::exchange(onTryDiamondFail, nullptr)) fail();
}

// ---------------------------------------------------------------- the end

/// Also when a jump to another page has closed all pop-ups: the purchase waits for an answer.
void PopPage_NeedMoreMoney::OnDismiss() { GiveUp(); }
void PopPage_NeedMoreMoney::OnFinishDismiss() { Param.Clear(); }

}  // namespace TarnGUI
