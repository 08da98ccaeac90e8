#pragma once
#include <map>

#include "server/player/JsonProfile.h"

/// The packs that the player has bought in the sale of the present festival.
class IAPFestivalGiftProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "IAPFestivalGift";

  /// Each pack is sold once a festival.
  bool CanBuy(int id, const std::string& index) const;

 protected:
  /// Adds to what is known of this festival: the server may tell only what is new.
  void Load(const std::string& jsonContent) override;

 private:
  int _festivalId = -1;
  std::map<std::string, int> _bought;
};
