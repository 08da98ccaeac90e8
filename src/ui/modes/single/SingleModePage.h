#pragma once
#include <optional>

#include "ui/pages/AbstractPage.h"

enum class ModePage { SingleMode = 0, CareerMode = 1, MissionMode = 2, ActiveMode = 3 };

namespace TarnGUI {

/// The frame around the tabs of `SingleModePage`.
class SingleMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  ModePage mModePage = ModePage::SingleMode;
  Property<std::string> TitleName;
  Property<bool> GetStarActive;  // whether the stars are shown
  Property<std::string> StarNum;

  /// Leads from a mode to the choice of modes, and from there to the main page.
  void BackClick();
};

/// Where the player chooses among the battles without other players: one tab to choose the mode, and one for each mode
/// that has more to choose from.
class SingleModePage : public ModelPage<SingleMode> {
 public:
  /// Shows the tab of a mode. The event "ChangeTitle" does the same. If the page is closed, its next opening begins
  /// with this tab, not with the choice of modes.
  void ChangeTitle(const std::string& pTitle, ModePage pModePage);

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void InitPage();
  void RefreshStars();

 private:
  struct Tab {
    std::string Title;
    ModePage Mode;
  };
  std::optional<Tab> _next;
  bool _isUp = false;
};

}  // namespace TarnGUI
