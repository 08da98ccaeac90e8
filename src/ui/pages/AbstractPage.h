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

using namespace UIBinding;  // every page is made of it

class AbstractPage;
using PageEvent = Event<Ref<AbstractPage>>;

/// The base of all pages. It is opened by its name through `PageMgr`, and is its own view model; see ModelPage for
/// pages that have a separate one.
class AbstractPage : public ComponentContext {
 public:
  // ---- what a page does, in this order. An error in one of them is logged, and the page goes on.
  /// Once, when it is first shown.
  virtual void OnCreate();
  /// Each time that it is asked for, also while it is open.
  virtual void OnRefresh();
  /// Each time that it opens.
  virtual void OnBringIn();
  virtual void OnFinishBringIn();
  virtual void OnDismiss();
  /// It is gone from the screen: the place for whatever follows it.
  virtual void OnFinishDismiss();
  /// While it is open, a day, a week or a season has begun, and the player's record is that of the new one. What is
  /// shown after each "UserProfileUpdated" is right already.
  virtual void OnNewPeriod();
  /// What close buttons are bound to.
  virtual void OnTapClose();

  /// Whether each show tells or asks something of its own: what comes while it is open waits until it has closed.
  virtual bool TakesTurns() const;
  /// Whether what it is shown with stays until the player closes it, also when the pages around it go.
  virtual bool HasToBeSeen(const PageParam& param) const;

  /// Listens until the page begins to close: Messenger::AddListener("MoneyUpdate", WhileOpen(&ShopPage::Refresh));
  template <class Page, class... A>
  auto WhileOpen(void (Page::*method)(A...)) {
    return _openTime.Listen(static_cast<Page*>(this), method);
  }

  /// Entries add up over the shows. What is asked of a page while it closes happens once it has closed.
  void Show(const std::string& pageName, ::PageType pageType, const Dictionary& param);
  /// A page that still opens ignores it, so that a tap meant for the page below does no harm. Base pages and covers
  /// close when they are open.
  void Hide();
  /// A page that still opens closes when it is open, whatever it is: its place is taken.
  void HideOnceOpen();
  /// Closes it when what it shows is over, and forgets what is over of all that waits.
  void Withdraw(const Func<bool(const PageParam&)>& isOver);
  /// Puts another page into this one, in place of the present one. None when there is no such page.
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
  /// Neither on its way in nor out.
  bool IsOpen() const;
  /// Where the template has its tab pages.
  Ref<SceneObject> ChildrenPageParent;
  /// Of a tab page.
  Weak<AbstractPage> ParentPage;
  Weak<AbstractPage> CurrentShownTabPage;
  bool AllowTweenOnBring = true;
  bool AllowTweenOnDismiss = true;
  PageEvent BringInEvent, FinisBringInEvent, DissmissEvent, FinishDissmissEvent;

  /// The model view on the page's own object; none is logged.
  Ref<RootModelView> View();
  void Awake() override;
  void OnDestroy() override;

 protected:
  /// Calls a method until the page begins to close: CallWhileOpen(&ShopPage::Refresh, 1, 1). Without a period it does
  /// so once. What is called already begins anew. A page that has closed, before a server's answer came, calls nothing.
  template <class Page>
  void CallWhileOpen(void (Page::*method)(), float first, float period = 0) {
    CancelCalls(method);
    if (!Shown || _dismiss) return;
    CallEvery(method, first, period);
    _calls.emplace_back(method);
  }
  /// Leaves the hangar's hall undrawn until the page begins to close: nobody sees it behind this one.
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
  std::vector<OwnMethod> _calls;  // that end with it
  bool _coversHall = false;       // which was shown before
  Ref<RootModelView> _view;
  std::vector<Weak<PageTweener>> _tweens;
  bool _inited = false;
  bool _bringIn = false;
  bool _finishedBringIn = false;
  bool _dismiss = false;
  bool _startsTweens = false;      // those that play the other way end now, which means nothing
  bool _hideNext = false;          // asked for while it opened
  std::deque<PageParam> _waiting;  // asked for while it closed; with turns, also while it was open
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
