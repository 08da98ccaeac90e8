#pragma once
#include "engine/object/Component.h"

namespace Tarn {

/// Greets the player on the main page: some pages open there by themselves, one after the other, each once a day. New
/// players are led to their first battle before that.
class AutoPopPageManager : public Component {
 public:
  /// 1 leaves a page out, 0 doesn't. The first visit of a day decides that, unless it is forced.
  void PopPageVisMgr(const std::string& pageName, int value, bool force);
  /// The main page has opened. A tutorial that is on has precedence.
  void AutoPop();

  // ---- its steps, of which scripts take or replace single ones; none is static, so all of these get the object
  /// Once a day the pages are due again.
  void Init();
  void ResetState();
  bool IsNewerDay();
  std::string LastShowTime();
  /// By its stored name; 0 is due.
  void SetFlag(const std::string& key, int value);
  bool InActiveGoldenHelmetSeason();
  /// Once a season.
  bool NeedShowHelmetOpen();
  void SetHelmetOpenShown();
  bool CanShowNext();
  bool AnyPopPageOn();
  void ShowPage(const std::string& pageName);
  Routine Show();
  Routine CheckUnlockWorldChat();
  void GuideTapFightButtonIfNeed();
  /// Nothing greets him any more.
  void OnComplete();

 private:
  bool IsDue(const std::string& pageName);
  /// What the player has opened by himself doesn't come again.
  void SkipOpened();
  /// Until nothing else wants the player's attention.
  Routine Rest();

  int curShowPageIndex = -1;  // of the page that was last offered
};

}  // namespace Tarn
