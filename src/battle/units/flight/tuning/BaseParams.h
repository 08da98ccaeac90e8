#pragma once
#include <string>

#include "engine/object/KeyCurve.h"

/// The base of the records that shape the player's flight. They come from design files of their names, and scripts may
/// change them afterwards.
class BaseParams {
 public:
  virtual ~BaseParams() = default;

  /// Its file has been read, whether there is one or not.
  bool Intied = false;

  /// Sets the fields that the text has. What it can't read is logged, and keeps its value.
  void FromJson(const std::string& json);
  std::string ToJson() const;

 protected:
  /// The value grows evenly from 0 to 1.
  static KeyCurve Ramp();
};
