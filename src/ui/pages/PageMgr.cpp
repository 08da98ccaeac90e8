#include "ui/pages/PageMgr.h"

#include "engine/type/Log.h"

using TarnGUI::AbstractPage;

Ref<AbstractPage> PageMgr::ShowBasePage(const std::string&, const Dictionary&) {
  return NotBuilt("PageMgr.ShowBasePage");
}
Ref<AbstractPage> PageMgr::ShowPopPage(const std::string&, const Dictionary&) {
  return NotBuilt("PageMgr.ShowPopPage");
}
Ref<AbstractPage> PageMgr::ShowBlockPage(const std::string&, const Dictionary&) {
  return NotBuilt("PageMgr.ShowBlockPage");
}
Ref<AbstractPage> PageMgr::Hide(const std::string&) { return NotBuilt("PageMgr.Hide"); }
bool PageMgr::IsPageActice(const std::string&) { return NotBuilt("PageMgr.IsPageActice"); }
