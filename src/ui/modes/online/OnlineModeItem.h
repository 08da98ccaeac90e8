#pragma once
#include "config/modes/GameMode.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of rows that stand for an online mode. A tap begins the match, unless the player can't enter it.
class OnlineModeItem : public ItemContext {
 public:
  Property<std::string> ChangeBg;
  Property<bool> MarkVisible, HasNewPlane;

  GameMode BindGameMode() const;
  void SelectPlane();

 protected:
  void Bind(GameMode mode);
  /// Tells what is played, and how long.
  std::string Info() const;
  /// Creates a group for the player alone, and waits for others on the matching page. If he has no planes for the mode
  /// yet, he chooses them first.
  static void StartMatch(GameMode mode);

  GameMode mMode = GameMode::NULL_;
};

/// The frame around the list of modes.
class OnlineModesMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> TitleName;

  void BackClick();
};
/// The base of the pages where online modes are chosen.
class OnlineModesPage : public ModelPage<OnlineModesMode> {
 public:
  void OnBringIn() override;
  void OnFinishBringIn() override;
  /// Shows the title and the list.
  virtual void InitPage() = 0;
};

}  // namespace TarnGUI
