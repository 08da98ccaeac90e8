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

  /// All at their highest.
  bool IsFullTech(int planeId) const;
  /// How many of his planes are like that.
  int GetFullTechCount() const;

  /// By one level. The price has been taken, and the level shows at once; the event "TechUpgradeSuccess" tells that the
  /// server agrees.
  void UpgradeTechnology(int planeId, int techId);

 protected:
  /// Followed by the event "TechnologyUpdate".
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, std::map<int, int>> _levels;  // by plane
};
