#pragma once
#include "engine/object/Component.h"

/// A component that decides where its object lies: the interface's boxes do. An object has one at most.
class PlaceKeeper : public Component {
 public:
  /// Called when someone else wrote the object's local position.
  virtual void OnPlaceWritten() = 0;
  /// Called before and after a change of the parent or of the order among its siblings.
  virtual void OnTreeChange() = 0;
};
