#pragma once
#include <string>

#include "battle/flow/Camp.h"
#include "engine/type/Object.h"

/// What is shown of a unit, also when it is long gone.
class BattleDisplayUnit : public Object {
 public:
  int HashCode = 0;
  std::string NickName;
  ::Camp Camp = ::Camp::Null;

  bool IsMyself() const;
};
