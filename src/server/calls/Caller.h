#pragma once
#include <string>

/// The player who asks the server. The answer is for him alone, and not for whoever has logged in meanwhile, even if it
/// is he again.
class Caller {
 public:
  Caller();
  bool IsHere() const;

 private:
  std::string _userId;
  int _login;
};
