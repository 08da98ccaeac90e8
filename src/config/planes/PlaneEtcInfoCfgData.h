#pragma once
#include <vector>

#include "config/ICfgData.h"
#include "config/planes/PlaneEtcInfo.h"

/// The catalogue of all planes: what there is, and what the player has to do for it.
class PlaneEtcInfoCfgData : public ICfgData {
 public:
  using Rows = std::vector<Ref<PlaneEtcInfo>>;

  void LoadConfig() override;

  /// The plane that every player begins with: the first one of the file.
  int GetBasicPlane() const;
  /// None when there is no such plane.
  Ref<PlaneEtcInfo> GetPlaneEtcInfo(int planeId) const;
  bool IsPushPlane(int planeId) const;
  bool IsValidPlane(int planeId) const;
  PlaneCategory GetPlaneCategory(int planeId) const;

  // ---- for the player
  /// The plane before this one among those that open with levels, or with stars; this one itself when there is none.
  int FindPreSameUnlockTypePlane(int planeId) const;
  /// Whether diamonds buy the plane before it is unlocked.
  bool CanAdvanceBuy(int planeId) const;
  bool IsPlaneUnlocked(int planeId) const;
  /// `flag` is 1 when `cost` buys the plane now, 2 when it does so in advance, and 0 when nothing does: then `cost`
  /// stays as it is.
  void GetPurchaseInfo(int planeId, int& flag, ResCost& cost) const;
  std::vector<int> GetCurrentUnlockedAndOwnedPlane() const;

  // ---- lists, in the order of pages
  std::vector<int> GetPlaneList(PlaneCategory category) const;
  std::vector<int> GetPlaneList() const;
  Rows GetPlaneEtcInfoList(PlaneCategory category) const;
  const Rows& GetAllPlaneEtcInfo() const { return _dataList; }

  // ---- random choices, the highest id first
  /// Planes of these classes and those between. The basic plane fills up what is missing.
  Rows GetPlaneEtcInfoList(PlaneCategory lowCat, PlaneCategory highCat, int num) const;
  /// Each with the chance of its weight, none twice.
  Rows GetPlaneEtcInfoList(const std::vector<int>& planeIDList, const std::vector<float>& probList, int num) const;

 private:
  Rows _dataList;
  Ref<PlaneEtcInfo> _basicPlaneInfo;
};
