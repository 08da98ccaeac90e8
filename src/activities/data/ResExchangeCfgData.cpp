/*
 * Reads a table of exchange rates, whose name a derived class gives through GetCfgFileName, into a
 * list that is sorted for display and searched by id.
 */
#include "activities/data/ResExchangeCfgData.h"

#include "config/CfgRows.h"

void ResExchangeCfgData::LoadConfig() {
  // Cleared before the check, so the list is empty rather than stale when the table can't be read.
  DataList.clear();
  const CfgRows rows(GetCfgFileName());
  if (!rows) return;
  rows.Each<int>([&](int id, const Value& row) {
    const Dictionary& fields = row.Entries();
    const auto item = New<ResExchangeItem>();
    item->id = id;
    item->displayOrd = fields.GetInt("ord");
    item->fromRes = fields["fromRes"].Text();
    item->fromAmount = fields.GetInt("fromAmount");
    item->toRes = fields["toRes"].Text();
    item->toAmount = fields.GetInt("toAmount");
    item->discount = fields.GetFloat("discount");
    item->repeat = fields.GetInt("rpt");
    DataList.push_back(item);
  });
  // Equal displayOrd goes by id: (1, 7) comes before (1, 9), and both come before (2, 3).
  std::ranges::sort(DataList, {}, [](const auto& item) { return std::pair(item->displayOrd, item->id); });
}

Ref<ResExchangeItem> ResExchangeCfgData::GetResExchangeItem(int id) const {
  const auto item = std::ranges::find_if(DataList, [&](const auto& each) { return each->id == id; });
  return item == DataList.end() ? nullptr : *item;
}
