#include "battle/presentation/audio/BGMController.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleMode.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"

void BGMController::Construct() {
  audioSource = Get<AudioSource>();
  Messenger::AddListener("SwitchMusic", this, &BGMController::OnSwitchMusic);
}

void BGMController::OnSwitchMusic(bool val) { audioSource->Mute = !val; }

void BGMController::PlayMusic(const std::string& name) {
  OnSwitchMusic(ProfileMgr::LocalSettings()->MusicOn);
  Stop(_fade);
  audioSource->Clip = UnitsAudioHelper::GetAudioClip(name);
  audioSource->Volume = UnitsAudioHelper::GetAudioVolume(name);
  audioSource->Loop = true;
  audioSource->Play();
}

void BGMController::PlayLoginMenuMusic() { PlayMusic("LoginMenuMusic"); }
void BGMController::PlayMainMenuMusic() { PlayMusic("MainMenuMusic"); }
void BGMController::PlayAirportMusic() { PlayMusic("AirportMusic"); }

void BGMController::PlayInGameMusic() {
  const GameMode mode = BattleContext::GameMode;
  const std::string drawn = GameModeHelper::IsRaceMode(mode) ? std::to_string(Random::Range(1, 4)) : "";
  PlayMusic(std::string("InGameMusic") + BattleMode::Of(mode).Music + drawn);
}

void BGMController::FadeOut() {
  Stop(_fade);
  _fade = Run(Fade());
}
/// In real time: the battle may be paused.
Routine BGMController::Fade() {
  constexpr double kSeconds = 1.5;
  const double start = Clock::Real();
  const float volume = audioSource->Volume;
  for (double passed = 0; passed < kSeconds; passed = Clock::Real() - start) {
    audioSource->Volume = volume * static_cast<float>(1 - passed / kSeconds);
    co_await NextFrame;
  }
  audioSource->Volume = 0;
}
