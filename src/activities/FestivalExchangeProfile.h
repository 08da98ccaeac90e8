#pragma once
#include <map>

#include "config/events/FestivalCfgData.h"

/// How often the player has used each voucher of the present festival.
class FestivalExchangeProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  int GetExchangeTimes(int voucherId);
  /// Whether the player already has something that the voucher gives, and that nobody can have twice.
  static bool IsOwned(const FestivalExchangeVoucher& voucher);
  /// Whether the player may use the voucher once more, and has all that it takes.
  bool CanExchange(const FestivalExchangeVoucher& voucher);
  void FestivalExchange(int voucherId);
  /// Counts only vouchers that he has used before.
  void AddExchangeTime(int voucherId);

 private:
  /// Begins anew when there is another festival.
  void Refresh();

  int _periodId = 0;
  std::map<int, int> _times;
};
