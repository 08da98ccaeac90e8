#include "battle/presentation/audio/AudioSourceExtend.h"

#include "core/events/Messenger.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"

void AudioSourceExtend::Awake() { Messenger::AddListener("TurnInGameAudio", this, &AudioSourceExtend::TurnAudio); }
void AudioSourceExtend::Start() { audioSource = Get<AudioSource>(); }

void AudioSourceExtend::TurnAudio(bool on) {
  if (audioSource && ProfileMgr::LocalSettings()->SoundOn) audioSource->Mute = !on;
}
