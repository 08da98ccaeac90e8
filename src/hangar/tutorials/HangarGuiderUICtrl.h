#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/ui/controls/ScrollView.h"
#include "hangar/tutorials/GuideStep.h"
#include "hangar/tutorials/HangarGuideFinger.h"
#include "hangar/tutorials/HangarTutorialPage.h"

/// What the hangar's guide shows: his words, the hand at the next control, and the cover over all others.
class HangarGuiderUICtrl : public Object {
 public:
  void Show(const GuideStep& step);
  void Say(const char* text);
  /// Gifts are named as `GuideMiscPage` wants them.
  void Give(const char* text, const Dictionary& gifts);
  /// Lets the finger point to the control of a step, or beside it.
  void Point(const GuideStep& step, glm::vec2 fingerOffset = glm::vec2(0));

  void BlockFullScreen();
  void OpenFullScreen();
  void HideGuideMiscPage();
  void Clear();
  /// Keeps a list from moving under the finger, until the next step begins.
  void Freeze(const Ref<ScrollView>& list);
  void Thaw();

  // ---- a hand that stays while everything can be touched
  void FreeWarnTapFight();
  bool HasFreeFinger(const std::string& id) const;
  void HideFreeFinger(const std::string& id);

  /// The free hands hide and come back with their buttons.
  void DoUpdate();
  /// While a lesson runs: follows the control, and notices when the player gets nowhere.
  void Watch();
  /// Whether the player can't go on: no finger gets to the control, or taps on it do nothing.
  bool IsStuck() const;

 private:
  Ref<TarnGUI::HangarTutorialPage> GuidePage();
  void FollowControl();
  bool WasTapped() const;

  Weak<TarnGUI::HangarTutorialPage> _guidePage;
  std::map<std::string, Weak<HangarGuideFinger>> freeFingerDic;

  std::optional<GuideStep> _pointsAt;
  Weak<Box> _control;
  glm::vec2 _fingerOffset{0};
  bool _tapped = false;
  float _outOfReach = 0, _idle = 0;  // seconds without a way to the button, and without anything to do

  Weak<ScrollView> _frozen;
  bool _scrolled[2] = {};  // whether the list scrolled to the sides, and up and down
};
