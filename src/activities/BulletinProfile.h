#pragma once
#include <vector>

#include "engine/type/Value.h"

class BulletinCfgItem;

/// Which notices the player has read. Those with a reward count as read once he has taken it.
class BulletinProfile : public Object {
 public:
  void LoadProfile(const List& record);

  bool IsBulletinChecked(int id) const;
  /// The notices that run now, except those that have gone some hours after the player read them.
  std::vector<Ref<BulletinCfgItem>> GetAllNeedDisplayBulletin() const;
  void CheckBulletin(int id);

 private:
  std::vector<int> _checked;
};
