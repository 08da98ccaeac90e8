#pragma once
#include "server/player/JsonProfile.h"

/// A profile of one number.
class FuelProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Fuel";
  int Amount = 0;

 protected:
  void Load(const std::string& jsonContent) override;
};
