#pragma once
#include "engine/type/Type.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageMgr.h"

/// The page of this class, whose template has the same name. None when the page was never made.
template <class Page>
Ref<Page> FindPage() {
  return PageMgr::GetPage(std::string(TypeOf<Page>().ShortName()), nullptr, false).template As<Page>();
}

/// The same, but none while it is closed.
template <class Page>
Ref<Page> FindOpenPage() {
  const Ref<Page> page = FindPage<Page>();
  return page && page->Shown ? page : nullptr;
}
