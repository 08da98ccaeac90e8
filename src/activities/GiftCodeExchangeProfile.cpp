#include "activities/GiftCodeExchangeProfile.h"

#include "config/CfgDataCollection.h"
#include "config/events/GiftCodeExchangeCfgData.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"
#include "ui/pages/TipsMar.h"

void GiftCodeExchangeProfile::LoadProfile(const Dictionary& record) {
  _used.clear();
  for (const auto& [code, count] : record) _used.insert(code.Text);
}

bool GiftCodeExchangeProfile::CanDoExchange(const std::string& giftCode) const { return !_used.contains(giftCode); }

void GiftCodeExchangeProfile::ExchangeGiftCode(const std::string& giftCode) {
  if (!CanDoExchange(giftCode)) return TipsMar::Create("-32061", TipsType::Warning);
  AsyncJsonRPC::OnRequestSuccess(Client::Request("ExchangeGiftCode", {giftCode}), [](const JsonRPCResult& result) {
    const std::string refusal = result["EP_GCReward"]["errorcode"].Text();
    refusal.empty() ? ShowReward() : TipsMar::Create(refusal, TipsType::Warning);
  });
}

void GiftCodeExchangeProfile::ShowReward() {
  const auto period = CfgDataCollection::Get<GiftCodeExchangeCfgData>()->GetActivePeriod(
      Tarn::TimeManager::Inst()->ClientTrustyNowTime());
  if (!period) return;
  const auto rewards = ChestRewardResponseItem::Parse(period->reward);
  for (const auto& reward : rewards) GA::GameAnalysis::GiveData(reward.resId, reward.amount, "运营活动");
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}
