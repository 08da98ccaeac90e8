#pragma once
#include <string>
#include <vector>

#include "core/MonoSingleton.h"
#include "engine/type/Func.h"

/// The player's account with the store that sold him the game.
class SocialManager {
 public:
  /// From now on the store's answers are heard.
  static void InitSocial();

  /// The callback gets the account's id, or what went wrong. A later login takes the place of one that still waits.
  static void Authenticate(const Action<bool, std::string>& callback);
  static bool Authed();
  /// Nobody can tell the store's own id from it. Empty while the player is not logged in.
  static std::string GetUserId();

  // What no store of this game has: these do nothing.
  static void Logout();
  static void LoadFriends(const Action<bool, std::vector<std::string>>& callback);
  static void ShowAchievement();
  static void ReportAchievement(const std::string& achievementId, float percent);
  static void ShowLeaderboards();
  static void ReportLeaderboard(const std::string& leaderboardId, int score);
};

/// Talks to the store's own service, and hears what it says.
class ChannelSdkSocialManager : public MonoSingletonAC<ChannelSdkSocialManager> {
 public:
  void Authenticate(Action<bool, std::string> callback);

  void InitExternalCall(std::string msg);
  void UserExternalCall(std::string msg);
  void ShareExternalCall(std::string msg);

 protected:
  void Construct() override;
  void Release() override;

 private:
  Routine Login();
  void Answer(bool success, const std::string& text);
  void onInitFailed();
  void onUserLoginSuccessEvent(const std::string& msg);

  Action<bool, std::string> signCallback;
};
