#pragma once
#include <optional>
#include <string>
#include <vector>

enum class PlaneCategory;

/// A line of the pages that show rewards.
struct ChestRewardResponseItem {
  std::string resId;
  int amount = 0;
  int extra = 0;         // 1: it became something else
  std::string extraMsg;  // what, and why

  std::string ToString() const;

  /// "gold:100,coinF:5", as tables write rewards.
  static std::vector<ChestRewardResponseItem> Parse(const std::string& reward);
  /// Which plane "FJ_101" is; none for other rewards.
  static std::optional<int> PlaneOf(const std::string& resId);
  /// Which coat "TZ_1011" is.
  static std::optional<int> CoatOf(const std::string& resId);
  /// Which frame of portraits "XK_4001" is.
  static std::optional<int> FrameOf(const std::string& resId);
  /// Lucky coins that a player gets in place of a plane, a coat or a frame that he has already; 0 for all else.
  static int CoinsInPlaceOf(const std::string& resId);
  static int CoinsInPlaceOf(PlaneCategory plane);
};
