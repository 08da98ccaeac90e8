#pragma once
#include <deque>

#include "ui/binding/Collection.h"
#include "ui/binding/ModelView.h"
#include "ui/binding/Property.h"
#include "ui/pages/PageParam.h"

class PageTweener;

/// A full screen, of which there is one at a time; a pop-up above it; a part of another page; or a cover that keeps all
/// touches away.
enum class PageType { BasePage = 0, PopPage = 1, TabPage = 2, BlockPage = 3 };

namespace TarnGUI {

using namespace UIBinding;  // every page uses properties and lists

class AbstractPage;
using PageEvent = Event<Ref<AbstractPage>>;

/// The base of all pages. It is opened by its name through `PageMgr`, and is its own view model; see ModelPage for
/// pages that have a separate one.
class AbstractPage : public ComponentContext {
 public:
  // ---- what a page does, in this order. An error in one of them is logged, and the page goes on.
  /// Once, when it is first shown.
  virtual void OnCreate();
  /// Each time that the page is asked for, also while it is open.
  virtual void OnRefresh();
  /// Each time that it opens.
  virtual void OnBringIn();
  virtual void OnFinishBringIn();
  virtual void OnDismiss();
  /// The page has left the screen. What follows it, like the next dialog, opens here.
  virtual void OnFinishDismiss();
  /// A day, a week or a season has begun while the page is open, and the player's record is up to date. Values that the
  /// page sets at each "UserProfileUpdated" need nothing here.
  virtual void OnNewPeriod();
  /// What close buttons are bound to.
  virtual void OnTapClose();

  /// Whether each show is a message or question of its own, and waits while the page is open with another one.
  virtual bool TakesTurns() const;
  /// Whether the page stays open until the player closes it, also when the pages around it close.
  virtual bool HasToBeSeen(const PageParam& param) const;

  /// Listens until the page begins to close: Messenger::AddListener("MoneyUpdate", WhileOpen(&ShopPage::Refresh));
  template <class Page, class... A>
  auto WhileOpen(void (Page::*method)(A...)) {
    return _openTime.Listen(static_cast<Page*>(this), method);
  }

  /// Opens the page; if it is closing, afterwards. Earlier parameters stay, unless `param` replaces them.
  void Show(const std::string& pageName, ::PageType pageType, const Dictionary& param);
  /// Closes the page. One that is still opening ignores this, so that a tap meant for the page below does no harm; but
  /// base pages and covers then close as soon as they are open.
  void Hide();
  /// Closes the page because another one takes its place. One that is still opening closes as soon as it is open.
  void HideOnceOpen();
  /// Closes the page if `isOver` is true for what it shows, and drops the waiting shows for which it is true.
  void Withdraw(const Func<bool(const PageParam&)>& isOver);
  /// Shows a tab page inside this page, in place of the present one. Gives none when there is no such page.
  virtual Ref<AbstractPage> ShowTabPage(const std::string& pageName, const Dictionary& param = {});

  /// The name that it was last shown by.
  std::string PageName;
  ::PageType PageType = ::PageType::BasePage;
  /// What the page was shown with.
  PageParam Param;
  /// From the beginning of its opening until it has closed.
  bool Shown = false;
  /// Stays true until the next opening begins.
  bool IsFinishedBringIn() const;
  /// The page is shown, and neither opening nor closing.
  bool IsOpen() const;
  /// Where the template has its tab pages.
  Ref<SceneObject> ChildrenPageParent;
  /// The page that a tab page belongs to.
  Weak<AbstractPage> ParentPage;
  Weak<AbstractPage> CurrentShownTabPage;
  bool AllowTweenOnBring = true;
  bool AllowTweenOnDismiss = true;
  PageEvent BringInEvent, FinisBringInEvent, DissmissEvent, FinishDissmissEvent;

  /// The model view on the page's own object. An error is logged if there is none.
  Ref<RootModelView> View();
  void Awake() override;
  void OnDestroy() override;

 protected:
  /// Calls a method until the page begins to close: CallWhileOpen(&ShopPage::Refresh, 1, 1). Without `period` only
  /// once. Asking again starts over. On a page that has closed before a server's answer came, nothing is called.
  template <class Page>
  void CallWhileOpen(void (Page::*method)(), float first, float period = 0) {
    CancelCalls(method);
    if (!Shown || _dismiss) return;
    CallEvery(method, first, period);
    _calls.emplace_back(method);
  }
  /// Stops drawing the hangar's hall until the page begins to close, since the page hides it.
  void CoverHall();

 private:
  void Init();
  void HearOfNewPeriod();
  void BringIn();
  void FinishBringIn();
  void Dismiss();
  void FinishDismiss();
  /// Puts a show off until the page has closed.
  void Wait(const Dictionary& param);
  void ShowNext();
  /// Gives false when there is nothing to wait for.
  bool Play(void (PageTweener::*run)());
  bool HasTweens() const;
  Routine WatchTweens();
  void FinishTween();
  void Tell(void (AbstractPage::*hook)(), const char* name);

  Period _openTime;
  std::vector<OwnMethod> _calls;  // methods that `CallWhileOpen` repeats
  bool _coversHall = false;       // this page has hidden the hall
  Ref<RootModelView> _view;
  std::vector<Weak<PageTweener>> _tweens;
  bool _inited = false;
  bool _bringIn = false;
  bool _finishedBringIn = false;
  bool _dismiss = false;
  bool _startsTweens = false;      // tweeners that ran the other way end now; ignore it
  bool _hideNext = false;          // `Hide` was called while it opened
  std::deque<PageParam> _waiting;  // shows that came while it closed; with turns, also while it was open
};

/// A notice or question. All that come at the same time are seen, one after the other.
class NewsPage : public AbstractPage {
 public:
  bool TakesTurns() const override;
};

/// The base of page models.
class AbstractMode : public Context {
 public:
  explicit AbstractMode(const Ref<AbstractPage>& page);

  Weak<AbstractPage> Page;

  /// What close buttons are bound to.
  virtual void OnTapClose();
};

/// A page whose view model is an object of its own, which keeps what the page shows apart from what it does.
template <class Model>
class ModelPage : public AbstractPage {
 public:
  Ref<Model> StandardModel;

  void Awake() override {
    const auto view = View();
    if (!view) return;
    if (!StandardModel) StandardModel = New<Model>(Ref<AbstractPage>(this));
    view->SetContext(StandardModel);
  }
};

}  // namespace TarnGUI
