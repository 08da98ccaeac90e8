#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "core/Singleton.h"
#include "engine/type/Value.h"

/// The account of the player who is logged in, as the game server's replies tell it. Fields bear the names that replies
/// use. Those with a `Set` of their own are changed by that only, since more follows from them.
class UserProfile : public Singleton<UserProfile> {
 public:
  // ---- who it is
  int id = 0;
  std::string UserAlias;
  std::string UserAvatar() const;  // 4 characters for the frame, 4 for the picture
  /// The id as other players see it.
  std::string PlayerTag();
  int TeamId = 0;
  bool InTeam() const;
  int Linked = 0;                 // 1: another device plays with this account, too
  int BuyIAP = 0;                 // 1: has paid real money
  int64_t ForbiddenChatTime = 0;  // until then, in seconds
  std::string CreateAt;           // in UTC+8
  double CreateAtTimestamp = 0;
  double Zone = 0;  // seconds that the player's device is ahead of universal time, as the server has heard it
  std::string GameCenterId, GooglePlayId, AmazonId;
  /// The id of the account with the store that this build is for.
  std::string SocialUserId() const;

  // ---- how far he has come
  int Level = -1;  // -1: nobody has told yet
  int Exp = 0;
  float ExpProgress = 0;  // within the level, 0 to 1
  int VSPoint = 0;

  // ---- what he can spend
  int Gold = 0;
  int Diamond() const;
  void SetDiamond(int total);
  int TotalDiamond = 0, CreditDiamond = 0;  // the credit can't be spent
  int CoinF = 0, CoinL = 0, KeyC = 0;
  int PowerFragment = 0, PowerShard = 0, PowerCrystal = 0, DarkCrystal = 0;
  struct BalanceOf {
    std::string_view Key;   // in replies
    int* Amount = nullptr;  // none when there is no such money
  };
  BalanceOf Balance(std::string_view costType);

  void SetZone(double zone);
  void SetCreateAt(const std::string& createAt);
  void SetLevel(int level);
  void SetExp(int exp);
  void SetVSPoint(int point);
  void SetRepositoryTip(const std::string& tip);
  void SetLuaDebug(const std::string& script);

  // What other profiles keep. A record may come as text.
  void SetUserAvatar(const std::string& avatar);
  void SetSeasonVSPoint(int point);
  void SetSeasonReward(int diamonds);
  void SetTeamSeasonReward(int diamonds);
  void SetVip(double expires);
  void SetTaskBoss(const Value& record);
  void SetTaskCannonOnly(const Value& record);
  void SetTaskDuel(const Value& record);
  void SetTaskScuffle(const Value& record);
  void SetTutorialStage(const Value& record);

  /// Notes which boosts count for the battle that begins.
  void TakeSnapshot();
  /// Another player logs in.
  void Reset();

  struct Property {
    std::string Key;
    const std::type_info* Type;
    std::function<void(UserProfile& profile, const Value& value)> Import;
  };
  /// All that replies may say of the player, in the order in which it has to be imported: first the account, then what
  /// profiles read.
  static const std::vector<Property>& Properties();
};
