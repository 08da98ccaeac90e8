#pragma once
#include <string>

/// The player who asks the server. The answer is for him alone, and not for whoever has logged in meanwhile, not even
/// for himself.
class Caller {
 public:
  Caller();
  bool IsHere() const;

 private:
  std::string _userId;
  int _login;
};
