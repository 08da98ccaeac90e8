#pragma once
#include <string>
#include <vector>

#include "engine/asset/Asset.h"
#include "engine/object/KeyCurve.h"

/// A movement that was made beforehand: values of an object and its children over time. A settings file describes it.
class Clip : public Asset {
 public:
  struct Track {
    /// Below the player's object, which itself has none: "Actor/Camera".
    std::string Child;
    /// Of the child, or of one of its components, and perhaps one part of it: "LocalPosition.x", "Camera.FieldOfView".
    std::string Property;
    KeyCurve Curve;
  };
  /// Calls a method of the player's object: one without parameters, or with the argument.
  struct Notice {
    float Time = 0;
    std::string Method;
    Value Argument;
  };

  std::vector<Track> Tracks;
  std::vector<Notice> Notices;
  bool Loop = false;
  /// In seconds: until the last key or notice.
  float Length() const;
};
