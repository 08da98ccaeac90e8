#include "ui/pages/PageCache.h"

#include "engine/asset/Bundle.h"
#include "ui/pages/AbstractPage.h"

using TarnGUI::AbstractPage;

void PageCache::Construct() {
  KeepAcrossScenes(&Owner());
  Owner().Name = "PageCache";
}

Ref<AbstractPage> PageCache::GetPage(const std::string& pageName) {
  const auto known = _caches.find(pageName);
  if (known != _caches.end()) {
    if (known->second) return known->second.Get();
    Log::Error(pageName + " In Cache But Destroyed");
    _caches.erase(known);
  }
  for (const auto& page : FindAll<AbstractPage>()) {
    if (page->Owner().Name != pageName) continue;
    Add(pageName, page);
    return page;
  }
  return nullptr;
}

void PageCache::Add(const std::string& pageName, const Ref<AbstractPage>& page) {
  auto& known = _caches[pageName];
  if (!known) known = page;
}
void PageCache::Remove(const std::string& pageName) { _caches.erase(pageName); }

void PageCache::HideAllPopPage() {
  const auto pages = _caches;  // a page that closes may open others
  for (const auto& [name, page] : pages) {
    if (!page || page->PageType != PageType::PopPage) continue;
    page->Withdraw([&page](const PageParam& param) { return !page->HasToBeSeen(param); });
  }
}

void PageCache::Unload() {
  for (const auto& [name, page] : std::exchange(_caches, {})) {
    if (page) DestroyNow(Ref<SceneObject>(&page->Owner()));
  }
  // Pages that closed just now may have looked for others, which are gone by now, too.
  std::erase_if(_caches, [](const auto& entry) { return !entry.second; });
}

void PageCache::OnSceneLoaded(const Ref<Scene>&, SceneMode) { CurrentBasePage = nullptr; }
void PageCache::OnSceneUnloaded(const Ref<Scene>&) {
  if (std::erase_if(_caches, [](const auto& entry) { return !entry.second; })) ReleaseUnusedAssets();
}
