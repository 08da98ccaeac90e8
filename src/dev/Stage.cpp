#include "dev/Stage.h"

#include "app/content/Loader.h"
#include "engine/object/Scene.h"
#include "engine/type/Error.h"
#include "engine/ui/RawImage.h"
#include "server/KeyConstants.h"
#include "text/LanguageManager.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageCache.h"
#include "ui/pages/PageMgr.h"

using GameFramework::ABManager;

/// Installs what is shipped, as the start of the game does.
static Routine OpenContent() {
  namespace fs = std::filesystem;
  const std::string content = "/" + Folders::Platform;
  fs::copy(Folders::Shipped + content, Folders::Writable + content,
           fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  co_await ABManager::LoadAllAssetbundles();
  LanguageManager::Inst()->LoadLanguage();
}

static Routine Open(std::string page, Value param) {
  if (!Scenes::Find("Stage").Loaded) co_await Scenes::LoadAsync("Stage");
  if (!ABManager::Loaded) co_await OpenContent();

  PageCache::InstAC()->Unload();
  const auto opened = PageMgr::ShowPopPage(page, param.Entries());
  if (!opened) throw ArgumentError("There is no page \"" + page + "\".");
  // Pages that hide what lies behind them have this picture themselves.
  const auto back = FindObject("Canvas")->Find("Back");
  back->Get<RawImage>()->Texture = Loader::TextureLoader("Back");
  back->SetActive(!opened->Owner().Find("Back"));
}

TaskHandle Stage(const std::string& page, const Value& param) { return Task::Run(Open(page, param)); }
