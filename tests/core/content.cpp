#include "tests/core/content.h"

#include <doctest/doctest.h>

#include "core/content/Loader.h"
#include "core/content/PrefabLoader.h"
#include "core/content/TextureOriginalSizeData.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "engine/render/Sprite.h"
#include "engine/type/Error.h"
#include "tests/Becomes.h"
#include "tests/ContentFolder.h"

using GameFramework::ABManager;
namespace fs = std::filesystem;

namespace {

/// Content as it is installed: what is packed from the sources stands in the writable folder.
struct Installed : ContentFolder {
  Installed() {
    ABManager::InitializeEncryption("TestKey");
    Folders::Writable = root / "shipped";
    Write("bundles.json", R"({"version": "1.2", "bundles": [
        {"name": "encrypted/script"}, {"name": "ui/sprites"}, {"name": "ui/prefabs", "needs": ["ui/sprites"]},
        {"name": "gameetc", "needs": ["ui/prefabs"]}, {"name": "encrypted/scriptableconfig"}]})");
    Write("encrypted/script/main.lua", "return 1");
    Write("ui/sprites/Text.txt", "sprites");
    for (const char* name : {"ui/sprites/Flag", "ui/sprites/:first", "ui/sprites/last:", "gameetc/a:b"}) {
      Write(std::string(name) + ".png", "any picture");
    }
    for (const char* name : {"Team_TeamInfo", "Page"}) {
      Write("ui/prefabs/" + std::string(name) + ".template.json", R"({"name": "Root", "scale": [2, 2, 2]})");
    }
    Write("gameetc/Engine.template.json", R"({"parts": [{"is": "Propeller", "Blades": 3}]})");
    Write("encrypted/scriptableconfig/TextureOriginalSizeData.settings.json", R"({"Data": {"FLAG": [640, 480]}})");
    REQUIRE(Pack() == std::vector<std::string>());
  }
  ~Installed() {
    ABManager::UseCache = false;
    Log::Unlisten(listener);
  }
  fs::path File(const std::string& bundle) const { return root / "shipped/Android" / bundle; }

  std::vector<std::string> errors;
  const int listener = Log::Listen([this](const Log::Entry& entry) {
    if (entry.Type != LogType::Log) errors.push_back(entry.Text);
  });
};

}  // namespace

TEST_CASE("the manifest knows what a bundle needs") {
  AssetBundleManifest manifest;
  manifest.Version = "kept";
  manifest.FromJson(R"({"VersionCode": 7, "Builds": [
      {"AssetBundleName": "a", "Dependency": ["c", "b"], "Hash": "000102030405060708090a0b0c0d0e0f"},
      {"AssetBundleName": "b", "Dependency": ["d"]}, {"AssetBundleName": "c", "Dependency": ["d", "loop"]},
      {"AssetBundleName": "loop", "Dependency": ["c"]}, {"AssetBundleName": "a", "Dependency": ["other"]}]})");
  using Names = std::vector<std::string>;
  CHECK(manifest.Version == "kept");
  CHECK(manifest.VersionCode == 7);
  CHECK(manifest.GetAllAssetBundles() == Names{"a", "b", "c", "loop", "a"});
  CHECK(manifest.GetAllDependencies("a") == Names{"b", "c", "d", "loop"});
  CHECK(manifest.GetAllDependencies("d").empty());
  CHECK(manifest.GetAssetBundleHash("a") == AssetBundleManifest::Hash128{0x0001020304050607, 0x08090a0b0c0d0e0f});
  CHECK(manifest.GetAssetBundleHash("b") == AssetBundleManifest::Hash128());
  AssetBundleManifest copy;
  copy.FromJson(manifest.ToJson());
  CHECK(copy.ToJson() == manifest.ToJson());
  CHECK_THROWS_AS(copy.FromJson("<html>"), FormatError);
}

TEST_CASE("all bundles of the manifest are loaded, and give their assets by name") {
  const Installed content;
  CHECK(!Loader::LuaLoader("main"));
  CHECK(content.errors == std::vector<std::string>{"encrypted/script not loaded"});
  ABManager::UseCache = true;
  content.Load();
  CHECK(ABManager::Loaded);
  CHECK(ABManager::AssetBundleManifest->Version == "1.2");

  CHECK(Loader::LuaLoader("main")->Text == "return 1");
  CHECK(!Loader::LuaLoader("Main"));
  CHECK(Loader::TextureSizeLoader("flag") == glm::vec2(640, 480));
  CHECK(Loader::TextureSizeLoader("unknown") == glm::vec2(0));
  CHECK(Loader::ScriptableConfigLoader("TextureOriginalSizeData").As<TextureOriginalSizeData>());
  CHECK(Loader::UIPrefabLoader("Team_MyTeamInfo") == Loader::UIPrefabLoader("Team_TeamInfo"));
  CHECK(Loader::ComponentLoader<Propeller>("gameetc", "Engine")->Blades == 3);
  CHECK(Loader::ComponentLoader("gameetc", "Engine", TypeOf<Propeller>()));
  CHECK_THROWS_AS(Loader::ComponentLoader<Propeller>("gameetc", "Nothing"), NullReference);

  // The cache remembers the asset as it was first asked for, even that there is none.
  CHECK(!ABManager::LoadAsset<SceneObject>("ui/sprites", "Text"));
  CHECK(!ABManager::LoadAsset<TextAsset>("ui/sprites", "Text"));
  CHECK(ABManager::LoadAsset("ui/sprites", "Text", TypeOf<TextAsset>()));
  CHECK(ABManager::LoadAllAssets<TextAsset>("ui/sprites").size() == 1);

  // A path may name the bundle.
  const struct {
    const char* path;
    const char* found;
  } sprites[] = {{"Flag", "Flag"},       {"ui/sprites:Flag", "Flag"}, {":first", ":first"}, {"last:", "last:"},
                 {"gameetc:a:b", "a:b"}, {"gameetc:Flag", nullptr},   {"", nullptr}};
  for (const auto& [path, found] : sprites) {
    CAPTURE(path);
    const auto sprite = Loader::SpriteLoader(path);
    CHECK(bool(sprite) == bool(found));
    if (sprite) CHECK(sprite->Name == found);
  }
}

TEST_CASE("a bundle stays as long as somebody needs it") {
  const Installed content;
  ABManager::Initialize("Android");
  const auto count = [](const char* bundle) {
    const auto loaded = ABManager::GetLoadedAssetBundle(bundle);
    return loaded ? loaded->ReferencedCount : 0;
  };
  // Asked for twice before it is there.
  const auto load = ABManager::LoadAssetBundle("gameetc");
  ABManager::LoadAssetBundle("gameetc");
  const auto asset = ABManager::LoadAssetAsync<Propeller>("gameetc", "Engine");
  CHECK(!load->Done);
  for (int i = 0; i < 10; i++) {
    DeliverPosted();
    Frame::Step();
  }
  CHECK(load->Done);
  CHECK(asset->GetAsset<Propeller>()->Blades == 3);
  CHECK(count("gameetc") == 1);
  CHECK(count("ui/sprites") == 1);

  ABManager::LoadAssetBundle("gameetc");
  CHECK(count("gameetc") == 2);
  CHECK(count("ui/sprites") == 1);
  ABManager::UnloadAssetBundle("ui/sprites");
  CHECK(count("ui/sprites") == 0);
  // "gameetc" lacks a bundle that it needs: it keeps its own count, and lets go of the others.
  CHECK(count("gameetc") == 0);
  ABManager::UnloadAssetBundle("gameetc");
  CHECK(count("ui/prefabs") == 0);
  CHECK(count("gameetc") == 2);
  ABManager::UnloadAssetBundle("gameetc");
  ABManager::UnloadAssetBundle("gameetc");
  CHECK(count("gameetc") == 0);
}

TEST_CASE("bundles that can't be read are told and skipped") {
  const Installed content;
  StoredSettings::Set("StreamingAssetsSynced", 1);
  // A request for a bundle that the manifest doesn't know says nothing about the content.
  content.Load();
  const auto unknown = ABManager::LoadAssetBundle("unknown");
  CHECK(Becomes([&] { return unknown->Done; }));
  CHECK(std::ranges::count(content.errors, "unknown is missing or damaged") == 1);
  CHECK(ABManager::IsWhole());
  CHECK(StoredSettings::Get("StreamingAssetsSynced", 0) == 1);
  ABManager::Unload();

  fs::remove(content.File("ui/prefabs"));
  fs::resize_file(content.File("encrypted/script"), 16);
  content.Load();
  CHECK(ABManager::Loaded);
  CHECK(ABManager::Broken == std::vector<std::string>{"encrypted/script", "ui/prefabs"});
  CHECK(std::ranges::count(content.errors, "ui/prefabs is missing or damaged") == 1);
  CHECK(StoredSettings::Get("StreamingAssetsSynced", 1) == 0);
  CHECK(ABManager::GetLoadedAssetBundle("ui/sprites"));
  CHECK(!ABManager::GetLoadedAssetBundle("gameetc"));
}

TEST_CASE("new content takes the place of the old") {
  const Installed content;
  const std::string manifest = content.Shipped("Android/Android");
  fs::remove(content.File("Android"));
  CHECK_THROWS_AS(ABManager::Initialize("Android"), FileError);
  content.Pack();
  ABManager::UseCache = true;
  content.Load();
  const auto old = Loader::LuaLoader("main");

  content.Write("encrypted/script/main.lua", "return 22");
  REQUIRE(content.Pack().empty());
  CHECK(ABManager::Unload()->Done);
  CHECK(!old);
  CHECK(!ABManager::Loaded);
  content.Load();
  CHECK(Loader::LuaLoader("main")->Text == "return 22");
  CHECK(FindAll<ABManager>().size() == 1);
}

TEST_CASE("a template is put below its loader once") {
  const Installed content;
  content.Load();
  const auto parent = SceneObject::Create("parent");
  SceneObject::Create("first", parent);
  SceneObject::Create("second", parent);
  parent->SetActive(false);
  auto& loader = parent->Add<PrefabLoader>();
  loader.PrefabPath = "Page";
  loader.SiblingIndex = 1;
  loader.Position = {1, 2, 3};
  parent->SetActive(true);
  REQUIRE(loader.Go);
  CHECK(parent->Child(1).Name == "Page");
  CHECK(loader.Go->LocalScale() == glm::vec3(1));
  CHECK(loader.Go->LocalPosition() == glm::vec3(0));
  loader.LoadPrefab();
  CHECK(parent->ChildCount() == 3);

  auto& missing = parent->Add<PrefabLoader>();
  missing.PrefabPath = "Nowhere";
  missing.LoadPrefab();  // the page goes on without it
  CHECK(!missing.Go);
  DestroyNow(parent);
}
