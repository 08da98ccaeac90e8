#pragma once
#include <string>

#include "engine/text/DateTime.h"
#include "engine/type/Object.h"

/// An item that can lie in the player's repository.
class RepositoryCfgRes : public Object {
 public:
  std::string id;
  int order = 0;
  int maxAmount = 0;  // how many the repository holds
  int sellPrice = 0;
  int usage = 0;  // 0: none, 1: at once, else the player is asked

  // What it does when it is used.
  int effectId = 0;  // 0: nothing; for a boost its id in "premiumData" plus 1
  float effectValue = 0;
  int effectDuration = 0;  // in seconds; 0 without an effect

  bool hasExpiry = false;
  DateTime expiryDate;
};
