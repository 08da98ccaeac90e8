#include "ui/shop/goods/PropPage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "profiles/goods/ResHelper.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PropPage::OnBringIn() {
  InitPage();
  if (rect) rect->SetPosition(1, 1);
}

void PropPage::InitPage() {
  int count = 0;
  for (const auto& offer : CfgDataCollection::Get<StorePropCfgData>()->DataList) {
    const auto row = UIBindingHelper::GetItem(count++, StandardModel->ItemList);
    glm::vec3 rotation(0), scale(1);
    row->PropIcon = UIDataUtils::GetRewardIcon(offer->toRes, rotation, scale, 0, true);
    row->IconRotation = rotation;
    row->IconScale = glm::vec3(1.3f);
    row->PropName = LocalizeUtils::GetResNameByResId(offer->toRes);
    row->mId = offer->id;
    row->PriceIcon = UIDataUtils::GetResIcon(offer->fromRes);
    row->MoneyNum = LocalNumbers::Text(offer->fromAmount);
    row->MoneyEnough = ResHelper::IsResEnough(offer->fromRes, offer->fromAmount, false);
  }
  PageHepler::RemoveMoreoutItem(count, StandardModel->ItemList);
}

void PropItem::Click() {
  ItemContext::Click();
  const auto offer = CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(mId);
  if (CfgDataCollection::Get<RepositoryCfgData>()->GetRepoMax(offer->toRes) <= 0) {
    return TipsMar::Create("FullWarehouseTip", TipsType::Common);
  }
  PageMgr::ShowPopPage("PopPage_PurchaseProp", PageParam::Hash("id", mId));
}

}  // namespace TarnGUI
