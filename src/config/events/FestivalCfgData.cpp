/*
 * Reads the extra fields of the festival periods: login rewards, share targets and exchange
 * vouchers. `Read` isn't virtual, so each class calls the base version itself to get id, tag and
 * times.
 */
#include "config/events/FestivalCfgData.h"

#include "config/CfgFields.h"

void FestivalLoginCfgItem::Read(const Value& row) {
  BasicOACfgPeriod::Read(row);
  // Adds to the list without clearing it, so an object must be read only once.
  for (const Value& reward : CfgFields(row).NeedList("rwd")) rewardList.push_back(reward.As<std::string>());
}

void RewardSharePeriod::Read(const Value& row) {
  BasicOACfgPeriod::Read(row);
  CfgFields(row).Read("amt", targetCount).Read("rwd", reward);
}
void FestivalShareCfgData::LoadConfig() {
  if (const CfgRows rows(RewardSharePeriod::File); rows.IsList()) Read(rows);
}

void FestivalExchangePeriod::Read(const Value& row) {
  BasicOACfgPeriod::Read(row);
  for (const Value& fields : CfgFields(row).NeedList("vc")) {
    const auto voucher = New<FestivalExchangeVoucher>();
    std::string from, to;
    CfgFields(fields)
        .Read("vid", voucher->voucherId)
        .Read("m", voucher->maxExchangeTimes)
        .Read("f", from)
        .Read("t", to);
    // Commas part the entries and a colon parts id from amount: "gold:100,keyC:1" stands for two
    // resources.
    voucher->fromRes = DataUtil::ParseActivityResList(from, ',', ':');
    voucher->toRes = DataUtil::ParseActivityResList(to, ',', ':');
    voucherList.push_back(voucher);
  }
}
Ref<FestivalExchangeVoucher> FestivalExchangePeriod::GetFestivalExchangeVoucher(int voucherId) const {
  return FindRow(voucherList, &FestivalExchangeVoucher::voucherId, voucherId);
}
