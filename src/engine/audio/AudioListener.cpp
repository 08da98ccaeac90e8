#include "engine/audio/AudioListener.h"

static auto& listening = *new std::vector<AudioListener*>;

Ref<AudioListener> AudioListener::Current() { return listening.empty() ? nullptr : listening.back(); }

void AudioListener::OnEnable() { listening.push_back(this); }
void AudioListener::OnDisable() { std::erase(listening, this); }
