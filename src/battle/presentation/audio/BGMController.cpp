#include "battle/presentation/audio/BGMController.h"

#include "battle/flow/BattleContext.h"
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
void BGMController::Release() { Messenger::RemoveListener("SwitchMusic", this, &BGMController::OnSwitchMusic); }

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

/// What follows "InGameMusic"; nothing in all other modes.
static std::string MusicOf(GameMode mode) {
  static const std::unordered_map<GameMode, const char*> music = {
      {GameMode::SURVIVAL, "_survival"},
      {GameMode::BOSS, "_boss"},
      {GameMode::DUEL, "_career"},
      {GameMode::CANNON_ONLY, "_career"},
      {GameMode::SCUFFLE, "_scuffle"},
      {GameMode::LABS_NAVAL_BATTLE, "_navalBattle"},
      {GameMode::REALTIME_VER_1V1, "_1v1"},
      {GameMode::REALTIME_VER_2V2, "_2v2"},
      {GameMode::REALTIME_VER_4V4, "_4v4"},
      {GameMode::REALTIME_ACT_BDB, "_ActBDB"},
      {GameMode::REALTIME_ACT_CFB, "_ActCFB"},
      {GameMode::REALTIME_ACT_TSC, "_ActTSC"},
      {GameMode::REALTIME_ACT_SC, "_ActSC"},
      {GameMode::REALTIME_ACT_MELEE, "_ActMelee"},
      {GameMode::REALTIME_FREE_FLIGHT, "_FreeFight"},
      {GameMode::REALTIME_PRACTICE_1V1, "_Practice1v1"},
      {GameMode::REALTIME_PRACTICE_2V2, "_Practice2v2"},
  };
  if (GameModeHelper::IsRaceMode(mode)) {
    return "_levelRaceRnd" + std::to_string(Random::Range(1, 4));
  }
  const auto found = music.find(mode);
  return found == music.end() ? "" : found->second;
}
void BGMController::PlayInGameMusic() { PlayMusic("InGameMusic" + MusicOf(BattleContext::GameMode)); }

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
