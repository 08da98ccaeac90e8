#pragma once
#include <string>

#include "engine/type/Value.h"

namespace TarnGUI {
class AbstractPage;
}

/// Opens and closes all pages, by their names.
class PageMgr {
 public:
  static Ref<TarnGUI::AbstractPage> ShowBasePage(const std::string& pageName, const Dictionary& param = {});
  static Ref<TarnGUI::AbstractPage> ShowPopPage(const std::string& pageName, const Dictionary& param = {});
  static Ref<TarnGUI::AbstractPage> ShowBlockPage(const std::string& pageName, const Dictionary& param = {});
  static Ref<TarnGUI::AbstractPage> Hide(const std::string& pageName);
  static bool IsPageActice(const std::string& pageName);
};
