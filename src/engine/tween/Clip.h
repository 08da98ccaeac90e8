#pragma once
#include <string>
#include <vector>

#include "engine/asset/Asset.h"
#include "engine/object/KeyCurve.h"

/// A movement that was made beforehand: values of an object and its children over time. A settings file describes it.
class Clip : public Asset {
 public:
  struct Track {
    /// The object that is moved, below that of the `ClipPlayer`: "Actor/Camera". Empty for the `ClipPlayer`'s own.
    std::string Child;
    /// A property of that object or its components, or a part of one: "LocalPosition.x", "Camera.FieldOfView".
    std::string Property;
    KeyCurve Curve;
  };
  /// Calls a method of the components beside the `ClipPlayer`: one without parameters, or with the argument.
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
