#pragma once
#include "engine/input/PlayedFinger.h"
#include "engine/type/Func.h"

/// Stands on what a tap beside it closes. Escape and a controller's B close that, too, before they lead out of the page
/// below.
class BackKey : public PlayedFinger {
 public:
  Func<void()> Close;

  void OnDisable() override;
  void Update() override;

 protected:
  void Play() override;
  bool Flies() const override { return false; }

 private:
  bool _isPressed = false;
};
