#include "engine/audio/AudioListener.h"

static std::vector<AudioListener*> listening;

Ref<AudioListener> AudioListener::Current() { return listening.empty() ? nullptr : listening.back(); }

void AudioListener::OnEnable() { listening.push_back(this); }
void AudioListener::OnDisable() { std::erase(listening, this); }
