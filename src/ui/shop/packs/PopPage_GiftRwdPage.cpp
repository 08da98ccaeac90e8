#include "ui/shop/packs/PopPage_GiftRwdPage.h"

#include "config/CfgDataCollection.h"
#include "core/time/TimeFormatter.h"
#include "platform/IAPManager.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/packs/GiftPage.h"

namespace TarnGUI {

using IAP::IAPType;
using Tarn::TimeFormatter;

// ---------------------------------------------------------------- opening

void PopPage_GiftRwdPage::OnBringIn() {
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take(Param.Get<std::string>("Id"));
  if (!product) return HideOnceOpen();
  PopPage_GiftRwdModel& model = *StandardModel;
  model.Title = Param.Get<std::string>("Name");
  model.mId = product->primaryKey;
  model.mType = product->IAPType;
  model.MoneyNum = product->price;
  model.LimiteActive = GiftPage::HasEnd(product->IAPType);
  const auto team = product.As<IAP::IAPProduct_TeamOffer>();
  model.HorizontalActive = !team;
  team ? ShowTeamOffer(*team) : DisplayRwds(product->ResList);
  if (model.LimiteActive) CallWhileOpen(&PopPage_GiftRwdPage::SetTimeInfo, 0, 1);
}

void PopPage_GiftRwdPage::DisplayRwds(const std::vector<IAP::IAPRes>& rewards) {
  auto& rows = StandardModel->ItemList;
  int count = 0;
  for (const auto& [id, amount] : rewards) {
    glm::vec3 rotation(0), scale(1);
    const auto row = UIBindingHelper::GetItem(count, rows);
    row->mId = id;
    row->mIndex = count++;
    row->ItemIcon = UIDataUtils::GetRewardIcon(id, rotation, scale, 1, true);
    row->ItemScale = scale;
    row->ItemRotation = rotation;
    row->ItemNum = LocalNumbers::Text(amount);
    row->ItemName = LocalizeUtils::GetRewardName(id);
    row->IsPlane = ChestRewardResponseItem::PlaneOf(id).has_value();
    row->IsItemOut = true;
  }
  for (int i = count; i < rows.Count(); i++) rows.GetItem(i)->IsItemOut = false;
}

void PopPage_GiftRwdPage::ShowTeamOffer(const IAP::IAPProduct_TeamOffer& offer) {
  PopPage_GiftRwdModel& model = *StandardModel;
  model.DiamondNum = LocalNumbers::Format("x{0}", offer.ResList.empty() ? 0 : offer.ResList[0].Amount);
  model.TeamRwdIcon = "IAP_" + offer.primaryKey;
  model.RwdCount = offer.redPackAmt;
  model.RewardInfo = LanguageManager::GetValue("TeamOfferTip", offer.redPackVal, offer.redPackAmt);
}

void PopPage_GiftRwdPage::SetTimeInfo() {
  const double left = GiftPage::SecondsLeft(StandardModel->mType, StandardModel->mId);
  StandardModel->Time = left > 0 ? TimeFormatter::FormatTimeForPvpBounds(left, TimeFormatter::TimeUnitType::t3)
                                 : LanguageManager::GetValue("Expired");
}

// ---------------------------------------------------------------- buying

void PopPage_GiftRwdModel::SureClick() {
  if (!Page->IsOpen()) return;  // a second tap
  for (const auto& reward : ItemList.Items()) {
    const auto planeId = reward->IsItemOut ? ChestRewardResponseItem::PlaneOf(reward->mId) : std::nullopt;
    if (HorizontalActive && planeId && ProfileMgr::Get<PlaneProfile>()->ContainsPlane(*planeId)) {
      return TipsMar::Create("AlreadyOwnedPlane", TipsType::Common);
    }
  }
  OnTapClose();
  if (mType == IAPType::DailyOffer && !ProfileMgr::Get<IAPRecordProfile>()->CanReceiveDailyOffer()) {
    return TipsMar::Create("TodayPurchased", TipsType::Common);
  }
  const auto& products = CfgDataCollection::Get<IAPProductCfgData>()->Take(mType);
  const auto product = std::ranges::find(products, mId, &IAP::IAPProduct::primaryKey);
  if (product == products.end() || !GiftPage::IsOnOffer(**product)) {
    return TipsMar::Create("PackageExpired", TipsType::Common);
  }
  IAPManager::Inst()->PurchaseProduct((*product)->productId, 1);
}

}  // namespace TarnGUI
