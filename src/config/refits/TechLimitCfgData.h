#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// The highest level of a technology on a plane.
struct TechnologyLimit {
  int Id = 0;
  int PlaneId = 0;
  int MaxLevel = 0;
};

/// How far planes can be developed, and the pictures for it.
class TechLimitCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  const std::vector<TechnologyLimit>& GetPlaneTechnologyLimit(int planeId) const;
  std::optional<TechnologyLimit> GetPlaneTechnologyLimit(int planeId, int techId) const;
  /// 0 for a technology that the plane does not have.
  int GetPlaneTechnologyMaxLevel(int planeId, int techId) const;
  /// The id for a technology without a picture.
  std::string GetTechIconName(int techID) const;

 private:
  std::map<int, std::vector<TechnologyLimit>> _limits;  // by plane
  std::map<int, std::string> _techIconNameDic;
};
