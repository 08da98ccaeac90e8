#pragma once
#include "engine/object/Promise.h"
#include "engine/ui/layout/Box.h"
#include "server/calls/JsonRPCResult.h"
#include "ui/binding/Collection.h"
#include "ui/pages/PageParam.h"

namespace TarnGUI {

class GameOver_Base;

/// Ways from one page to another, and what many pages do alike.
class PageHepler {
 public:
  // ---- ways
  /// Design data names pages by these numbers.
  enum PageId {
    Hangar = 1001,
    DailySign = 1002,
    RareChest = 1003,
    EpicChest = 1004,
    SingleModes = 1007,
    RankedModes = 1008,
    ActivityModes = 1009,
    TeamModes = 1010,
    Weapons = 1011,
    // The shop's tabs, in their order.
    ShopDiamonds = 1012,
    ShopPacks = 1013,
    ShopPlanes = 1014,
    ShopCoats = 1015,
    ShopProps = 1016,
    ShopVip = 1017,
    ShopExchange = 1018,
    ShopGifts = 1019,
    Repository = 1020,
    // The tabs for refits, in their order.
    RefitEquipment = 1022,
    RefitTechnology = 1023,
    RefitCoats = 1024,
    WorldChat = 1025,
    FriendsChat = 1026,
    TeamChat = 1027,
    DailyTasks = 1029,
    Friends = 1032,
    Airfield = 1034,
    FreeFlight = 1035,
  };
  /// Closes all pop-ups, and opens the page with this number, if there is one.
  static void RedircetToPage(int pageId);
  /// Whether the player may refit planes yet. If not, he reads from which level on.
  static bool MayRefit();
  /// The page is told where it was opened from, for `ReturnToPage`. Empty names are left out.
  static void RedircetToBasePage(const std::string& toBasePage, const std::string& fromBasePage,
                                 const std::string& toBaseTabPage = "", const std::string& fromBaseTabPage = "",
                                 const std::string& fromPopPage = "", Dictionary pageParam = {});
  static void ReturnToPage(const std::string& fromBasePage, const std::string& fromBaseTabPage = "",
                           const std::string& fromPopPage = "");
  static Ref<GameOver_Base> ShowGameOverPage(const std::string& pageName);
  /// Whether the hangar's main page is closed, or lies below another page. Covers and tabs don't count.
  static bool IsMainPageCovered();

  // ---- the network
  /// Keeps touches away from the hangar's pages while the player has to wait; in other scenes it does nothing. Each
  /// `false` needs a `true` later: several callers may do so at a time. If the player has something to look at
  /// meanwhile, no circle is needed: see TouchCover.
  static void SetInputEnabled(bool enabled, bool hasCircle = true);
  static void ShowDisconnectPage();
  static void ShowDisconnectPage(const Action<>& retry, const Action<>& giveUp);
  /// Offers to send the call again. If the player doesn't want to, the event "RequestGivenUp" names the call's method.
  static void ShowDisconnectPage(const JsonRPCParam& rpcParam, Action<JsonRPCParam, JsonRPCResult> callback);

  // ---- the camera behind some pages
  /// Switches the hall's camera on, or off a little later, so that the next page may keep it.
  static void ActiveCamera3D(bool active);
  /// Whether that camera is on. A page that lies below may have switched it off: see `AbstractPage::CoverHall`.
  static bool IsCamera3DActive();
  static void CancelActiveCamera3DDelay();
  static void DeactiveCamera3D();

  // ---- lists and places
  /// Removes all rows after the first `cnt`.
  static void RemoveMoreoutItem(int cnt, UIBinding::CollectionBase& collection);
  static bool ContainRectFully(const Ref<Box>& rect, const Ref<Box>& targetRect);
};

/// Keeps touches away from the hangar's pages until there is a result, whatever it is.
template <class T>
Future<T> BehindCover(const Future<T>& result) {
  PageHepler::SetInputEnabled(false);
  return result.Finally([](const Future<T>& arrived) {
    PageHepler::SetInputEnabled(true);
    return arrived.Result();
  });
}

/// Keeps touches away from the hangar's pages for as long as it lives, while something moves there.
struct TouchCover {
  TouchCover() { PageHepler::SetInputEnabled(false, false); }
  ~TouchCover() { PageHepler::SetInputEnabled(true, false); }
  TouchCover(const TouchCover&) = delete;
};

}  // namespace TarnGUI
