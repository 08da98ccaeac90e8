#pragma once
#include <string>

/// Who asks the server. The answer is for him alone, and not for whoever has logged in meanwhile, be it himself.
class Caller {
 public:
  Caller();
  bool IsHere() const;

 private:
  std::string _userId;
  int _login;
};
