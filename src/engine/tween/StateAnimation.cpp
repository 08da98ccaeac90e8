/*
 * Steps through named states and plays each one's clip through the inherited player. Set stores a
 * parameter and lets Follow take the open ways at once; LateUpdate goes on to Next when the clip
 * has ended. Both enter a state through PlayState.
 */
#include "engine/tween/StateAnimation.h"

void StateAnimation::OnEnable() {
  if (States.empty()) return;
  PlayState(States.front().Name);
  Follow();
}
void StateAnimation::OnDisable() {
  ClipPlayer::OnDisable();
  _parameters.clear();
}

void StateAnimation::Set(std::string_view parameter, int value) {
  const auto known = _parameters.find(parameter);
  if (known == _parameters.end()) {
    _parameters.emplace(parameter, value);
  } else {
    known->second = value;
  }
  if (ActiveAndEnabled()) Follow();
}

int StateAnimation::Parameter(std::string_view name) const {
  const auto known = _parameters.find(name);
  return known == _parameters.end() ? 0 : known->second;
}

void StateAnimation::Follow() {
  // Ways may lead in a circle.
  for (size_t turn = 0; turn < States.size(); turn++) {
    const auto& ways = States[_state].Ways;
    // The first open way in the list wins, and an unset parameter reads as 0, so a way with Value
    // 0 can be open from the start.
    const auto open = std::ranges::find_if(ways, [&](const Way& way) { return Parameter(way.Parameter) == way.Value; });
    if (open == ways.end()) return;
    if (!PlayState(open->To)) return Log::Error("\"" + Owner().Name + "\" has no state \"" + open->To + "\".");
  }
}

bool StateAnimation::PlayState(std::string_view name) {
  const auto state = std::ranges::find(States, name, &State::Name);
  if (state == States.end()) return false;
  _state = static_cast<size_t>(state - States.begin());
  Stop();
  // A state without a clip counts as ended, so LateUpdate goes on to its Next.
  Progress = 1;
  Default = state->Clip;
  if (Default) Play();
  return true;
}

std::string_view StateAnimation::StateName() const {
  return _state < States.size() ? std::string_view(States[_state].Name) : std::string_view();
}

void StateAnimation::LateUpdate() {
  if (IsPlaying() || Progress < 1 || _state >= States.size() || States[_state].Next.empty()) return;
  if (PlayState(States[_state].Next)) Follow();
}
