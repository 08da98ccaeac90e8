#include "ui/shop/PopPage_LuckyExchange.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "core/events/Messenger.h"
#include "platform/Utility.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a row

void LuckyExchangeContext::Refresh() {
  const auto planeId = ChestRewardResponseItem::PlaneOf(Target->resId);
  const auto coatId = ChestRewardResponseItem::CoatOf(Target->resId);
  CanExchange = !(planeId && ProfileMgr::Get<PlaneProfile>()->ContainsPlane(*planeId)) &&
                !(coatId && std::ranges::count(ProfileMgr::Get<CoatProfile>()->GetAllOwendCoats(), *coatId));
  MoneyEnough = ResHelper::IsResEnough("coinL", CostVal, false);
}

void LuckyExchangeContext::OnTapExchange() {
  if (!Common::Utility::InternetReachabe()) return PageHepler::ShowDisconnectPage();
  if (!CanExchange) return TipsMar::Create(Target->IsPlane ? "AlreadyOwnPlane" : "AlreadyOwnCoat", TipsType::Warning);
  if (!MoneyEnough) return TipsMar::Create("ExchangeFailed", TipsType::Warning);
  ResHelper::SubResAmount("coinL", CostVal);
  ProfileUtils::RequestResExchange_LuckyCoin(id, 1);
}
void LuckyExchangeContext::OnTapRes() {
  RewardPreview::ShowCloseUp(Target->resId, {"LuckyChestPage", "", "PopPage_LuckyExchange"});
}
void LuckyExchangeContext::OnLongPress(const List& param) { RewardPreview::ShowBubble(Target->resId, param); }

// ---------------------------------------------------------------- the page

void PopPage_LuckyExchange::OnCreate() { Title = LanguageManager::GetValue("LuckyCoinExchange"); }

void PopPage_LuckyExchange::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&PopPage_LuckyExchange::RefreshList));
  Messenger::AddListener("MoneyUpdate", WhileOpen(&PopPage_LuckyExchange::RefreshList));
  RefreshList();
  if (!inited) Run(InitList());
}

/// Fills a few rows in each frame.
Routine PopPage_LuckyExchange::InitList() {
  int count = 0;
  for (const auto& offer : CfgDataCollection::Get<ResExchangeCfgData_LuckyCoin>()->DataList) {
    const auto row = UIBindingHelper::GetItem(count++, ExchangeList);
    row->id = offer->id;
    row->CostVal = offer->fromAmount;
    row->Target->Fill(offer->toRes, offer->toAmount);
    row->BgIcon = row->Target->BgIcon;
    row->Refresh();
    if (count % 10 == 0) co_await NextFrame;
  }
  inited = true;
}

void PopPage_LuckyExchange::RefreshList() {
  CoinL = ResHelper::GetResAmount("coinL");
  for (const auto& row : ExchangeList.Items()) row->Refresh();
}

}  // namespace TarnGUI
