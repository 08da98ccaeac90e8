#include "ui/shop/goods/VipPage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/VipCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using Tarn::TimeFormatter;

// ---------------------------------------------------------------- the tab

static void ShowBenefits(Collection<VipListItem>& list) {
  const auto& bonuses = CfgDataCollection::Get<MiscCfgData>();
  struct Benefit {
    const char* Reward;  // none: the picture frame for VIPs
    float Share = 0;
  };
  const Benefit benefits[] = {{"gold", bonuses->VipDailyRwdGoldAdd},
                              {"gold", bonuses->VipRwdGoldAdd},
                              {"EXP", bonuses->VipRwdExpAdd},
                              {nullptr}};
  int count = 0;
  for (const auto& [reward, share] : benefits) {
    const auto row = UIBindingHelper::GetItem(count++, list);
    glm::vec3 rotation(0), scale(1.2f);
    row->RewardIcon = reward ? UIDataUtils::GetRewardIcon(reward, rotation, scale, -1, true) : "Avatar_Box_VIP";
    row->IconScale = scale;
    row->IconEulera = rotation;
    row->RewardInfo =
        LanguageManager::GetValue("VIPReward_" + std::to_string(count), LocalNumbers::Format("+{0:0%}", share));
  }
}

void VipPage::OnBringIn() {
  InitPage();
  if (rect) rect->SetPosition(1, 1);
}

/// The longest offer comes first. It is the last one of the table.
void VipPage::InitPage() {
  auto offers = CfgDataCollection::Get<VipCfgData>()->GetAll();
  std::ranges::reverse(offers);
  int count = 0;
  for (const auto& offer : offers) {
    const auto row = UIBindingHelper::GetItem(count++, StandardModel->ItemList);
    row->mId = offer->id;
    row->ChangeImage = "VIP_" + std::to_string(static_cast<int>(offer->sustain) / Tarn::TimeManager::SecondsPerDay);
    row->MoneyNum = LocalNumbers::Text(offer->price.CostValue);
    row->DayNum = TimeFormatter::FormatTime(offer->sustain, TimeFormatter::TimeUnitType::t2);
    row->MoneyEnough = ResHelper::IsResEnough(offer->price, false);
  }
  PageHepler::RemoveMoreoutItem(count, StandardModel->ItemList);
  ShowBenefits(StandardModel->Benefits);
}

void VipItem::Click() {
  ItemContext::Click();
  PageMgr::ShowPopPage("PopPage_BuyVip", PageParam::Hash("Id", mId));
}

// ---------------------------------------------------------------- the purchase

void PopPage_BuyVip::OnBringIn() {
  const int id = Param.GetInt("Id");
  if (!CfgDataCollection::Get<VipCfgData>()->ValidateId(id)) return HideOnceOpen();
  InitPage(id);
  ShowBenefits(StandardModel->ItemList);
  CallWhileOpen(&PopPage_BuyVip::SetTimeLable, 0, 1);
}

void PopPage_BuyVip::InitPage(int id) {
  const auto offer = CfgDataCollection::Get<VipCfgData>()->GetVipCfgInfo(id);
  PopPage_BuyVipModel& model = *StandardModel;
  model.mId = id;
  model.costId = offer->price.CostType;
  model.Title = LanguageManager::GetValue("BuyVip");
  model.IsVip = ProfileMgr::Get<VipProfile>()->IsVip();
  model.MoneyNum = LocalNumbers::Text(offer->price.CostValue);
  model.DayNum = TimeFormatter::FormatTime(offer->sustain, TimeFormatter::TimeUnitType::t2);
  model.MoneyEnough = ResHelper::IsResEnough(offer->price, false);
}

void PopPage_BuyVip::SetTimeLable() {
  StandardModel->Time =
      TimeFormatter::FormatTime(ProfileMgr::Get<VipProfile>()->GetLeftTime(), TimeFormatter::TimeUnitType::t1);
}

void PopPage_BuyVipModel::SureBtn() {
  if (!Page->IsOpen()) return;  // a second tap
  const auto offer = CfgDataCollection::Get<VipCfgData>()->GetVipCfgInfo(mId);
  const auto buy = [id = mId] { ProfileMgr::Get<VipProfile>()->PurchaseVip(id); };
  PurchaseWorkflow::Inst()->StartPurchase(offer->price, GA::ConsumePoint::无, buy);
  OnTapClose();
}

}  // namespace TarnGUI
