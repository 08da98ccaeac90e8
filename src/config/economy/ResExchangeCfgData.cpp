/*
 * Loads the offers of one shop page from the file that the subclass names, sorts them for display
 * and computes what a wanted amount costs.
 */
#include "config/economy/ResExchangeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

int ResExchangeItem::PriceOf(int amount) const {
  // At least 1, so an offer without an amount can't divide by zero. At 5 for a pack of 10, 25
  // fragments need (25 + 9) / 10 = 3 packs and cost 15.
  const int pack = std::max(toAmount, 1);
  // Fragments are sold by the pack, everything else one by one.
  return toRes == "powerFragment" ? (amount + pack - 1) / pack * fromAmount : fromAmount / pack * amount;
}

void ResExchangeCfgData::LoadConfig() {
  DataList.clear();
  const CfgRows rows(_file);
  if (!rows) return;
  rows.EachGood<int>([&](int id, const Value& row) {
    const auto& item = DataList.emplace_back(New<ResExchangeItem>());
    item->id = id;
    const CfgFields fields(row);
    if (!fields.Readable()) return;
    fields.Read("ord", item->displayOrd)
        .Read("fromRes", item->fromRes)
        .Read("fromAmount", item->fromAmount)
        .Read("toRes", item->toRes)
        .Read("toAmount", item->toAmount)
        .Read("discount", item->discount)
        .Read("rpt", item->repeat);
  });
  // Equal display orders are settled by id: (2, 7) comes before (2, 9), and both before (3, 1).
  std::ranges::stable_sort(DataList, {}, [](const auto& item) { return std::pair(item->displayOrd, item->id); });
}

Ref<ResExchangeItem> ResExchangeCfgData::GetResExchangeItem(int id) const {
  return FindRow(DataList, &ResExchangeItem::id, id);
}
