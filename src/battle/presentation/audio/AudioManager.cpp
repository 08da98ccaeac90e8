#include "battle/presentation/audio/AudioManager.h"

#include "core/content/Loader.h"
#include "engine/render/Camera.h"

void AudioManager::Release() { _pools.clear(); }

int AudioManager::PlayClip(const std::string& clipPath, glm::vec3 position, float volume) {
  const auto source = GetInterruptibleAudioSource(clipPath);
  return source ? source->PlayClip(volume, position) : -1;
}
int AudioManager::PlayClip(const std::string& clipPath, const Ref<SceneObject>& target, float volume) {
  const auto source = GetInterruptibleAudioSource(clipPath);
  return source ? source->PlayClip(volume, target) : -1;
}

int AudioManager::PlayClipInterruptible(const std::string& clipPath, glm::vec3 position, float volume) {
  return PlayClip(clipPath, position, volume);
}
int AudioManager::PlayClipInterruptible(const std::string& clipPath, const Ref<SceneObject>& target, float volume) {
  return PlayClip(clipPath, target, volume);
}
void AudioManager::PlayeGUIClip(const std::string& clipPath) {
  if (const auto camera = Camera::Main()) PlayClip(clipPath, camera->Owner().Position(), 1);
}

void AudioManager::StopClip(int playID) {
  for (const auto& source : GetAudioSourceList({playID})) source->Stop();
}
std::vector<Ref<MyBaseAudioSource>> AudioManager::GetAudioSourceList(const std::vector<int>& playIDList) const {
  std::vector<Ref<MyBaseAudioSource>> found;
  for (const auto& [clipPath, pool] : _pools) {
    std::ranges::copy_if(pool.Interruptible, std::back_inserter(found),
                         [&](const auto& source) { return std::ranges::count(playIDList, source->PlayID()); });
  }
  return found;
}

// ---------------------------------------------------------------- the clips and their sources

Ref<AudioClip> AudioManager::GetAudioClip(const std::string& clipPath) {
  auto& clip = _pools[clipPath].Clip;
  if (!clip) clip = Loader::AudioClipLoader(clipPath);
  return *clip;
}

Ref<MyBaseAudioSource> AudioManager::GetInterruptibleAudioSource(const std::string& clipPath) {
  if (clipPath.empty()) return nullptr;
  Pool& pool = _pools[clipPath];
  auto& sources = pool.Interruptible;
  const auto idle = std::ranges::find_if(sources, [](const auto& source) { return !source->IsActive(); });
  if (idle != sources.end()) return *idle;
  if (sources.size() < SameFightingClipMaxCnt) {
    return sources.emplace_back(CreateSource(clipPath, clipPath + "_breakable"));
  }
  pool.LastInterrupted = (pool.LastInterrupted + 1) % sources.size();
  return sources[pool.LastInterrupted];
}

Ref<MyBaseAudioSource> AudioManager::GetGUIAudioSource(const std::string& clipPath) {
  if (clipPath.empty()) return nullptr;
  auto& source = _pools[clipPath].Gui;
  if (!source) source = CreateSource(clipPath, clipPath);
  return source;
}

Ref<MyBaseAudioSource> AudioManager::CreateSource(const std::string& clipPath, const std::string& name) {
  auto& source = SceneObject::Create(name, &Owner())->Add<MyBaseAudioSource>();
  source.Init(GetAudioClip(clipPath));
  return &source;
}

void AudioManager::BindCamera(const Ref<SceneObject>& camTrans) { Owner().SetParent(camTrans); }
