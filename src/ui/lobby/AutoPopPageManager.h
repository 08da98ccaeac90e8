#pragma once
#include "engine/object/Component.h"

namespace Tarn {

/// Greets the player on the main page: some pages open there by themselves, one after the other, each once a day. New
/// players are led to their first battle before that.
class AutoPopPageManager : public Component {
 public:
  /// Whether a page is left out. The first visit of a day decides that, unless it is forced.
  void PopPageVisMgr(const std::string& pageName, bool leftOut, bool force);
  /// The main page has opened. A tutorial that is on has precedence.
  void AutoPop();

 private:
  static bool IsNewerDay();
  static void ResetState();
  static void SetFlag(const std::string& pageName, bool seen);
  static bool IsDue(const std::string& pageName);
  /// What the player has opened by himself doesn't come again.
  static void SkipOpened();
  void ShowPage(const std::string& pageName);
  static bool NeedShowHelmetOpen();
  bool CanShowNext();
  /// Until nothing else wants the player's attention.
  Routine Rest();
  static void GuideTapFightButtonIfNeed();
  Routine Show();
  Routine CheckUnlockWorldChat();

  int curShowPageIndex = -1;  // of the page that was last offered
};

}  // namespace Tarn
