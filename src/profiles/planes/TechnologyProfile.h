#pragma once
#include <map>

#include "server/player/JsonProfile.h"

/// The technologies of the player's planes.
class TechnologyProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "OwnerTechnology";

  /// The level of each technology.
  const std::map<int, int>& GetTechRecordDic(int planeId) const;
  int GetTechLevel(int planeId, int techId) const;

  /// Whether all technologies of the plane are at their highest level.
  bool IsFullTech(int planeId) const;
  /// How many of the player's planes are that complete.
  int GetFullTechCount() const;

  /// Raises the technology by one level. Call it when the price has been taken. The level shows at once; the event
  /// "TechUpgradeSuccess" tells that the server agrees.
  void UpgradeTechnology(int planeId, int techId);

 protected:
  /// Followed by the event "TechnologyUpdate".
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, std::map<int, int>> _levels;  // by plane
};
