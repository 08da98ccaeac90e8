#include "battle/presentation/audio/AudioListenerInGame.h"

#include "battle/presentation/audio/AudioManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"

void AudioListenerInGame::Construct() {
  const auto manager = AudioManager::Inst();
  audioListener = manager ? manager->Get<AudioListener>() : nullptr;
  if (audioListener) audioListenerInitPosition = audioListener->Owner().Position();
}
void AudioListenerInGame::Release() {
  AudioListener::Volume = 1;  // the next scene would stay silent
  if (!audioListener) return;
  audioListener->Owner().SetPosition(audioListenerInitPosition);
  audioListener->Owner().SetRotation({1, 0, 0, 0});
}

void AudioListenerInGame::Update() {
  const auto camera = CameraManager::Viewer();
  if (!camera) return;
  const auto follow = [&](SceneObject& object) {
    object.SetPosition(camera->Owner().Position());
    object.SetRotation(camera->Owner().Rotation());
  };
  follow(Owner());
  if (audioListener) follow(audioListener->Owner());
}

void AudioListenerInGame::SwitchAudioListener(bool enable) {
  if (audioListener) audioListener->SetEnabled(enable);
}

void AudioListenerInGame::FadeOut() { Run(Fade()); }
Routine AudioListenerInGame::Fade() {
  const double start = Clock::Real();
  for (double passed = 0; passed < 1; passed = Clock::Real() - start) {
    AudioListener::Volume = static_cast<float>(1 - passed);
    co_await NextFrame;
  }
}
