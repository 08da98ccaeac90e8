#include "battle/presentation/audio/MyBaseAudioSource.h"

#include "battle/presentation/audio/AudioManager.h"
#include "engine/object/Random.h"

void MyBaseAudioSource::Init(const Ref<AudioClip>& clip) {
  audioSource = &Owner().Add<AudioSource>();
  audioSource->Clip = clip;
  audioSource->MaxDistance = AudioManager::MAX_DIS;
  RefreshPlayID();
}
void MyBaseAudioSource::RefreshPlayID() { playID = Random::Range(1, 2'147'483'646); }

std::string MyBaseAudioSource::GetClipName(const std::string& clipPath) {
  return clipPath.substr(clipPath.rfind('/') + 1);  // all of it when there are no folders
}

int MyBaseAudioSource::PlayClip(float volume, glm::vec3 position) {
  target = nullptr;
  _place = position;
  return Play(volume);
}
int MyBaseAudioSource::PlayClip(float volume, const Ref<SceneObject>& newTarget) {
  target = newTarget;
  return Play(volume);
}
int MyBaseAudioSource::Play(float volume) {
  LateUpdate();
  audioSource->Volume = volume;
  audioSource->Stop();  // one that was paused would go on
  audioSource->Play();
  RefreshPlayID();
  return playID;
}

void MyBaseAudioSource::Stop() { audioSource->Stop(); }
bool MyBaseAudioSource::IsActive() const { return audioSource->IsPlaying(); }

/// The place is set in every frame, since this object hangs below the listener, which flies and turns with the player.
void MyBaseAudioSource::LateUpdate() {
  if (target) _place = target->Position();
  Owner().SetPosition(_place);
}
