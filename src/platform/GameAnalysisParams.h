#pragma once
#include <string>

#include "engine/asset/Asset.h"

/// How reports reach the service that counts them.
class GameAnalysisParams : public Asset {
 public:
  std::string AppId = "5D8A1F20C7E94B63A0D2F4187BC6E935";
  float ChargeSuccessWaitingTime = 5;  // seconds between a charge's request and its success
};
