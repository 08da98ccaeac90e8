#pragma once
#include <map>

#include "core/MonoSingleton.h"

namespace TarnGUI {
class AbstractPage;
}

/// Knows all pages by their names. It outlasts the scenes; a page goes with the scene in which it was made.
class PageCache : public MonoSingleton<PageCache> {
 public:
  /// Also finds a page that stands in a scene. None when there is no such page.
  Ref<TarnGUI::AbstractPage> GetPage(const std::string& pageName);
  /// Does nothing if there is already a page with this name.
  void Add(const std::string& pageName, const Ref<TarnGUI::AbstractPage>& page);
  void Remove(const std::string& pageName);
  void HideAllPopPage();
  /// Destroys all pages: their templates are about to change.
  void Unload();

  /// The one that was shown last.
  Weak<TarnGUI::AbstractPage> CurrentBasePage;

  void OnSceneLoaded(const Ref<Scene>& scene, SceneMode mode) override;
  void OnSceneUnloaded(const Ref<Scene>& scene) override;

 protected:
  void Construct() override;

 private:
  std::map<std::string, Weak<TarnGUI::AbstractPage>> _caches;
};
