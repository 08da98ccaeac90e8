/*
 * Loads the notices and picks those that run at a given time. Each item first reads the shared
 * period fields through its base class, then its own. Several notices can be active at once, and
 * they keep the order of the file.
 */
#include "config/events/BulletinCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

void BulletinCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
  _items.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    auto item = New<BulletinCfgItem>();
    item->Read(row);
    CfgFields(row)
        .Read("layout", item->layout)
        .Read("ext", item->extra)
        .Read("rwd", item->reward)
        .Read("hideAfterCheck", item->hideAfterCheck);
    item->hideAfterCheck *= 3600;  // the file counts hours
    _items.push_back(std::move(item));
  });
}

std::vector<Ref<BulletinCfgItem>> BulletinCfgData::GetAllActiveBulletin(DateTime dateTime) const {
  std::vector<Ref<BulletinCfgItem>> active;
  std::ranges::copy_if(_items, std::back_inserter(active), [=](const auto& item) { return item->Runs(dateTime); });
  return active;
}
// Looks at the id alone, so it also finds notices that haven't begun or are over.
Ref<BulletinCfgItem> BulletinCfgData::GetBulletinCfgItem(int id) const {
  return FindRow(_items, &BulletinCfgItem::id, id);
}
