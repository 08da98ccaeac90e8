#include "engine/object/Scene.h"

#include "engine/object/Clock.h"
#include "engine/type/Log.h"

std::function<Scenes::Builder(std::string_view)> Scenes::Source;

/// What `Scenes` has and does behind its functions.
class SceneKeeper {
 public:
  struct Request {
    std::string name;
    SceneMode mode;
    Scenes::Builder build;  // none: the scene is to go
    Ref<Operation> operation;
    int frame;  // the first one at whose end it may happen
  };

  /// The first scene holds what is kept, and is never unloaded. The second one is there for programs that load none.
  SceneKeeper() {
    for (const char* name : {"Kept", ""}) {
      scenes.push_back(New<Scene>(name));
      scenes.back()->_awake = scenes.back()->_loaded = true;
    }
    active = scenes.back();
  }

  Ref<Operation> Ask(std::string_view name, SceneMode mode, int frame) {
    auto operation = New<Operation>();
    Scenes::Builder build = Scenes::Source ? Scenes::Source(name) : nullptr;
    if (build) {
      requests.push_back({std::string(name), mode, std::move(build), operation, frame});
    } else {
      Log::Error("There is no scene \"" + std::string(name) + "\".");
      operation->Done = true;
    }
    return operation;
  }

  Ref<Scene> Find(std::string_view name) const {
    const auto found = std::ranges::find(scenes, name, [](const Ref<Scene>& scene) { return scene->Name; });
    return found == scenes.end() ? nullptr : *found;
  }

  /// The old scenes go before the new one wakes: otherwise a singleton's old copy would answer for the new one.
  void Build(const Request& request) {
    if (request.mode == SceneMode::Single) {
      while (scenes.size() > 1) Remove(scenes.back());
      Hooks::BreakRings();
      Hooks::FreeDestroyed();
    }
    const auto scene = New<Scene>(request.name);
    scenes.push_back(scene);
    if (request.mode == SceneMode::Single) active = scene;
    try {
      scene->_roots = request.build();
    } catch (...) {
      Log::CurrentException("The scene \"" + request.name + "\" can't be built");
    }
    scene->_awake = true;
    SceneObject::Wake(scene);
    scene->_loaded = true;
    Tell("OnSceneLoaded", &Component::OnSceneLoaded, scene, request.mode);
    Hooks::RunStart();
  }

  void Remove(const Ref<Scene> scene) {
    const auto roots = scene->_roots;
    for (const auto& root : roots) DestroyNow(root);
    scene->_loaded = false;
    std::erase(scenes, scene);
    if (active == scene) active = scenes.back();
    Tell("OnSceneUnloaded", &Component::OnSceneUnloaded, scene);
  }

  std::vector<Ref<Scene>> scenes;
  Ref<Scene> active;
  std::vector<Request> requests;
};

static SceneKeeper& Keeper() {
  static auto* keeper = new SceneKeeper;  // never destroyed: objects may end after `main`
  return *keeper;
}

void Scenes::Load(std::string_view name, SceneMode mode) { Keeper().Ask(name, mode, Clock::FrameCount()); }
Ref<Operation> Scenes::LoadAsync(std::string_view name, SceneMode mode) {
  return Keeper().Ask(name, mode, Clock::FrameCount() + 1);
}
Ref<Operation> Scenes::UnloadAsync(std::string_view name) {
  auto operation = New<Operation>();
  operation->Done = !Find(name).Valid;
  if (!operation->Done) {
    Keeper().requests.push_back({std::string(name), SceneMode::Additive, nullptr, operation, Clock::FrameCount() + 1});
  }
  return operation;
}

SceneState Scenes::Find(std::string_view name) {
  if (Keeper().Find(name)) return {true, true};
  const auto comes = [&](const SceneKeeper::Request& request) { return request.build && request.name == name; };
  return {std::ranges::any_of(Keeper().requests, comes), false};
}

Ref<Scene> Scenes::Active() { return Keeper().active; }
const std::vector<Ref<Scene>>& Scenes::All() { return Keeper().scenes; }
void Scenes::SetActive(std::string_view name) {
  if (auto scene = Keeper().Find(name)) {
    Keeper().active = scene;
  } else {
    Log::Error("The scene \"" + std::string(name) + "\" can't become the active one: it is not loaded.");
  }
}

void Scenes::Keep(const Ref<SceneObject>& object) {
  if (object) object->Root()->MoveTo(nullptr, Keeper().scenes.front().Get());
}

void Scenes::Change() {
  std::vector<SceneKeeper::Request> due;
  std::erase_if(Keeper().requests, [&](SceneKeeper::Request& request) {
    if (request.frame > Clock::FrameCount()) return false;
    due.push_back(std::move(request));
    return true;
  });
  for (const auto& request : due) {
    if (request.build) {
      Keeper().Build(request);
    } else if (auto scene = Keeper().Find(request.name)) {
      Keeper().Remove(scene);
    }
    request.operation->Progress = 1;
    request.operation->Done = true;
  }
}

Ref<SceneObject> FindObject(std::string_view path) {
  const size_t slash = path.find('/');
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) {
      if (root->Name != path.substr(0, slash) || !root->Active()) continue;
      if (slash == path.npos) return root;
      if (auto found = root->Find(path.substr(slash + 1)); found && found->Active()) return found;
    }
  }
  return nullptr;
}
