#pragma once
#include <map>
#include <vector>

#include "server/player/JsonProfile.h"

/// The coats of the player's planes. Each plane has one from the beginning.
class CoatProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Coat";

  /// The coat that the plane came with is the first.
  std::vector<int> GetOwnedCosts(int planeId) const;
  bool IsCoatAvailable(int planeId, int coatId) const;
  /// The one that every plane comes with.
  static bool IsDefaultCoat(int planeId, int coatId);
  /// Of all his planes.
  std::vector<int> GetAllOwendCoats() const;
  /// Call it when the price has been taken. The plane wears the coat when the server agrees.
  void PurchaseCoatCommon(int planeId, int coatId);

  // ---- the one that a plane wears; the event "UpdateActiveCoat" tells the plane of a change
  int GetActiveCoat(int planeId) const;
  /// False for a coat that the plane does not have.
  bool SetActiveCoat(int planeId, int coatId, bool noTip);

  // ---- coats that the player has not looked at yet; the one from the beginning is nothing new
  bool HasNewOwnCoat(int planeId) const;
  bool IsNewOwnCoat(int planeId, int coatId) const;
  void SetNewOwnCoatChecked(int planeId, int coatId);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, std::vector<int>> _bought;  // by plane
};
