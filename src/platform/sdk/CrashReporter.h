#pragma once
#include "engine/type/Func.h"
#include "engine/type/Value.h"

/// The service that tells the game's makers what goes wrong on the players' devices.
class CrashReporter : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<CrashReporter>& Inst();

  struct Settings {
    std::string AppId, Channel, Version;
    std::string User;  // an id that doesn't lead to the player
  };
  /// From now on it reports errors and exceptions, each with what `extras` tells at that moment. The game goes on.
  virtual void Start(const Settings& settings, Func<Dictionary()> extras) = 0;
};
