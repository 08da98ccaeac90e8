#include "engine/asset/Bundle.h"

#include "engine/asset/Resources.h"
#include "engine/net/Threads.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

/// The bundles that can be loaded from.
static std::vector<Bundle*>& OpenBundles() {
  static auto* bundles = new std::vector<Bundle*>;  // never destroyed: the last bundles may go after `main`
  return *bundles;
}

static std::vector<std::string> Lines(const std::string& text) {
  std::vector<std::string> lines;
  for (size_t at = 0; at <= text.size();) {
    const size_t end = std::min(text.find('\n', at), text.size());
    lines.push_back(text.substr(at, end - at));
    at = end + 1;
  }
  return lines;
}

// The archive's comment has the bundle's name, then those of the bundles that it needs, one a line.
Bundle::Bundle(Archive archive) : Name(Lines(archive.Comment()).front()), _archive(std::move(archive)) {
  _needs = Lines(_archive->Comment());
  _needs.erase(_needs.begin());
  const auto& files = _archive->Files();
  for (size_t i = 0; i < files.size(); i++) {
    const std::string_view ending = AssetKind::EndingOf(files[i].Name);
    for (const AssetKind* kind : AssetKind::All(ending)) {
      _entries.push_back({files[i].Name.substr(0, files[i].Name.size() - ending.size()), i, kind});
    }
  }
  std::ranges::stable_sort(_entries, {}, &Entry::Name);
  OpenBundles().push_back(this);
}

Bundle::~Bundle() { std::erase(OpenBundles(), this); }

// ---------------------------------------------------------------- assets

Ref<Object> Bundle::Read(Entry& entry, const Type& type) {
  if (!entry.Kind->MayGive(type)) return nullptr;
  if (!entry.IsRead) {
    entry.IsRead = true;
    const std::string& path = _archive->Files()[entry.File].Name;
    try {
      AssetFile file{*this, path, entry.Name, _archive->Read(entry.File), entry.Asset};
      entry.Asset = entry.Kind->Read(file);
      if (const auto asset = entry.Asset.As<Asset>()) asset->Name = entry.Name;
    } catch (...) {
      entry.Asset = nullptr;
      Log::CurrentException(Name + "/" + path);
    }
  }
  return AsType(entry.Asset, type);
}

Ref<Object> Bundle::Load(std::string_view name, const Type& type) {
  for (auto entry = std::ranges::lower_bound(_entries, name, {}, &Entry::Name);
       entry != _entries.end() && entry->Name == name; ++entry) {
    if (auto asset = Read(*entry, type)) return asset;
  }
  return nullptr;
}

std::vector<Ref<Object>> Bundle::LoadAll(const Type& type, std::string_view folder) {
  std::vector<Ref<Object>> all;
  for (Entry& entry : _entries) {
    const std::string_view name = entry.Name;
    if (!folder.empty() && !(name.starts_with(folder) && name.substr(folder.size()).starts_with('/'))) continue;
    if (auto asset = Read(entry, type)) all.push_back(std::move(asset));
  }
  return all;
}

Ref<Object> Bundle::LoadReferred(std::string_view name, const Type& type) {
  if (auto own = Load(name, type)) return own;
  for (const std::string& needed : _needs) {
    const auto bundle = std::ranges::find(OpenBundles(), needed, &Bundle::Name);
    if (bundle == OpenBundles().end()) continue;
    if (auto asset = (*bundle)->Load(name, type)) return asset;
  }
  return Resources::Load(name, type);
}

void Bundle::Unload(bool loadedObjectsToo) {
  std::erase(OpenBundles(), this);
  const auto entries = std::exchange(_entries, {});
  _archive.reset();
  if (!loadedObjectsToo) return;
  for (const Entry& entry : entries) {
    if (const auto asset = entry.Asset.As<Asset>()) asset->MarkDestroyed();
    DestroyNow(entry.Asset.As<SceneObject>());
  }
}

// ---------------------------------------------------------------- operations

Ref<AssetLoad> Bundle::LoadAsync(std::string_view name, const Type& type) {
  auto load = New<AssetLoad>();
  PostToMain([load, from = Ref(this), name = std::string(name), &type] {
    load->Result = from->Load(name, type);
    load->Progress = 1;
    load->Done = true;
  });
  return load;
}

/// Opening reads the list of files only: nothing is left to wait for.
static Ref<BundleLoad> Finished(const std::function<Archive()>& open) {
  auto load = New<BundleLoad>();
  try {
    load->Bundle = New<Bundle>(open());
  } catch (const FileError& error) {
    Log::Error(error.what());
  }
  load->Progress = 1;
  load->Done = true;
  return load;
}

Ref<BundleLoad> LoadBundle(const std::string& path) {
  return Finished([&] { return Archive::Open(path); });
}
Ref<BundleLoad> LoadBundle(std::string bytes, std::string name) {
  return Finished([&] { return Archive::FromBytes(std::move(bytes), std::move(name)); });
}
