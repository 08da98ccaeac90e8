#include "config/bases/NavalBattleBean.h"

Ref<NavalBattleLevelBean> NavalBattleBean::GetLevelBean(int level) const {
  const auto bean = std::ranges::find(levelBeanList, level, [](const auto& row) { return row->level; });
  return bean == levelBeanList.end() ? nullptr : *bean;
}
