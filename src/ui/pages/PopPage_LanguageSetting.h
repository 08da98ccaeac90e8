#pragma once
#include "text/Language.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One language, under the name that its speakers know.
class LanguageSettingBtn : public ItemContext {
 public:
  Property<std::string> LanguageName;
  /// Whether this is the current language.
  Property<bool> IsMark;
  ::LanguageName language{};

  /// Asks the player first, since the hangar has to load again.
  void Click() override;

 private:
  void Switch();
};

/// The languages that the player can choose from.
class PopPage_LanguageSetting : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<LanguageSettingBtn> ItemList;

  void OnBringIn() override;
};

}  // namespace TarnGUI
