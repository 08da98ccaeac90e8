#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"

enum class GameMode;

/// Where the controls are that the guide points at. All give none while the control is not there.
class GuideTargets {
 public:
  /// "MainPage.fightBtn" is a reference that the page's class declares, "MainPage/Canvas1/Top" a child.
  static Ref<Box> Find(std::string_view path);
  static Ref<ScrollView> FindList(std::string_view path);

  // ---- controls in lists, which are scrolled into sight
  static Ref<Box> MissilePrice();
  /// The first card of the planes to choose from; or the second or third one, as far as there are so many.
  static Ref<Box> FirstCard();
  static Ref<Box> SecondCard();
  static Ref<Box> ThirdCard();
  static Ref<Box> FirstEquipment();
  static Ref<Box> FlagBattle();
  static Ref<Box> BaseDefence();
  static Ref<Box> TeamContest();
  static Ref<Box> GiftTab();

 private:
  static Ref<Box> Card(int number);
  static Ref<Box> InfoButton(GameMode mode);
};
