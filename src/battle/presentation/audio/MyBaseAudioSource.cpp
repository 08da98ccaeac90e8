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
  return clipPath.substr(clipPath.rfind('/') + 1);  // all of it, when there are none
}

int MyBaseAudioSource::PlayClip(float volume, glm::vec3 position) {
  target = nullptr;
  Owner().SetPosition(position);
  return Play(volume);
}
int MyBaseAudioSource::PlayClip(float volume, const Ref<SceneObject>& newTarget) {
  target = newTarget;
  Update();
  return Play(volume);
}
int MyBaseAudioSource::Play(float volume) {
  audioSource->Volume = volume;
  audioSource->Stop();  // one that was paused would go on
  audioSource->Play();
  RefreshPlayID();
  return playID;
}

void MyBaseAudioSource::Stop() { audioSource->Stop(); }
bool MyBaseAudioSource::IsActive() const { return audioSource->IsPlaying(); }

void MyBaseAudioSource::Update() {
  if (target) Owner().SetPosition(target->Position());
}
