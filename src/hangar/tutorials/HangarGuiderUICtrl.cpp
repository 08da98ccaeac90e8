#include "hangar/tutorials/HangarGuiderUICtrl.h"

#include "core/content/Loader.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/type/Error.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "hangar/tutorials/GuideMiscPage.h"
#include "hangar/tutorials/GuideTargets.h"
#include "text/LanguageManager.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"

using TarnGUI::GuideMiscPage;
using TarnGUI::HangarTutorialPage;

constexpr const char *kCover = "HangarTutorialPage", *kMessage = "GuideMiscPage", *kMainFinger = "FF001";

// ---------------------------------------------------------------- cover and dialog

Ref<HangarTutorialPage> HangarGuiderUICtrl::GuidePage() {
  if (!_guidePage || !_guidePage->Shown) _guidePage = PageMgr::ShowBlockPage(kCover).As<HangarTutorialPage>();
  return _guidePage.Get();
}

void HangarGuiderUICtrl::BlockFullScreen() {
  _pointsAt.reset();
  _outOfReach = _idle = 0;
  if (const auto cover = GuidePage()) cover->BlockFullScreen();
}
void HangarGuiderUICtrl::OpenFullScreen() {
  _pointsAt.reset();
  if (const auto cover = GuidePage()) cover->OpenFullScreen();
}
void HangarGuiderUICtrl::HideGuideMiscPage() {
  const auto dialog = PageMgr::GetPage(kMessage, nullptr, false);
  if (dialog) dialog->HideOnceOpen();
}
void HangarGuiderUICtrl::Clear() {
  _pointsAt.reset();
  Thaw();
  HideGuideMiscPage();
  PageMgr::Hide(kCover);
}

void HangarGuiderUICtrl::Show(const GuideStep& step) {
  if (step.Text) {
    Say(step.Text);
  } else {
    HideGuideMiscPage();
    step.Control || step.FindControl ? Point(step) : BlockFullScreen();
  }
}

void HangarGuiderUICtrl::Say(const char* text) {
  BlockFullScreen();
  const std::string message = *text ? LanguageManager::GetValue(text) : "";
  const auto dialog = PageMgr::GetPage(kMessage, nullptr, false).As<GuideMiscPage>();
  const bool isClosing = dialog && dialog->IsFinishedBringIn() && !dialog->IsOpen();
  if (dialog && dialog->Shown && !isClosing) {
    dialog->RefreshMsg(message);
  } else {
    PageMgr::ShowPopPage(kMessage, PageParam::Hash("message", message));
  }
}
void HangarGuiderUICtrl::Give(const char* text, const Dictionary& gifts) {
  BlockFullScreen();
  PageMgr::ShowPopPage(kMessage, PageParam::Hash("message", LanguageManager::GetValue(text)).MergeStringKeys(gifts));
}

// ---------------------------------------------------------------- the control of a step

void HangarGuiderUICtrl::Point(const GuideStep& step, glm::vec2 fingerOffset) {
  if (!step.Control && !step.FindControl) throw ArgumentError("This step of the guide has no control.");
  _pointsAt = step;
  _control = nullptr;
  _fingerOffset = fingerOffset;
  _tapped = false;
  _outOfReach = _idle = 0;
  FollowControl();
}

/// When the control is in a small pop-up, all of that is lit: its text tells of the control.
static Ref<Box> DialogOf(const Box& control) {
  constexpr float kSmall = 1200;
  const auto page = control.Owner().GetInParents<TarnGUI::AbstractPage>();
  const auto panel = page ? page->Owner().Find("Panel") : nullptr;
  const Ref<Box> box = panel ? Box::Of(*panel) : nullptr;
  return box && box->Size().x <= kSmall ? box : nullptr;
}

void HangarGuiderUICtrl::FollowControl() {
  const auto cover = GuidePage();
  const auto now = _control.Get();
  if (!cover || (now && now->Owner().Active())) return;
  auto found = _pointsAt->FindControl ? _pointsAt->FindControl() : GuideTargets::Find(_pointsAt->Control);
  if (found && !found->Owner().Active()) found = nullptr;
  _control = found;
  cover->UpdateClickableArea(found, true, _fingerOffset, found ? DialogOf(*found) : nullptr);
}

bool HangarGuiderUICtrl::WasTapped() const {
  if (!_control || !_guidePage) return false;
  const auto isFree = [this](glm::vec2 place) { return !_guidePage->mask->HitTest(place, PageMgr::UICam.Get().Get()); };
  return std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
    return touch.Phase == TouchPhase::Ended && !touch.OfWheel && isFree(touch.Start) && isFree(touch.Position);
  });
}

/// The outermost page that the object is part of.
static Ref<TarnGUI::AbstractPage> PageOf(Ref<SceneObject> object) {
  Ref<TarnGUI::AbstractPage> page;
  for (; object; object = object->Parent()) {
    if (const auto found = object->Get<TarnGUI::AbstractPage>()) page = found;
  }
  return page;
}
/// Whether a finger on its middle gets to its page, and not to one that lies above.
static bool IsInReach(const Ref<Box>& button) {
  if (!button || !button->Owner().Active()) return false;
  const glm::vec3 middle = button->Owner().PointToWorld({button->Area().Center(), 0});
  const auto hit = Canvas::FirstHitAt(Canvas::ToScreen(middle)).Graphic;
  return hit && PageOf(&hit->Owner()) == PageOf(&button->Owner());
}

void HangarGuiderUICtrl::DoUpdate() {
  for (const auto& [id, finger] : freeFingerDic) {
    if (finger) finger->DoUpdate();
  }
}
void HangarGuiderUICtrl::Watch() {
  if (PageMgr::IsPageActice("BlockPage")) return;             // the player has to wait, and is told so
  const float step = std::min(Clock::UnscaledFrame(), 0.1f);  // one slow frame doesn't count as a second
  const auto count = [&](bool canTap) { _outOfReach = canTap ? 0 : _outOfReach + step; };
  if (const auto dialog = FindOpenPage<GuideMiscPage>()) return count(IsInReach(dialog->btnRect));
  if (!_pointsAt) return void(_idle += step);
  FollowControl();
  const auto control = _control.Get();
  _tapped |= WasTapped();
  count(IsInReach(control));
  _idle = _tapped ? _idle + step : 0;
  // A tap has been heard: the hand only comes back when nothing comes of it.
  constexpr float kAgain = 2;
  if (control && _guidePage) _guidePage->FingerActive = !_tapped || _idle > kAgain;
}

bool HangarGuiderUICtrl::IsStuck() const {
  constexpr float kOutOfReach = 1, kIdle = 6;
  const bool isOpen = !_guidePage || !_guidePage->Shown || !_guidePage->mask->Enabled();
  return !isOpen && (_outOfReach > kOutOfReach || _idle > kIdle);
}

// ---------------------------------------------------------------- lists

void HangarGuiderUICtrl::Freeze(const Ref<ScrollView>& list) {
  if (!list) return;
  Thaw();
  _frozen = list;
  _scrolled[0] = std::exchange(list->Horizontal, false);
  _scrolled[1] = std::exchange(list->Vertical, false);
}
void HangarGuiderUICtrl::Thaw() {
  if (const auto list = _frozen.Get()) {
    list->Horizontal = _scrolled[0];
    list->Vertical = _scrolled[1];
  }
  _frozen = nullptr;
}

// ---------------------------------------------------------------- a hand that stays

void HangarGuiderUICtrl::FreeWarnTapFight() {
  const auto main = PageMgr::GetPage("MainPage", nullptr, false);
  const auto button = main ? main->Owner().Find("Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Btn_Fight") : nullptr;
  if (!button || !button->Active()) return;
  const auto object = Instantiate(Loader::UIPrefabLoader("GuideFinger"), button);
  Box::Need(*object).AnchoredPosition = {22, 0};
  object->SetParent(&main->Owner(), true);
  const auto finger = object->Get<HangarGuideFinger>();
  finger->BindParentTransform(button);
  freeFingerDic[kMainFinger] = finger;
}
bool HangarGuiderUICtrl::HasFreeFinger(const std::string& id) const {
  const auto found = freeFingerDic.find(id);
  return found != freeFingerDic.end() && found->second;
}
void HangarGuiderUICtrl::HideFreeFinger(const std::string& id) {
  const auto found = freeFingerDic.find(id);
  if (found == freeFingerDic.end()) return;
  if (const auto finger = found->second.Get()) Destroy(&finger->Owner());
  freeFingerDic.erase(found);
}
