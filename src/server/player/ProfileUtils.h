#pragma once
#include <string>

enum class PlaneUnlockType;

enum class CurrencySymbol { CNY = 0, USD = 1 };

/// What several features do with the player's data.
class ProfileUtils {
 public:
  // Items that rename the player, and his team; and the rows of the shop that sell them.
  static constexpr const char* ResId_GMK_1 = "GMK_1";
  static constexpr const char* ResId_GMK_2 = "GMK_2";
  static constexpr int ResId_GMK_1_Id = 9, ResId_GMK_2_Id = 10;

  /// Whether the player has what it takes to unlock a plane.
  static bool CheckPlaneUnlocked(PlaneUnlockType unlockType, int unlockArg);
  /// Adds experience after battles without a server.
  static void LocalAddExp(int exp);

  // ---- exchanges, by their row in the tables; `chunk` times. The price has been taken.
  /// Where the player says how much he wants, `chunk` is that.
  static void RequestResExchange_Store(int cfgItemId, int chunk);
  static void RequestResExchange_LuckyCoin(int cfgItemId, int chunk);
  static void RequestPurchaseStoreProp(int cfgItemId, int chunk);

  // ---- other players
  static void GivePlaneToOther(int planeId, int playerId);
  static void GiveCoatToOther(int coatId, int playerId);
  static void ViewPlayerProfile(int playerId);
  static void ViewPlayerTeam(int teamId);
  static void ViewOtherPlayerAirportFleet(int playerId, const std::string& otherPlayerAlias);

  // ---- planes that belong to an event: not for sale as long as it lasts
  static bool IsSpecialPushPlane(int planeId);
  static bool IsSpecialPushPlaneBlocked(int planeId);
  /// Events for new players count from the midnight before they registered; in seconds.
  static double EndOfNewbieEvent(double registerTime, double duration);

  /// Everybody hears when the player has won one of the best planes.
  static void AnnouncePlane(int planeId, bool fromExchange);

  // ---- texts
  /// The currency in which the region's servers count what a player has paid, whatever the store's prices are in.
  static CurrencySymbol GetCurrencySymbol();
  /// See `LocalNumbers::Dates`; in seconds.
  static std::string MakeTimePeriod(double start, double duration);
  /// 5000000 for "5.0.0". Only versions of as many parts compare well.
  static int CalcVersionVal(const std::string& version);
  /// Negative when the first one is older.
  static int CompareVersion(const std::string& a, const std::string& b);
};
