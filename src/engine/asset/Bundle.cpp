#include "engine/asset/Bundle.h"

#include "engine/asset/Resources.h"
#include "engine/net/Threads.h"
#include "engine/object/Destruction.h"
#include "engine/object/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

// Never destroyed: the last bundles may go after `main`.

/// The bundles that can be loaded from.
static auto& openBundles = *new std::vector<Bundle*>;

/// Assets of unloaded bundles that may still be in use.
static auto& leftOver = *new std::vector<std::optional<Ref<Object>>>;

// The archive's comment has the bundle's name, then those of the bundles that it needs, one a line.
Bundle::Bundle(Archive archive)
    : Name(archive.Comment().substr(0, archive.Comment().find('\n'))), _archive(std::move(archive)) {
  const std::string comment = _archive->Comment();
  const auto lines = Split(comment, '\n');
  _needs.assign(lines.begin() + 1, lines.end());
  const auto& files = _archive->Files();
  for (size_t i = 0; i < files.size(); i++) {
    const std::string_view ending = AssetKind::EndingOf(files[i].Name);
    for (const AssetKind* kind : AssetKind::All(ending)) {
      _entries.push_back({files[i].Name.substr(0, files[i].Name.size() - ending.size()), i, kind});
    }
  }
  std::ranges::stable_sort(_entries, {}, &Entry::Name);
  openBundles.push_back(this);
}

Bundle::~Bundle() { Unload(false); }

Ref<Bundle> Bundle::Find(std::string_view name) {
  const auto bundle = std::ranges::find(openBundles, name, &Bundle::Name);
  return bundle == openBundles.end() ? nullptr : *bundle;
}

// ---------------------------------------------------------------- assets

Ref<Object> Bundle::Read(Entry& entry, const Type& type) {
  if (!entry.Kind->MayGive(type)) return nullptr;
  if (!entry.Asset) {
    Ref<Object>& result = entry.Asset.emplace();
    const std::string& path = _archive->Files()[entry.File].Name;
    try {
      AssetFile file{*this, path, entry.Name, _archive->Read(entry.File), result};
      result = entry.Kind->Read(file);
      if (const auto asset = result.As<Asset>()) asset->Name = entry.Name;
    } catch (...) {
      result = nullptr;
      Log::CurrentException(Name + "/" + path);
    }
  }
  return AsType(*entry.Asset, type);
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
    const auto bundle = Find(needed);
    if (!bundle) continue;
    if (auto asset = bundle->Load(name, type)) return asset;
  }
  return Resources::Load(name, type);
}

// ---------------------------------------------------------------- the end

void Bundle::Unload(bool loadedObjectsToo) {
  std::erase(openBundles, this);
  _archive.reset();
  for (Entry& entry : std::exchange(_entries, {})) {
    if (!entry.Asset) continue;
    if (loadedObjectsToo) {
      End(*entry.Asset);
    } else {
      leftOver.push_back(std::move(entry.Asset));
    }
  }
}

void Bundle::End(const Ref<Object>& asset) {
  if (const auto root = asset.As<SceneObject>()) return DestroyNow(root);
  if (const auto plain = asset.As<Asset>()) {
    plain->MarkDestroyed();
    Destruction::Bury(plain);
  }
}

/// Shows each reference in the fields of the object.
template <class F>
static void VisitRefs(Object* object, F visit) {
  TypeOf(*object).VisitRefs(dynamic_cast<void*>(object), [&](RefBase& ref) {
    if (ref.Held()) visit(ref);
  });
}

Ref<Operation> ReleaseUnusedAssets() {
  std::vector<std::optional<Ref<Object>>*> loaded;
  const auto add = [&](std::optional<Ref<Object>>& asset) {
    if (asset && *asset) loaded.push_back(&asset);
  };
  for (Bundle* bundle : openBundles) {
    for (Bundle::Entry& entry : bundle->_entries) add(entry.Asset);
  }
  for (auto& asset : leftOver) add(asset);

  // All that the assets reach, with the number of references that don't come from there.
  std::unordered_map<Object*, int> outside;
  std::vector<Object*> reached;
  const auto reach = [&](const RefBase& ref) {
    const auto [known, isNew] = outside.try_emplace(ref.Held(), ref.Holders());
    if (isNew) reached.push_back(ref.Held());
    known->second--;
  };
  for (const auto* asset : loaded) reach(**asset);
  for (size_t i = 0; i < reached.size(); i++) VisitRefs(reached[i], reach);

  // What is held from outside is in use, and so is all that it refers to.
  std::unordered_set<Object*> used;
  std::vector<Object*> next;
  for (const auto& [object, holders] : outside) {
    if (holders > 0) next.push_back(object);
  }
  while (!next.empty()) {
    Object* object = next.back();
    next.pop_back();
    if (object->Destroyed() || !used.insert(object).second) continue;
    VisitRefs(object, [&](const RefBase& ref) { next.push_back(ref.Held()); });
    // A part of a template needs the whole.
    if (auto* component = dynamic_cast<Component*>(object)) next.push_back(&component->Owner());
    if (auto* part = dynamic_cast<SceneObject*>(object)) next.push_back(part->Root().Get());
  }

  for (auto* asset : loaded) {
    if (used.contains((*asset)->Held())) continue;
    Bundle::End(**asset);
    asset->reset();
  }
  std::erase_if(leftOver, [](const auto& asset) { return !asset || !*asset; });
  auto operation = New<Operation>();
  operation->Progress = 1;
  operation->Done = true;
  return operation;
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
