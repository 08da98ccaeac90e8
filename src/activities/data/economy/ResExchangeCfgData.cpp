/*
 * Loads exchange rates from a table, sorts them for display, finds them by id and works out what
 * an amount costs.
 */
#include "activities/data/economy/ResExchangeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

// Packs are rounded up: with toAmount 10 and fromAmount 5, 11 fragments take (11 + 10 - 1) / 10 =
// 2 packs and cost 10.
int ResExchangeItem::PriceOf(int amount) const {
  // Fragments are sold by the pack, everything else one by one.
  if (toRes == "powerFragment") return (amount + toAmount - 1) / toAmount * fromAmount;
  return fromAmount / toAmount * amount;
}

void ResExchangeCfgData::LoadConfig() {
  DataList.clear();
  const CfgRows rows(_file);
  if (!rows) return;
  rows.EachGood<int>([&](int id, const Value& row) {
    const auto& item = DataList.emplace_back(New<ResExchangeItem>());
    item->id = id;
    const CfgFields fields(row);
    // Ends this row only. Its item is already in the list and stays there with just the id set.
    if (!fields.Readable()) return;
    fields.Read("ord", item->displayOrd)
        .Read("fromRes", item->fromRes)
        .Read("fromAmount", item->fromAmount)
        .Read("toRes", item->toRes)
        .Read("toAmount", item->toAmount)
        .Read("discount", item->discount)
        .Read("rpt", item->repeat);
  });
  std::ranges::stable_sort(DataList, {}, [](const auto& item) { return std::pair(item->displayOrd, item->id); });
}

Ref<ResExchangeItem> ResExchangeCfgData::GetResExchangeItem(int id) const {
  return FindRow(DataList, &ResExchangeItem::id, id);
}
