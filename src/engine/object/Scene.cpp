#include "engine/object/Scene.h"

#include "engine/object/Clock.h"
#include "engine/object/Destruction.h"
#include "engine/object/Hooks.h"
#include "engine/type/Log.h"

std::function<Scenes::Builder(std::string_view)> Scenes::Source;

struct Scenes::Request {
  Ref<Scene> scene;
  SceneMode mode;
  Builder build;  // none: the scene is to be unloaded
  Ref<Operation> operation;
  int frame;  // the first one at whose end the request may be fulfilled
};

struct Scenes::State {
  /// The first scene has the kept objects, and nobody can ask for it. There is always another one for new objects.
  std::vector<Ref<Scene>> scenes{New<Scene>("Kept"), New<Scene>("")};
  Ref<Scene> active = scenes.back();
  std::vector<Request> requests;

  const Request* Coming(std::string_view name) const {
    const auto found =
        std::ranges::find_if(requests, [&](const auto& it) { return it.build && it.scene->Name == name; });
    return found == requests.end() ? nullptr : &*found;
  }
  Ref<Scene> Loaded(std::string_view name) const {
    const auto found =
        std::find_if(scenes.begin() + 1, scenes.end(), [&](const auto& it) { return it->_open && it->Name == name; });
    return found == scenes.end() ? nullptr : *found;
  }
};

Scenes::State& Scenes::Now() {
  static State& state = *new State;  // never destroyed: objects may end after `main`
  return state;
}

// ---------------------------------------------------------------- asking

void Scenes::Load(std::string_view name, SceneMode mode) { Ask(name, mode, Clock::FrameCount()); }
Ref<Operation> Scenes::LoadAsync(std::string_view name, SceneMode mode) {
  return Ask(name, mode, Clock::FrameCount() + 1);
}

Ref<Operation> Scenes::Ask(std::string_view name, SceneMode mode, int frame) {
  auto operation = New<Operation>();
  Builder build;
  try {
    if (Source) build = Source(name);
    if (!build) Log::Error("There is no scene \"" + std::string(name) + "\".");
  } catch (...) {
    Log::CurrentException("The scene \"" + std::string(name) + "\" can't be read");
  }
  operation->Done = !build;
  if (build) Now().requests.push_back({New<Scene>(std::string(name)), mode, std::move(build), operation, frame});
  return operation;
}

Ref<Operation> Scenes::UnloadAsync(std::string_view name) {
  auto operation = New<Operation>();
  const auto* coming = Now().Coming(name);
  const Ref<Scene> loaded = Now().Loaded(name);
  operation->Done = !loaded && !coming;
  if (!operation->Done) {
    const Ref<Scene> scene = loaded ? loaded : coming->scene;
    Now().requests.push_back({scene, {}, nullptr, operation, Clock::FrameCount() + 1});
  }
  return operation;
}

SceneState Scenes::Find(std::string_view name) {
  const Ref<Scene> scene = Now().Loaded(name);
  return {scene || Now().Coming(name), scene && scene->_loaded};
}

Ref<Scene> Scenes::Active() { return Now().active; }
std::vector<Ref<Scene>> Scenes::All() { return Now().scenes; }
void Scenes::SetActive(std::string_view name) {
  if (const auto scene = Now().Loaded(name)) {
    Now().active = scene;
  } else {
    Log::Error("The scene \"" + std::string(name) + "\" can't become the active one: it is not loaded.");
  }
}

void Scenes::Keep(const Ref<SceneObject>& object) {
  if (!object) return;
  const auto root = object->Root();
  root->Link(nullptr, Now().scenes.front().Get());
  root->UpdateActive();
}

// ---------------------------------------------------------------- changing

void Scenes::Change() {
  std::vector<Request> due, later;  // what hooks ask for now waits for the next frame
  for (auto& request : Now().requests) {
    (request.frame <= Clock::FrameCount() ? due : later).push_back(std::move(request));
  }
  Now().requests = std::move(later);
  for (const Request& request : due) {
    if (request.build) {
      Build(request);
    } else if (request.scene->_open) {
      Unload(request.scene);
    }
    request.operation->Progress = 1;
    request.operation->Done = true;
  }
}

void Scenes::Build(const Request& request) {
  const Ref<Scene>& scene = request.scene;
  if (request.mode == SceneMode::Single) {
    Replace(scene);
  } else {
    Now().scenes.push_back(scene);
  }

  std::vector<Ref<SceneObject>> roots;
  try {
    roots = request.build();
  } catch (...) {
    Log::CurrentException("The scene \"" + scene->Name + "\" can't be built");
  }
  // All objects are active before the first one wakes: each can find every other.
  std::vector<Component*> woken;
  for (const auto& root : roots) root->Link(nullptr, scene.Get());
  for (const auto& root : roots) root->FlagActive(woken);
  SceneObject::Settle(woken);

  scene->_loaded = true;
  Hooks::Tell("OnSceneLoaded", &Component::OnSceneLoaded, scene, request.mode);
  Hooks::RunStart();
}

/// The old scenes go before the new one is built: otherwise a singleton's old copy would answer for the new one.
void Scenes::Replace(const Ref<Scene>& next) {
  auto& [scenes, active, _] = Now();
  const std::vector<Ref<Scene>> old(scenes.begin() + 1, scenes.end());
  for (const auto& scene : old) scene->_open = false;
  active = old.back();  // objects that hooks still make go with the last scene
  for (const auto& scene : old) DestroyAll(*scene);

  scenes = {scenes.front(), next};
  active = next;
  for (const auto& scene : old) Hooks::Tell("OnSceneUnloaded", &Component::OnSceneUnloaded, scene);
  Destruction::BreakRings();
}

void Scenes::Unload(const Ref<Scene>& scene) {
  auto& [scenes, active, _] = Now();
  scene->_open = false;
  if (scenes.size() == 2) scenes.push_back(New<Scene>(""));
  if (active == scene) active = scenes.back() == scene ? scenes[scenes.size() - 2] : scenes.back();
  DestroyAll(*scene);
  std::erase(scenes, scene);
  Hooks::Tell("OnSceneUnloaded", &Component::OnSceneUnloaded, scene);
}

/// Objects that hooks make here in the meantime go, too; since the scene is closed, they never wake.
void Scenes::DestroyAll(Scene& scene) {
  std::ranges::reverse(scene._roots);  // the first root goes first, from the end of the list: nothing has to move up
  while (!scene._roots.empty()) DestroyNow(scene._roots.back());
}

void Scenes::UnloadAll() {
  const auto scenes = Now().scenes;
  for (const auto& scene : scenes) scene->_open = false;
  Now().active = scenes.front();
  for (size_t i = scenes.size(); i-- > 0;) DestroyAll(*scenes[i]);  // kept objects last: others may need them
  Now() = State();
}
