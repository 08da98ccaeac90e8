#pragma once
#include "server/player/JsonProfile.h"

/// A profile whose text is one number.
class FuelProfile : public JsonProfile {
 public:
  int Amount = 0;

 protected:
  void Load(const std::string& jsonContent) override;
};
