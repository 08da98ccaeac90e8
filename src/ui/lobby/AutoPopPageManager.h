#pragma once
#include "engine/object/Component.h"

namespace Tarn {

/// Greets the player on the main page: some pages open there by themselves, one after the other, each once a day. New
/// players are led to their first battle before that.
class AutoPopPageManager : public Component {
 public:
  /// Leaves a page out (`value` 1), or doesn't (0). Without `force` this only counts at the first visit of a day.
  void PopPageVisMgr(const std::string& pageName, int value, bool force);
  /// Called when the main page has opened. Does nothing during a tutorial.
  void AutoPop();

  // ---- its steps. Scripts call or replace single ones; none is static, so that all of these get the object
  /// Makes the pages due again, once a day.
  void Init();
  void ResetState();
  bool IsNewerDay();
  std::string LastShowTime();
  /// `key` is the stored name of a page's flag; 0 means that the page is due.
  void SetFlag(const std::string& key, int value);
  bool InActiveGoldenHelmetSeason();
  /// Whether the page of a new season is still to be shown: once a season.
  bool NeedShowHelmetOpen();
  void SetHelmetOpenShown();
  bool CanShowNext();
  bool AnyPopPageOn();
  void ShowPage(const std::string& pageName);
  Routine Show();
  Routine CheckUnlockWorldChat();
  void GuideTapFightButtonIfNeed();
  /// Called when all pages have had their turn.
  void OnComplete();

 private:
  bool IsDue(const std::string& pageName);
  /// Pages that the player has opened himself don't open again.
  void SkipOpened();
  /// Waits until nothing else needs the player's attention.
  Routine Rest();

  int curShowPageIndex = -1;  // of the page that was last offered
};

}  // namespace Tarn
