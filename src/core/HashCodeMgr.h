#pragma once
#include <string>
#include <unordered_map>

/// Gives each unit of a battle a number of its own, by which the players' messages name it.
class HashCodeMgr {
 public:
  /// The number of a player; always the same one until the next `Reset`, and never 0.
  static int GetHashCode(const std::string& userId);
  /// A new number, for a unit without a player.
  static int GetHashCode();
  static bool IsPlayer(int hashCode);
  /// The room has given a player this number.
  static void Update(int hashCode, const std::string& userId);
  /// Another player has logged in: begins anew.
  static void Reset();

  /// The number of the player at this device.
  static int PlayerHashCode;

 private:
  static std::unordered_map<std::string, int> _userIdHashCode;
  static std::unordered_map<int, std::string> _hashCodeUserId;
};
