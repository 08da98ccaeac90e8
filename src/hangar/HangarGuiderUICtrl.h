#pragma once
#include <string>

#include "engine/type/Object.h"

/// Shows new players where to tap.
class HangarGuiderUICtrl : public Object {
 public:
  /// A hand that points at a button and stays until it is tapped.
  bool HasFreeFinger(const std::string& id) const;
};
