#pragma once
#include <string>

#include "engine/object/Component.h"

/// Finds the nearest server of online battles: soon after the login, and again when the player has changed the region.
class PingTester : public Component {
 public:
  bool AutoPing = true;

  void Start() override;
  /// Takes this server, whichever is the nearest.
  void SetBestAddress(const std::string& address);

 private:
  Routine FollowRegion() const;
};
