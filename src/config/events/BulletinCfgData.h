#pragma once
#include "config/ICfgData.h"
#include "config/events/BasicOACfgPeriod.h"

/// A notice to all players.
class BulletinCfgItem : public Tarn::BasicOACfgPeriod {
 public:
  std::string layout;
  std::string extra;
  std::string reward;      // "gold:100,coinF:5"
  int hideAfterCheck = 0;  // seconds after the player has looked at it; 0: never
};

/// The notices.
class BulletinCfgData : public ITextCfgData {
 public:
  std::string ConfigFileName() const override { return "bulletin"; }
  using ITextCfgData::LoadConfig;
  void LoadConfig(const std::optional<std::string>& cfgDataContent) override;

  std::vector<Ref<BulletinCfgItem>> GetAllActiveBulletin(DateTime dateTime) const;
  /// None when there is no such notice.
  Ref<BulletinCfgItem> GetBulletinCfgItem(int id) const;

 private:
  std::vector<Ref<BulletinCfgItem>> _items;
};
