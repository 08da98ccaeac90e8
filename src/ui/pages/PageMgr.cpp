#include "ui/pages/PageMgr.h"

#include "core/content/Loader.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageCache.h"

Func<Ref<SceneObject>(const std::string&)> PageMgr::PageLoader = &Loader::UIPrefabLoader;
Weak<Camera> PageMgr::UICam;
Weak<SceneObject> PageMgr::_uiParent, PageMgr::_blockParent;

// ---------------------------------------------------------------- where pages stand

static Ref<SceneObject> Find(Weak<SceneObject>& parent, const char* path) {
  if (!parent) parent = FindObject(path);
  return parent.Get();
}
Ref<SceneObject> PageMgr::UIParent() { return Find(_uiParent, "Canvas/UIParent"); }
void PageMgr::SetUIParent(const Ref<SceneObject>& parent) { _uiParent = parent; }
Ref<SceneObject> PageMgr::BlockParent() { return Find(_blockParent, "Canvas/BlockParent"); }
void PageMgr::SetBlockParent(const Ref<SceneObject>& parent) { _blockParent = parent; }

/// The first sibling is drawn beneath the others, the last one above them.
static PageMgr::Page Order(const PageMgr::Page& page, bool toTop) {
  if (!page) return nullptr;
  page->Owner().SetSiblingIndex(toTop ? INT_MAX : 0);
  return page;
}

/// Puts open news above a page that may have opened by itself.
static void RaiseNews(const Ref<SceneObject>& pages) {
  if (!pages) return;
  for (const auto& object : pages->Children()) {
    if (const auto page = object->Get<TarnGUI::NewsPage>(); page && page->Shown) Order(page, true);
  }
}

// ---------------------------------------------------------------- finding and making

PageMgr::Page PageMgr::GetPage(const std::string& pageName, const Ref<SceneObject>& parent, bool createIfNot,
                               const Ref<SceneObject>& prefab) {
  const auto cache = pageName.empty() ? nullptr : PageCache::InstAC();
  if (!cache) return nullptr;
  if (const auto page = cache->GetPage(pageName)) {
    if (parent && page->Owner().Parent() != parent) page->Owner().SetParent(parent, false);
    return page;
  }
  if (!createIfNot) return nullptr;
  return Create(pageName, prefab || !PageLoader ? prefab : PageLoader(pageName), parent);
}

PageMgr::Page PageMgr::Create(const std::string& pageName, const Ref<SceneObject>& prefab,
                              const Ref<SceneObject>& parent) {
  const auto made = Instantiate(prefab, parent);
  if (!made) return nullptr;
  made->Name = pageName;
  const Page page = made->Get<TarnGUI::AbstractPage>();
  if (page) {
    PageCache::InstAC()->Add(pageName, page);
  } else {
    Log::Error("The template of the page \"" + pageName + "\" has no page component.");
    DestroyNow(made);  // or it would cover the others for good
  }
  return page;
}

void PageMgr::PreLoadPage(const std::string& pageName) {
  if (!PageLoader || GetPage(pageName, nullptr, false)) return;
  if (const Page page = Create(pageName, PageLoader(pageName), UIParent())) page->Owner().SetActive(false);
}

bool PageMgr::IsPageActice(const std::string& pageName) {
  const auto page = PageCache::Exist() ? GetPage(pageName, nullptr, false) : nullptr;
  return page && page->Owner().Active();
}

// ---------------------------------------------------------------- opening and closing

PageMgr::Page PageMgr::Show(const std::string& pageName, PageType pageType, const Dictionary& param,
                            const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab) {
  const Page page = GetPage(pageName, parent ? parent : UIParent(), true, prefab);
  if (page) page->Show(pageName, pageType, param);
  return page;
}

PageMgr::Page PageMgr::ShowBasePage(const std::string& pageName, const Dictionary& param,
                                    const Ref<SceneObject>& parent, const Ref<SceneObject>& prefab) {
  const auto cache = PageCache::InstAC();
  if (!cache) return nullptr;
  // The present page stays open when the new one doesn't exist.
  const Page known = GetPage(pageName, nullptr, false);
  if (!known && !prefab && !(PageLoader && PageLoader(pageName))) return nullptr;
  if (known) known->PageType = PageType::BasePage;  // it may be open as a pop-up
  if (const Page last = cache->CurrentBasePage.Get(); last && last->PageName != pageName) {
    last->Hide();
    HideAllPopPage();  // they lie above it
  }
  const Page page = Show(pageName, PageType::BasePage, param, parent, prefab);
  if (page) cache->CurrentBasePage = page;
  return Order(page, false);
}

PageMgr::Page PageMgr::ShowPopPage(const std::string& pageName, const Dictionary& param) {
  const Page page = Order(Show(pageName, PageType::PopPage, param), true);
  if (page && !page->TakesTurns()) RaiseNews(page->Owner().Parent());
  return page;
}
PageMgr::Page PageMgr::ShowBlockPage(const std::string& pageName, const Dictionary& param) {
  return Order(Show(pageName, PageType::BlockPage, param, BlockParent()), true);
}

static PageMgr::Page ShowTab(const PageMgr::Page& parent, const std::string& pageName, const Dictionary& param) {
  return parent ? parent->ShowTabPage(pageName, param) : nullptr;
}
PageMgr::Page PageMgr::ShowBaseTabPage(const std::string& parentPageName, const std::string& pageName,
                                       const Dictionary& param) {
  return ShowTab(ShowBasePage(parentPageName, param), pageName, param);
}
PageMgr::Page PageMgr::ShowPopTabPage(const std::string& parentPageName, const std::string& pageName,
                                      const Dictionary& param) {
  return ShowTab(ShowPopPage(parentPageName, param), pageName, param);
}

PageMgr::Page PageMgr::Hide(const std::string& pageName) {
  const Page page = GetPage(pageName, nullptr, false);
  if (page) page->Hide();
  return page;
}

void PageMgr::HideAllPopPage() {
  if (const auto cache = PageCache::InstAC()) cache->HideAllPopPage();
}
