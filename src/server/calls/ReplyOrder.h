#pragma once
#include <string>
#include <unordered_map>

#include "server/calls/JsonRPCResult.h"

/// Calls travel side by side, so the reply that the server gave first may arrive last. By then it is old, and must not
/// undo what a newer one has told. No call has to wait for another because of that.
/// Which one is newer depends on how servers set their clocks, and when they look at them. So after each doubt the
/// server is asked once more, and has the last word.
class ReplyOrder {
 public:
  /// For a call that is sent now.
  ReplyOrder();
  /// Its reply, without what a newer one has told meanwhile.
  JsonRPCResult LeaveOutOld(JsonRPCResult reply) const;

 private:
  struct News {
    int Arrival;
    double ServerTime;
  };
  static std::unordered_map<std::string, News> _told;  // by the keys of replies
  static int _arrivals;

  int _arrivalsBefore;
};
