#pragma once
#include <string>
#include <vector>

#include "engine/text/DateTime.h"
#include "server/player/JsonProfile.h"

/// Some items of one kind, with what the table says of them.
struct RepositoryRes {
  std::string id;
  int amount = 0;
  int order = 0;
  int usage = 0;  // 0: can't be sold, 1: is used one at a time
  int sellPrice = 0;
  int effectId = 0;
  float effectValue = 0;
  int effectDuration = 0;  // in seconds, for each one
  DateTime expiryDate;
  bool hasExpiry = false;
};

/// All that the player owns besides money, planes and weapons.
class RepositoryProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Repo";

  int GetAmount(const std::string& resId) const;
  bool IsEnough(const std::string& resId, int amount) const { return GetAmount(resId) >= amount; }
  /// In the order of pages. What was used up stays until the server's next text.
  const std::vector<RepositoryRes>& GetAllRes() const { return _allRes; }
  bool IsRepositoryEmpty() const { return _allRes.empty(); }

  // ---- changes that the server has yet to confirm
  void AddAmount(const std::string& resId, int amount);
  void SubAmount(const std::string& resId, int amount) { AddAmount(resId, -amount); }

  // ---- calls: what they change comes back with the reply
  void UseRepositoryRes(const std::string& resId, int amount);
  void SellRepositoryRes(const std::string& resId, int amount);
  /// Sells the vouchers that have been out of date for a month.
  void TryAutoSellOutdateExpiredDB();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  void Sort();

  std::vector<RepositoryRes> _allRes;
};
