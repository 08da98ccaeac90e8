#include "battle/presentation/audio/UnitsAudioHelper.h"

#include "battle/presentation/audio/AudioManager.h"
#include "core/content/Loader.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"
#include "ui/widgets/screen/UITools.h"

namespace {

struct Sound {
  std::string Clip;
  float Volume = 1;
};
std::unordered_map<std::string, Sound> sounds;

const Sound& Find(const std::string& id) {
  static const Sound none;
  if (sounds.empty()) return none;  // the missing table is already in the log
  const auto [sound, isMissing] = sounds.try_emplace(id);
  if (isMissing) Log::Error("The table AudioConfig has no sound \"" + id + "\".");  // once: it may be asked for often
  return sound->second;
}

/// "101_fire"
std::string KeyOf(const std::string& unitCode, SoundType soundType) { return unitCode + "_" + EnumName(soundType); }

bool IsSoundOn() { return ProfileMgr::LocalSettings()->SoundOn; }

}  // namespace

void UnitsAudioHelper::LoadAudioConfigData() {
  sounds.clear();
  const auto config = Loader::AudioConfigLoader();
  const Value table = config ? Json::Parse(config->Text) : Value();
  if (table.Kind() != ValueKind::Dictionary) return Log::Error("The table AudioConfig is missing or damaged.");
  for (const auto& [id, value] : table.Entries()) {
    if (id.Text.starts_with("//")) continue;
    const std::string text = value.Text();
    const auto parts = Split(text, ',');
    const auto volume = parts.size() > 1 ? ParseNumber<float>(parts[1]) : 1;
    if (!volume)
      throw FormatError("AudioConfig, \"" + id.Text + "\": \"" + text + "\" has no volume behind the comma.");
    sounds[id.Text] = {std::string(parts[0]), *volume};
  }
}

// ---------------------------------------------------------------- sounds

Ref<AudioSource> UnitsAudioHelper::PlayeUIClip(const std::string& id) {
  return IsSoundOn() ? UITools::PlaySound(GetAudioClip(id), GetAudioVolume(id)) : nullptr;
}

/// From a place or an object.
template <class T>
static int Play(const Sound& sound, const T& from) {
  if (sound.Clip.empty() || !IsSoundOn()) return -1;
  const auto manager = AudioManager::Inst();
  return manager ? manager->PlayClip(sound.Clip, from, sound.Volume) : -1;
}
int UnitsAudioHelper::PlayClip(const std::string& id, glm::vec3 position) { return Play(Find(id), position); }
int UnitsAudioHelper::PlayClip(const std::string& id, const Ref<SceneObject>& target) { return Play(Find(id), target); }
int UnitsAudioHelper::PlayClip(const std::string& unitCode, glm::vec3 position, SoundType soundType) {
  const Sound& sound = Find(KeyOf(unitCode, soundType));
  return sound.Clip == "none" ? -1 : Play(sound, position);
}

void UnitsAudioHelper::StopClip(int playID) {
  if (IsSoundOn() && AudioManager::Exist()) AudioManager::Inst()->StopClip(playID);
}
std::vector<Ref<MyBaseAudioSource>> UnitsAudioHelper::GetAudioSourceList(const std::vector<int>& playIDList) {
  return AudioManager::Exist() ? AudioManager::Inst()->GetAudioSourceList(playIDList)
                               : std::vector<Ref<MyBaseAudioSource>>();
}

// ---------------------------------------------------------------- what an id stands for

std::string UnitsAudioHelper::GetAudioPath(const std::string& id) { return Find(id).Clip; }
std::string UnitsAudioHelper::GetAudioPath(const std::string& id, SoundType soundType) {
  return GetAudioPath(KeyOf(id, soundType));
}
float UnitsAudioHelper::GetAudioVolume(const std::string& id) { return Find(id).Volume; }
float UnitsAudioHelper::GetAudioVolume(const std::string& id, SoundType soundType) {
  return GetAudioVolume(KeyOf(id, soundType));
}

Ref<AudioClip> UnitsAudioHelper::GetAudioClip(const std::string& id) {
  const std::string& clip = Find(id).Clip;
  return clip.empty() ? nullptr : Loader::AudioClipLoader(clip);
}
Ref<AudioClip> UnitsAudioHelper::GetButtonAudioClip(const std::string& id) {
  static Ref<AudioClip> buttonClickAudioClip;
  if (!buttonClickAudioClip) buttonClickAudioClip = GetAudioClip(id);
  return buttonClickAudioClip;
}
