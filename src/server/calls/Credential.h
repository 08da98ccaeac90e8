#pragma once
#include "engine/type/Value.h"

/// What lets somebody into an account or another service: a ticket, a code, the id that he logs in with. In replies it
/// stands among what features read. Scripts of servers see replies, but not what a credential holds.
class Credential {
 public:
  /// Puts each of them that a reply has into a closed entry.
  static Dictionary CloseAll(Dictionary reply);
  /// What a closed entry holds; none for any other entry.
  static Value Open(const Value& entry);

 private:
  Value _held;
};
