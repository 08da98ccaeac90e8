#pragma once
#include <string>

#include "engine/object/SceneObject.h"
#include "engine/type/Func.h"

/// A kind of advertisement that a network shows.
class Ad : public Component {
 public:
  Action<> OnAdAvailabilityChange;
  /// An id for the player who gets the reward, and his region. The networks hear it, so it must not be one that logs
  /// him in.
  std::string UserId() const;

  virtual void PlayAd() = 0;
  virtual bool IsAdAvailable() const = 0;
  virtual void RequestAd() = 0;
};
class VideoAd : public Ad {};
/// Offers of others, which pay for what the player does there.
class PointWallAd : public Ad {};

/// How many advertisements a player has seen in a day.
struct ViewAdShowRecord {
  std::string Date;
  int Count = 0;
};

/// Makes the place for advertisements, where this build has them.
class AdManager : public Component {
 public:
  void Start() override;
};
