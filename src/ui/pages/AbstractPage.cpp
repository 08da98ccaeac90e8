#include "ui/pages/AbstractPage.h"

#include "core/events/Messenger.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageTweener.h"

namespace TarnGUI {

void AbstractPage::OnCreate() {}
void AbstractPage::OnRefresh() {}
void AbstractPage::OnBringIn() {}
void AbstractPage::OnFinishBringIn() {}
void AbstractPage::OnDismiss() {}
void AbstractPage::OnFinishDismiss() {}
void AbstractPage::OnNewPeriod() {}
void AbstractPage::OnTapClose() { Hide(); }
bool AbstractPage::TakesTurns() const { return false; }
bool NewsPage::TakesTurns() const { return true; }
bool AbstractPage::HasToBeSeen(const PageParam&) const { return TakesTurns(); }
bool AbstractPage::IsFinishedBringIn() const { return _finishedBringIn; }
bool AbstractPage::IsOpen() const { return Shown && !_bringIn && !_dismiss; }

void AbstractPage::Tell(void (AbstractPage::*hook)(), const char* name) {
  try {
    (this->*hook)();
  } catch (...) {
    // A page that stopped here would cover the screen and could not be closed any more.
    Log::CurrentException(PageName + "." + name);
  }
}

// ---------------------------------------------------------------- opening

void AbstractPage::Show(const std::string& pageName, ::PageType pageType, const Dictionary& param) {
  if (Shown && TakesTurns()) return Wait(param);
  if (_bringIn && !_hideNext) return;
  _hideNext = false;
  PageName = pageName;
  PageType = pageType;
  if (_dismiss) return Wait(param);

  Param.MergeStringKeys(param).StripKeysWithNullValues();
  if (Shown) return Tell(&AbstractPage::OnRefresh, "OnRefresh");
  // First of all, since tweeners of inactive objects don't count.
  Owner().SetActive(true);
  Init();
  Shown = true;
  BringIn();
}

void AbstractPage::Init() {
  if (_inited) return;
  _inited = true;
  for (const auto& tweener : Owner().GetAllInChildren<PageTweener>()) {
    tweener->OnFinish += {this, &AbstractPage::FinishTween};
    _tweens.emplace_back(tweener);
  }
  Tell(&AbstractPage::OnCreate, "OnCreate");
  Messenger::AddListener("NewPeriod", this, &AbstractPage::HearOfNewPeriod);
}
void AbstractPage::HearOfNewPeriod() {
  if (Shown) Tell(&AbstractPage::OnNewPeriod, "OnNewPeriod");
}

/// A page that takes no taps still catches the fingers, so that nothing behind it gets the tap.
static void TakeTaps(const AbstractPage& page, bool takes) {
  if (const auto group = page.Get<CanvasGroup>()) group->Interactable = takes;
}

void AbstractPage::BringIn() {
  _bringIn = true;
  Pointers::TellOfChange(Owner());
  // A pop-up that is still opening can't be closed, so a button tapped now would act, but leave the pop-up open.
  TakeTaps(*this, PageType != ::PageType::PopPage);
  _finishedBringIn = false;
  Tell(&AbstractPage::OnRefresh, "OnRefresh");
  Tell(&AbstractPage::OnBringIn, "OnBringIn");
  BringInEvent(this);
  if (!AllowTweenOnBring || !Play(&PageTweener::PlayForward)) FinishBringIn();
}

void AbstractPage::FinishBringIn() {
  if (!_bringIn) return;
  _bringIn = false;
  _finishedBringIn = true;
  TakeTaps(*this, true);
  Tell(&AbstractPage::OnFinishBringIn, "OnFinishBringIn");
  FinisBringInEvent(this);
  if (std::exchange(_hideNext, false)) Hide();
}

// ---------------------------------------------------------------- waiting for its next turn

void AbstractPage::Wait(const Dictionary& param) {
  if (!TakesTurns() && !_waiting.empty()) return void(_waiting.back().MergeStringKeys(param));
  // The same message isn't shown twice in a row, as when several calls fail at once. One that is closing has been read.
  const PageParam* const last = !_waiting.empty() ? &_waiting.back() : _dismiss ? nullptr : &Param;
  const auto isSame = [&](const Dictionary::Entry& entry) { return (*last)[entry.Key] == entry.Value; };
  if (last && std::ranges::all_of(param, isSame)) return;
  _waiting.emplace_back().MergeStringKeys(param);
}

void AbstractPage::ShowNext() {
  if (_waiting.empty() || (Shown && TakesTurns())) return;  // whatever the last message led to goes first
  const PageParam param = std::move(_waiting.front());
  _waiting.pop_front();
  Show(PageName, PageType, param);
  if (TakesTurns()) Owner().SetSiblingIndex(INT_MAX);  // others may have opened above it meanwhile
}

// ---------------------------------------------------------------- closing

void AbstractPage::Hide() {
  if (_bringIn) _hideNext |= PageType == ::PageType::BasePage || PageType == ::PageType::BlockPage;
  if (!Shown || _bringIn) return;
  if (!TakesTurns()) _waiting.clear();
  if (const auto tab = CurrentShownTabPage.Get()) tab->HideOnceOpen();
  if (!_dismiss) Dismiss();
}

void AbstractPage::HideOnceOpen() {
  if (_bringIn) {
    _hideNext = true;
  } else {
    Hide();
  }
}

void AbstractPage::Withdraw(const Func<bool(const PageParam&)>& isOver) {
  std::erase_if(_waiting, isOver);
  if (Shown && isOver(Param)) HideOnceOpen();
}

void AbstractPage::Dismiss() {
  _dismiss = true;
  Pointers::TellOfChange(Owner());
  TakeTaps(*this, false);  // a second tap would buy the same thing twice
  _openTime.End();
  for (const OwnMethod& method : std::exchange(_calls, {})) CancelCalls(method);
  if (std::exchange(_coversHall, false)) PageHepler::ActiveCamera3D(true);
  BubbleManager::HideWith(Owner());
  Tell(&AbstractPage::OnDismiss, "OnDismiss");
  DissmissEvent(this);
  if (!AllowTweenOnDismiss || !Play(&PageTweener::PlayReverse)) FinishDismiss();
}

void AbstractPage::FinishDismiss() {
  if (!_dismiss) return;
  _dismiss = false;
  Owner().SetActive(false);
  Shown = false;
  Tell(&AbstractPage::OnFinishDismiss, "OnFinishDismiss");
  FinishDissmissEvent(this);
  ShowNext();
}

/// The hooks for closing still run, but no tweens, since nobody would see them.
void AbstractPage::OnDestroy() {
  if (!Shown) return;
  Shown = _bringIn = false;
  if (!std::exchange(_dismiss, false)) {
    Tell(&AbstractPage::OnDismiss, "OnDismiss");
    DissmissEvent(this);
  }
  Tell(&AbstractPage::OnFinishDismiss, "OnFinishDismiss");
  FinishDissmissEvent(this);
}

void AbstractPage::CoverHall() {
  _coversHall |= PageHepler::IsCamera3DActive();
  PageHepler::ActiveCamera3D(false);
}

// ---------------------------------------------------------------- tweeners

static bool IsUsable(const Weak<PageTweener>& tweener) { return tweener && tweener->ActiveAndEnabled(); }
bool AbstractPage::HasTweens() const { return std::any_of(_tweens.begin(), _tweens.end(), IsUsable); }

bool AbstractPage::Play(void (PageTweener::*run)()) {
  if (!HasTweens()) return false;
  _startsTweens = true;
  for (const auto& tweener : _tweens) {
    if (IsUsable(tweener)) (tweener.Get().Get()->*run)();
  }
  _startsTweens = false;
  Run(WatchTweens());
  return true;
}

/// Tweeners that are removed or switched off while they run never tell their end.
Routine AbstractPage::WatchTweens() {
  co_await Until([this] { return !(_bringIn || _dismiss) || !HasTweens(); });
  FinishTween();
}

void AbstractPage::FinishTween() {
  if (_startsTweens) return;
  _bringIn ? FinishBringIn() : FinishDismiss();
}

// ---------------------------------------------------------------- parts

Ref<AbstractPage> AbstractPage::ShowTabPage(const std::string& pageName, const Dictionary& param) {
  if (_dismiss && _waiting.empty()) return nullptr;  // nobody would close the tab any more
  if (const auto last = CurrentShownTabPage.Get(); last && last->PageName != pageName) {
    last->HideOnceOpen();
    CurrentShownTabPage = nullptr;
  }
  const auto page = PageMgr::GetPage(pageName, ChildrenPageParent);
  if (!page) return nullptr;
  page->ParentPage = this;
  CurrentShownTabPage = page;
  page->Show(pageName, ::PageType::TabPage, param);
  return page;
}

Ref<RootModelView> AbstractPage::View() {
  if (!_view) _view = Get<RootModelView>();
  if (!_view) Log::Error("RootModelView not exit");
  return _view;
}

void AbstractPage::Awake() {
  if (const auto view = View()) view->SetContext(this);
}

AbstractMode::AbstractMode(const Ref<AbstractPage>& page) : Page(page) {}
void AbstractMode::OnTapClose() {
  if (const auto page = Page.Get()) page->Hide();
}

}  // namespace TarnGUI
