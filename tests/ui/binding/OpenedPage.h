#pragma once
#include <doctest/doctest.h>

#include <initializer_list>
#include <string>

#include "core/content/Loader.h"
#include "core/content/SpriteCache.h"
#include "engine/asset/Resources.h"
#include "engine/object/Frame.h"
#include "tests/ContentFolder.h"
#include "tests/SmallPicture.h"
#include "tests/engine/ui/Screen.h"
#include "text/I18N.h"

/// A page as the game opens it: its template was packed and loaded, with others and with small pictures for its names.
struct OpenedPage : ContentFolder, TestScreen {
  OpenedPage(const std::string& name, std::initializer_list<std::pair<std::string, std::string>> templates,
             std::initializer_list<std::string> pictures) {
    I18N::LoadLanguage(LanguageDictionary{{"Hall", "Halle"}});
    Write("bundles.json", R"({"bundles": [{"name": "ui/sprites"}, {"name": "ui/textures"},
        {"name": "ui/prefabs", "needs": ["ui/sprites", "ui/textures"]}, {"name": "encrypted/configfile"}]})");
    Write("ui/textures/Sky.png", SmallPicture());
    Write("resources/Built.png", SmallPicture());
    Write("encrypted/configfile/avatarBoxData.json",
          R"({"1001": {}, "1002": {"eui": "Sparks"}, "1003": {"eui": "Fire"}})");
    for (const auto& picture : pictures) Write("ui/sprites/" + picture + ".png", SmallPicture());
    for (const auto& [file, text] : templates) Write("ui/prefabs/" + file + ".template.json", text);
    for (const std::string& refused : Pack()) FAIL(refused);
    Load();
    Resources::Open(root / "shipped/resources");
    Page = Instantiate(Loader::UIPrefabLoader(name), Root);
    REQUIRE(Page);
    Frame::Step();
  }
  ~OpenedPage() {
    // Else it would take the end of this test for that of the program.
    if (SpriteCache::Exist()) DestroyNow(&SpriteCache::Inst()->Owner());
    Resources::Open("/none");
  }

  template <class T>
  T& At(const char* name) const {
    return *Page->Find(name)->Get<T>();
  }

  Ref<SceneObject> Page;
};
