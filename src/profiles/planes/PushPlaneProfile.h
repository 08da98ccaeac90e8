#pragma once
#include <string>
#include <vector>

#include "config/planes/PlaneEtcInfoCfgData.h"
#include "server/player/JsonProfile.h"

/// Planes that can only be had while they are on offer. Up to three are, until the second midnight after their offer
/// began; then come the next ones of the catalogue that the player doesn't own.
class PushPlaneProfile : public Object, public IJsonProfile {
 public:
  static constexpr const char* ReplyKey = "PushPlane";
  static constexpr int ReplyTurn = 1;  // after the player's planes, which it needs

  void LoadProfile(const std::string& jsonContent) override;

  /// The planes that are on offer now, and not bought yet.
  std::vector<int> GetCurrentPushPlanes() const;
  /// All planes that were ever on offer, except those that were bought.
  const std::vector<int>& GetEverPushPlanes() const { return _everPushPlanes; }
  /// `Bought` means in the present offer. A player who has missed an offer may still buy the plane, at its full price.
  enum PushStatus { NeverOffered = 0, OnOffer = 1, Bought = 2, OfferedBefore = 3 };
  PushStatus GetPlanePushStatus(int planeId) const;

  /// In seconds; 0 or less when the next offer is due.
  double TimeToNextRefresh() const;
  /// Begins the next offer, if it is due.
  void RefreshPushPlane();
  /// The planes that can be offered to the player, in the order of their turns.
  static std::vector<Ref<PlaneEtcInfo>> GetAllCanPushPlane();
  /// The next offer: goes round the candidates, and begins after the last plane of the offer before.
  static std::vector<int> SelectCurrentPushPlanes(std::vector<Ref<PlaneEtcInfo>> candidates, int lastPlane);
  /// Call it when the price has been taken.
  void PurchasePushPlane(int planeId);

  /// Whether the player has yet to see an offer; after the check he has.
  bool HasNewPushPlane() const;
  void CheckNewPushPlane();

 private:
  struct Offer {
    int PlaneId;
    bool Bought = false;
  };

  std::vector<Offer> _current;
  double _lastPushTime = 0;  // in server time
  int _lastPushPlane = 0;    // the next offer goes on after it
  // These two stay on the device.
  std::vector<int> _everPushPlanes;
  std::vector<int> _lastPushPlanes;  // that the player has seen
};
