#include "core/content/ABManager.h"

#include "core/content/AssetCacheMgr.h"
#include "core/content/SpriteCache.h"
#include "engine/asset/Des.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Clock.h"
#include "engine/type/Error.h"

namespace GameFramework {

std::optional<::AssetBundleManifest> ABManager::AssetBundleManifest;
bool ABManager::Loaded = false;
bool ABManager::UseCache = false;
std::vector<std::string> ABManager::Broken;

namespace {
struct State {
  Weak<SceneObject> Manager;
  bool Initialised = false;
  std::string BasePath;
  std::string Key;

  std::map<std::string, Ref<LoadedAssetBundle>> Loaded;
  std::map<std::string, Ref<BundleLoad>> Pending;
  std::map<std::string, std::vector<std::string>> Dependencies;  // of bundles that need others
  std::vector<Ref<LoadOperation>> Operations;
};
}  // namespace

static State& state = *new State;  // never destroyed: the last assets may go after `main`

std::string LoadedAssetBundle::ToString() const {
  return (AssetBundle ? AssetBundle->Name : "") + ":" + std::to_string(ReferencedCount);
}

// ---------------------------------------------------------------- all of the content

void ABManager::InitializeEncryption(std::string key) { state.Key = std::move(key); }

void ABManager::Initialize(const std::string& platform) {
  if (state.Initialised) return;
  state.BasePath = Folders::Writable + "/" + platform;
  if (!state.Manager) {
    const auto object = SceneObject::Create("ABManager");
    object->Add<ABManager>();
    KeepAcrossScenes(object);
    state.Manager = object;
  }
  LoadManifest(platform);
  state.Initialised = true;
}

void ABManager::LoadManifest(const std::string& file) {
  ::AssetBundleManifest manifest;
  manifest.FromJson(ReadFile(state.BasePath + "/" + file));
  AssetBundleManifest = std::move(manifest);
}

Routine ABManager::LoadAllAssetbundles() {
  // Meanwhile there is only a loading page to draw: with one bundle a frame, the frames would take longer than the
  // bundles.
  constexpr double kTurn = 0.01;
  const auto bundles = AssetBundleManifest ? AssetBundleManifest->GetAllAssetBundles() : std::vector<std::string>();
  for (const std::string& bundle : bundles) {
    const auto load = LoadAssetBundle(bundle);
    while (load && !load->Done) {
      Step();
      if (Clock::Spent() > kTurn) co_await NextFrame;
    }
  }
  Loaded = true;
}

Ref<Operation> ABManager::Unload() {
  state.Initialised = Loaded = false;
  AssetBundleManifest.reset();
  Broken.clear();
  for (const auto& [name, bundle] : state.Loaded) bundle->AssetBundle->Unload(true);
  state.Loaded.clear();
  state.Pending.clear();
  state.Dependencies.clear();
  for (const auto& operation : std::exchange(state.Operations, {})) operation->Done = true;
  if (AssetCacheMgr::Exist()) AssetCacheMgr::Inst()->Bundles.clear();
  if (SpriteCache::Exist()) SpriteCache::Inst()->Clear();
  return ReleaseUnusedAssets();
}

// ---------------------------------------------------------------- single bundles

Ref<AssetBundleLoadOperation> ABManager::LoadAssetBundle(const std::string& bundle) {
  if (!AssetBundleManifest) {
    Log::Error("AssetBundleManifest  is null");
    return nullptr;
  }
  if (!LoadAssetBundleInternal(bundle)) LoadDependencies(bundle);
  auto operation = New<AssetBundleLoadOperation>(bundle);
  if (operation->Update()) state.Operations.push_back(operation);
  return operation;
}

/// Begins to load a bundle. True when it was there already.
bool ABManager::LoadAssetBundleInternal(const std::string& bundle) {
  if (const auto loaded = state.Loaded.find(bundle); loaded != state.Loaded.end()) {
    loaded->second->ReferencedCount++;
    return true;
  }
  if (IsPending(bundle) || std::ranges::count(Broken, bundle)) return false;

  const std::string path = state.BasePath + "/" + bundle;
  Ref<BundleLoad>& load = state.Pending[bundle];
  if (bundle.find("encrypted") == bundle.npos || state.Key.empty()) {
    load = LoadBundle(path);
    return false;
  }
  try {
    load = LoadBundle(Des::Decipher(ReadFile(path), state.Key), path);
  } catch (const std::exception& error) {
    Log::Exception(error, bundle);
    load = New<BundleLoad>();
    load->Done = true;
  }
  return false;
}

void ABManager::LoadDependencies(const std::string& bundle) {
  if (!AssetBundleManifest) return Log::Error("AssetBundleManifest is null");
  const auto dependencies = AssetBundleManifest->GetAllDependencies(bundle);
  if (dependencies.empty()) return;
  state.Dependencies[bundle] = dependencies;
  for (const std::string& needed : dependencies) LoadAssetBundleInternal(needed);
}

void ABManager::ProcessFinishedOperation(const std::string& bundle, const Ref<BundleLoad>& load) {
  if (!load->Bundle) {
    Log::Error(bundle + " is missing or damaged");
    // The content is whole even if somebody asks for a bundle that doesn't exist.
    if (!AssetBundleManifest || !AssetBundleManifest->Needs(bundle)) return;
    // The shipped content is copied again at the next chance.
    Broken.push_back(bundle);
    StoredSettings::Set("StreamingAssetsSynced", 0);
    StoredSettings::Save();
    return;
  }
  Log::Info(bundle + " has been loaded successfully");
  const auto loaded = New<LoadedAssetBundle>();
  loaded->AssetBundle = load->Bundle;
  state.Loaded[bundle] = loaded;
}

/// Finishes one bundle and one operation at most: the rest of the work that follows waits for the next frame.
void ABManager::Step() {
  const auto done = std::ranges::find_if(state.Pending, [](const auto& load) { return load.second->Done; });
  if (done != state.Pending.end()) {
    const auto finished = state.Pending.extract(done);
    ProcessFinishedOperation(finished.key(), finished.mapped());
  }
  const auto over = std::ranges::find_if_not(state.Operations, [](const auto& load) { return load->Update(); });
  if (over != state.Operations.end()) state.Operations.erase(over);
}

bool ABManager::IsPending(const std::string& bundle) { return state.Pending.contains(bundle); }

Ref<LoadedAssetBundle> ABManager::GetLoadedAssetBundle(const std::string& bundle) {
  const auto loaded = state.Loaded.find(bundle);
  if (loaded == state.Loaded.end()) return nullptr;
  const auto needed = state.Dependencies.find(bundle);
  const bool complete = needed == state.Dependencies.end() || std::ranges::all_of(needed->second, [](const auto& name) {
                          return state.Loaded.contains(name);
                        });
  return complete ? loaded->second : nullptr;
}

void ABManager::UnloadAssetBundle(const std::string& bundle) {
  UnloadAssetBundleInternal(bundle);
  UnloadDependencies(bundle);
}

void ABManager::UnloadAssetBundleInternal(const std::string& bundle) {
  const auto loaded = GetLoadedAssetBundle(bundle);
  if (!loaded || --loaded->ReferencedCount > 0) return;
  loaded->AssetBundle->Unload(false);
  loaded->Unload();
  state.Loaded.erase(bundle);
  Log::Info(bundle + " has been unloaded successfully");
}

void ABManager::UnloadDependencies(const std::string& bundle) {
  const auto needed = state.Dependencies.extract(bundle);
  if (needed.empty()) return;
  for (const std::string& name : needed.mapped()) UnloadAssetBundleInternal(name);
}

// ---------------------------------------------------------------- assets

Ref<Bundle> ABManager::GetSource(const std::string& bundle) {
  const auto loaded = GetLoadedAssetBundle(bundle);
  if (!loaded) Log::Error(bundle + " not loaded");
  return loaded ? loaded->AssetBundle : nullptr;
}

Ref<Object> ABManager::LoadAsset(const std::string& bundle, const std::string& asset, const Type& type) {
  const auto source = GetSource(bundle);
  return source ? source->Load(asset, type) : nullptr;
}

Ref<Object> ABManager::LoadCached(const std::string& bundle, const std::string& asset, const Type& type) {
  if (!UseCache) return LoadAsset(bundle, asset, type);
  const auto cache = AssetCacheMgr::Inst();
  if (!cache) return LoadAsset(bundle, asset, type);  // the program ends
  const auto known = cache->Bundles.find(bundle);
  if (known != cache->Bundles.end()) {
    const auto found = known->second.find(asset);
    if (found != known->second.end()) return found->second;
  }
  const auto source = GetSource(bundle);
  return source ? cache->Bundles[bundle][asset] = source->Load(asset, type) : nullptr;
}

Ref<AssetBundleLoadAssetOperation> ABManager::LoadAssetAsync(const std::string& bundle, const std::string& asset,
                                                             const Type& type) {
  auto operation = New<AssetBundleLoadAssetOperation>(LoadAssetBundle(bundle), bundle, asset, type);
  state.Operations.push_back(operation);
  return operation;
}

bool AssetBundleLoadOperation::Update() {
  const auto needed = state.Dependencies.find(_bundle);
  Done = !ABManager::IsPending(_bundle) &&
         (needed == state.Dependencies.end() || std::ranges::none_of(needed->second, ABManager::IsPending));
  return !Done;
}

bool AssetBundleLoadAssetOperation::Update() {
  if (_bundleLoad && !_bundleLoad->Done) return true;
  if (!_load) {
    const auto source = ABManager::GetLoadedAssetBundle(_bundle);
    if (!source) {
      Log::Error(_bundle + " not loaded");
    } else {
      _load = source->AssetBundle->LoadAsync(_asset, _type);
    }
  }
  Done = !_load || _load->Done;
  if (_load) Result = _load->Result;
  return !Done;
}

}  // namespace GameFramework
