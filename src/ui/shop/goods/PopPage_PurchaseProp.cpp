#include "ui/shop/goods/PopPage_PurchaseProp.h"

#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

static Ref<ResExchangeItem> OfferOf(int id) {
  return CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(id);
}

// ---------------------------------------------------------------- the page

void PopPage_PurchaseProp::OnCreate() {
  if (slider) slider->Changed += {StandardModel.Get(), &PopPage_PurchaseModel::ChangeAmount};
}

void PopPage_PurchaseProp::OnBringIn() {
  mId = Param.GetInt("id");
  if (!OfferOf(mId)) return HideOnceOpen();
  StandardModel->Title = LanguageManager::GetValue("PurchaseProp");
  InitPage();
}

void PopPage_PurchaseProp::InitPage() {
  const auto offer = OfferOf(mId);
  const auto& items = CfgDataCollection::Get<RepositoryCfgData>();
  PopPage_PurchaseModel& model = *StandardModel;
  glm::vec3 rotation(0), scale(1);
  model.ItemIcon = UIDataUtils::GetRewardIcon(offer->toRes, rotation, scale, 0, true);
  model.IconRotation = rotation;
  model.ItemName = LocalizeUtils::GetResNameByResId(offer->toRes);
  model.ItemInfo = LocalizeUtils::GetItemDes(items->GetRepoCfgRes(offer->toRes));
  model.MonovalIcon = UIDataUtils::GetResIcon(offer->fromRes);
  model.TotalIcon = UIDataUtils::GetResIcon(offer->fromRes);
  model.MonovalPrice = LocalNumbers::Text(offer->fromAmount);
  model.mItemPrice = offer->fromAmount;
  model.mItemId = offer->id;
  model.itemMax = std::max(items->GetRepoMax(offer->toRes), 1);
  model.SetPerchaseNum(1);
  if (slider) slider->Interactable = model.itemMax > 1;
}

// ---------------------------------------------------------------- how many

void PopPage_PurchaseModel::SetPerchaseNum(int pNum) {
  num = std::clamp(pNum, 1, itemMax);
  Num = LanguageManager::GetAddColonValue("ItemAmountAdd", AppendPos::Rear) + LocalNumbers::Text(num);
  const bool isLeast = num == 1 && itemMax > 1;
  Progress = isLeast ? 0 : static_cast<float>(num) / static_cast<float>(itemMax);
  TotalPrice = mItemPrice * num;
  TextColor = ResHelper::IsResEnough(OfferOf(mItemId)->fromRes, TotalPrice, false);
  ReduceColor = num != 1;
  PlusColor = num != itemMax;
}
void PopPage_PurchaseModel::ReduceClick() { SetPerchaseNum(num - 1); }
void PopPage_PurchaseModel::PlusClick() { SetPerchaseNum(num + 1); }

void PopPage_PurchaseModel::ChangeAmount(float percent) {
  // The slider also reports values that were set here, and rounding those up would add one.
  const float moved = std::abs(percent - Progress) * static_cast<float>(itemMax);
  if (itemMax > 1 && moved > 0.01f) SetPerchaseNum(static_cast<int>(std::ceil(static_cast<float>(itemMax) * percent)));
}

// ---------------------------------------------------------------- buying

void PopPage_PurchaseModel::CheckClick() {
  if (!Page->IsOpen()) return;  // a second tap
  const auto buy = [id = mItemId, count = num] { ProfileUtils::RequestPurchaseStoreProp(id, count); };
  PurchaseWorkflow::Inst()->StartPurchase(OfferOf(mItemId)->fromRes, TotalPrice, GA::ConsumePoint::无, buy);
  OnTapClose();
}

}  // namespace TarnGUI
