#include "config/bases/NavalBattleBean.h"

/// The row whose `member` is this number.
template <class T>
static Ref<T> Find(const std::vector<Ref<T>>& rows, int T::*member, int number) {
  const auto row = std::ranges::find(rows, number, [=](const auto& bean) { return (*bean).*member; });
  return row == rows.end() ? nullptr : *row;
}

Ref<NavalBattleLevelBean> NavalBattleBean::GetLevelBean(int level) const {
  return Find(levelBeanList, &NavalBattleLevelBean::level, level);
}
Ref<NavalBattleSubtaskBean> NavalBattleLevelBean::GetSubtaskBean(int taskIdx) const {
  return Find(subtaskList, &NavalBattleSubtaskBean::id, taskIdx);
}
