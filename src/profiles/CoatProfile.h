#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// The coats of the player's planes.
class CoatProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  int GetActiveCoat(int planeId) const;
  /// One that the player has not looked at yet.
  bool HasNewOwnCoat(int planeId) const;
};
