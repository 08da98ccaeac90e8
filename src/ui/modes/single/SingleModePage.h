#pragma once
#include <optional>

#include "ui/pages/AbstractPage.h"

enum class ModePage { SingleMode = 0, CareerMode = 1, MissionMode = 2, ActiveMode = 3 };

namespace TarnGUI {

/// What frames the tabs of `SingleModePage`.
class SingleMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  ModePage mModePage = ModePage::SingleMode;
  Property<std::string> TitleName;
  Property<bool> GetStarActive;  // whether the stars are shown
  Property<std::string> StarNum;

  /// From a mode to the choice of modes, and from there to the main page.
  void BackClick();
};

/// Where the player chooses among the battles that he fights alone: one tab for the choice, and one for each mode that
/// has more to choose from.
class SingleModePage : public ModelPage<SingleMode> {
 public:
  /// Shows the tab of a mode. The event "ChangeTitle" does the same. While the page is closed it counts for the next
  /// opening, which would begin with the choice of modes otherwise.
  void ChangeTitle(const std::string& pTitle, ModePage pModePage);

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void InitPage();

 private:
  struct Tab {
    std::string Title;
    ModePage Mode;
  };
  std::optional<Tab> _next;
  bool _isUp = false;
};

}  // namespace TarnGUI
