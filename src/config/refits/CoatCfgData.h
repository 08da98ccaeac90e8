#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "engine/text/DateTime.h"

/// How players get a coat: with the plane, from the shop at any time, or by an offer that ends.
enum class CoatType { FromBeginning = 0, ForSale = 1, Exclusive = 2 };

/// A way to paint one plane.
class CoatEtcInfo : public Object {
 public:
  explicit CoatEtcInfo(int id) : id(id) {}

  int id;
  int plane = 0;
  CoatType coatType = CoatType::FromBeginning;

  // ---- in the shop
  std::string priceType;
  int priceValue = 0;
  int salePrice = 0;
  int giftPrice = 0;  // for another player

  // ---- the offer
  DateTime startTime;
  DateTime endTime;

  bool IsSuitPlane(int planeId) const { return plane == planeId; }
  /// False only outside the time of an offer.
  bool IsVisiable(DateTime dateTime) const;
};

/// All coats.
class CoatCfgData : public ICfgData {
 public:
  using Rows = std::vector<Ref<CoatEtcInfo>>;

  void LoadConfig() override;

  /// None when there is no such coat.
  Ref<CoatEtcInfo> GetCoatEtcInfo(int coatId) const;
  /// The coat that the plane has from the beginning; 0 when there is none.
  int GetDefaultCoat(int planeId) const;
  Rows GetSuitCoatList(int planeId) const;
  Rows GetCoatEtcInfoByType(CoatType coatType) const;
  bool IsSuitCoat(int planeId, int coatId) const;

 private:
  Rows _allCoats;
};
