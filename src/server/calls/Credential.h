#pragma once
#include "engine/type/Value.h"

/// What lets somebody into an account or another service: a ticket, a code, the id that he logs in with. In replies it
/// stands among what features read. Scripts of servers see those, but not what this holds.
class Credential {
 public:
  /// Closes all of them in a reply.
  static Dictionary CloseAll(Dictionary reply);
  /// What a closed entry holds; none when it isn't one.
  static Value Open(const Value& entry);

 private:
  Value _held;
};
