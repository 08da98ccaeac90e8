#pragma once
#include "engine/type/Value.h"

/// The player's part in an event of his first days. It is over some time after he has registered.
class NewbieEventProfile : public Object {
 public:
  double RegisterTime = 0;  // of the player, in seconds since 1970
  bool IsOutOfDate() const;

 protected:
  void LoadTimes(const Dictionary& record, double duration);

 private:
  double _end = 0;
};
