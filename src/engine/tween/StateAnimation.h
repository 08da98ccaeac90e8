#pragma once
#include "engine/tween/ClipPlayer.h"

/// Plays the clip of the state that it is in. Parameters that the game sets lead from one state to the next.
///   animation->Set("Enable", true);
class StateAnimation : public ClipPlayer {
 public:
  /// Leads to a state as soon as the game sets a parameter to this value, or has done so before.
  struct Way {
    std::string Parameter;
    int Value = 1;
    std::string To;
  };
  struct State {
    std::string Name;
    Ref<::Clip> Clip;  // none: all stays as it is
    std::vector<Way> Ways;
    /// Where it goes on when the clip has ended; none: it stays.
    std::string Next;
  };
  /// It begins with the first whenever it is enabled.
  std::vector<State> States;

  /// Each change counts at once, also several in one frame.
  void Set(std::string_view parameter, int value);
  /// 0 until it was set.
  int Parameter(std::string_view name) const;
  /// Begins the state anew. False when there is none of this name.
  bool PlayState(std::string_view name);
  std::string_view StateName() const;

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 private:
  /// Takes the ways that are open now.
  void Follow();

  size_t _state = 0;
  std::map<std::string, int, std::less<>> _parameters;  // forgotten when it is disabled
};
