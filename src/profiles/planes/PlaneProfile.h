#pragma once
#include <vector>

#include "config/planes/PlaneState.h"
#include "server/player/JsonProfile.h"

enum class PlaneCategory;

/// The planes that the player owns, and those that he has chosen for the modes.
class PlaneProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "OwnerPlanes";
  static constexpr int BASE_PLANE = 101;  // everybody owns it
  static constexpr int NullPlaneId = 0;   // none is chosen

  // ---- what he owns
  const std::vector<int>& OwnerPlanes() const { return _ownerPlanes; }
  bool HasPlane() const { return !_ownerPlanes.empty(); }
  /// Whether the server has told what he owns.
  bool IsTold() const;
  /// Whether he is a newcomer: his list is empty, and not one that can't be read.
  bool OwnsNone() const;
  bool ContainsPlane(int planeId) const;
  int GetOwnedPlaneCount(PlaneCategory category) const;
  int LastGotPlane = NullPlaneId;

  // ---- what he can get
  PlaneState GetPlaneState(int planeId) const;
  /// Call it when the price has been taken. For planes that are unlocked, or may be bought early.
  void PurchaseNormalPlane(int planeId);

  // ---- what he flies: to be read only
  int CurrentPlane = BASE_PLANE;  // stands in the hangar, and flies where he is alone
  int Plane1 = NullPlaneId, Plane2 = NullPlaneId, Plane3 = NullPlaneId;
  int PracticePlane1 = NullPlaneId, PracticePlane2 = NullPlaneId, PracticePlane3 = NullPlaneId;
  int ExercisePlane = NullPlaneId;  // in the modes of activities
  int FreeFlyPlane = NullPlaneId;
  /// Whether it is the hangar's plane, or the second or third one against others.
  bool IsSelectedPlane(int planeId) const;
  bool ReadyForVersusMode() const { return Plane1 > 0 && Plane2 > 0 && Plane3 > 0; }
  bool ReadyForActMode() const { return ExercisePlane > 0; }

  // ---- choosing: a plane that he does not own leaves the place empty, and the base plane in the hangar
  void SetCurrentPlane(int planeId);
  void SetPlane1(int planeId);
  void SetPlane2(int planeId);
  void SetPlane3(int planeId);
  void SetPracticePlane1(int planeId);
  void SetPracticePlane2(int planeId);
  void SetPracticePlane3(int planeId);
  void SetExercisePlane(int planeId);
  void SetFreeFlyPlane(int planeId);
  /// Puts the basic plane where the second or third one is no longer owned.
  void TrimInvalidSelected();
  /// Takes up what this device remembers. It is corrected here only: a login that brought no planes must not cost the
  /// player his choices.
  void RestoreSelected();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  int Owned(int planeId, int otherwise = NullPlaneId) const;

  std::vector<int> _ownerPlanes;
};
