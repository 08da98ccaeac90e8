#pragma once
#include <string>

#include "engine/object/SceneObject.h"
#include "engine/type/Value.h"

class Camera;
enum class PageType;

namespace TarnGUI {
class AbstractPage;
}

/// Opens and closes all pages by their names. A page is made once, from the template of its name, unless it stands in
/// the scene. These methods give none when there is no such page.
///   PageMgr::ShowPopPage("NotesPage", PageParam::Hash("lines", lines));
class PageMgr {
 public:
  using Page = Ref<TarnGUI::AbstractPage>;

  /// A full screen; the present one closes.
  static Page ShowBasePage(const std::string& pageName, const Dictionary& param = {},
                           const Ref<SceneObject>& parent = nullptr, const Ref<SceneObject>& prefab = nullptr);
  /// Opens above all pages but open news, so that a pop-up that comes by itself doesn't cover what the player reads.
  static Page ShowPopPage(const std::string& pageName, const Dictionary& param = {});
  /// Covers everything while the player has to wait.
  static Page ShowBlockPage(const std::string& pageName, const Dictionary& param = {});
  // These show a page and one of its tab pages, and give the tab page. Both get the parameters.
  static Page ShowBaseTabPage(const std::string& parentPageName, const std::string& pageName,
                              const Dictionary& param = {});
  static Page ShowPopTabPage(const std::string& parentPageName, const std::string& pageName,
                             const Dictionary& param = {});
  static Page Show(const std::string& pageName, PageType pageType, const Dictionary& param,
                   const Ref<SceneObject>& parent = nullptr, const Ref<SceneObject>& prefab = nullptr);

  static Page Hide(const std::string& pageName);
  static void HideAllPopPage();

  /// With a `parent`, a page that is already there moves to it.
  static Page GetPage(const std::string& pageName, const Ref<SceneObject>& parent = nullptr, bool createIfNot = true,
                      const Ref<SceneObject>& prefab = nullptr);
  /// Makes the page before it is needed.
  static void PreLoadPage(const std::string& pageName);
  /// From the beginning of its opening until it has closed.
  static bool IsPageActice(const std::string& pageName);

  // ---- where pages stand: set by the scenes, or else found by these names
  static Ref<SceneObject> UIParent();
  static void SetUIParent(const Ref<SceneObject>& parent);
  static Ref<SceneObject> BlockParent();
  static void SetBlockParent(const Ref<SceneObject>& parent);
  static Weak<Camera> UICam;

  /// Gives the template of a name, or none.
  static Func<Ref<SceneObject>(const std::string&)> PageLoader;

 private:
  static Page Create(const std::string& pageName, const Ref<SceneObject>& prefab, const Ref<SceneObject>& parent);

  static Weak<SceneObject> _uiParent, _blockParent;
};
