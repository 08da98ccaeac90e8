#include "ui/widgets/screen/UITools.h"

#include "engine/asset/StoredSettings.h"
#include "engine/audio/AudioListener.h"
#include "engine/object/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

// ---------------------------------------------------------------- sounds

static std::optional<float> globalVolume;
Weak<AudioListener> UITools::mListener;

float UITools::soundVolume() {
  if (!globalVolume) globalVolume = StoredSettings::Get("Sound", 1.0f);
  return *globalVolume;
}
void UITools::SetSoundVolume(float volume) {
  if (soundVolume() == volume) return;
  globalVolume = volume;
  StoredSettings::Set("Sound", volume);
}

Ref<AudioListener> UITools::Listener() {
  if (GetActive(mListener.Get())) return mListener.Get();
  for (const auto& listener : FindAll<AudioListener>()) {
    if (GetActive(listener)) return (mListener = listener).Get();
  }
  auto camera = Camera::Main();
  if (!camera) camera = FindFirst<Camera>();
  if (camera) mListener = &camera->Owner().Add<AudioListener>();
  return GetActive(mListener.Get()) ? mListener.Get() : nullptr;
}

Ref<AudioSource> UITools::PlaySound(const Ref<AudioClip>& clip, float volume, float pitch) {
  volume *= soundVolume();
  if (!clip || volume <= 0.01f) return nullptr;
  const auto listener = Listener();
  if (!listener) return nullptr;
  const auto source = AddMissingComponent<AudioSource>(&listener->Owner());
  source->Pitch = pitch;
  source->PlayOnce(clip, volume);
  return source;
}

// ---------------------------------------------------------------- objects

bool UITools::GetActive(const Ref<Component>& component) { return component && component->ActiveAndEnabled(); }
bool UITools::GetActive(const Ref<SceneObject>& object) { return object && object->Active(); }
void UITools::SetActiveSelf(const Ref<SceneObject>& object, bool state) { object->SetActive(state); }
void UITools::Deactivate(const Ref<SceneObject>& object) { object->SetActive(false); }

void UITools::SetActiveChildren(const Ref<SceneObject>& object, bool state) {
  for (const auto& child : object->Children()) child->SetActive(state);
}
void UITools::Activate(const Ref<SceneObject>& object, bool compatibilityMode) {
  object->SetActive(true);
  const auto children = object->Children();
  if (!compatibilityMode || std::ranges::any_of(children, [](const auto& child) { return child->ActiveSelf(); })) {
    return;
  }
  for (const auto& child : children) Activate(child, true);
}

Ref<SceneObject> UITools::AddChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab) {
  const auto child = prefab ? Instantiate(prefab, parent) : SceneObject::Create("", parent);
  if (!parent) return child;
  child->SetLocalPosition(glm::vec3(0));
  child->SetLocalRotation({1, 0, 0, 0});
  child->SetLocalScale(glm::vec3(1));
  child->Layer = parent->Layer;
  return child;
}

void UITools::SetLayer(const Ref<SceneObject>& object, int layer) {
  object->Layer = layer;
  SetChildLayer(object, layer);
}
void UITools::SetChildLayer(const Ref<SceneObject>& object, int layer) {
  for (const auto& child : object->Children()) SetLayer(child, layer);
}

bool UITools::IsChild(const Ref<SceneObject>& parent, const Ref<SceneObject>& child) {
  if (!parent) return false;
  auto at = child;
  while (at && at != parent) at = at->Parent();
  return bool(at);
}

std::string UITools::GetHierarchy(const Ref<SceneObject>& object) {
  if (!object) return "";
  const auto parent = object->Parent();
  return parent ? GetHierarchy(parent) + "\\" + object->Name : object->Name;
}
std::string UITools::GetTypeName(const Type& type) {
  return std::string(type.Name.substr(type.Name.starts_with("UI") ? 2 : 0));
}

// ---------------------------------------------------------------- others

int UITools::RandomRange(int min, int max) { return min == max ? min : Random::Range(min, max + 1); }
glm::vec2 UITools::screenSize() { return {Screen::Width(), Screen::Height()}; }

Ref<WebRequest> UITools::OpenURL(const std::string& url, const std::string& form) {
  const auto request = New<WebRequest>(url);
  if (!form.empty()) request->Method = "POST";
  request->Body = form;
  return request->Send();
}
