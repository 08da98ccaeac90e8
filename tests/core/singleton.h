#pragma once
#include "core/MonoSingleton.h"
#include "core/Singleton.h"

namespace Tarn {

/// Notes its set-ups and tear-downs, with the name of its object.
class TestManager : public MonoSingleton<TestManager> {
 public:
  static std::vector<std::string> Notes;

 protected:
  void Construct() override;
  void Release() override;
};

class TestMadeManager : public MonoSingletonAC<TestMadeManager> {
 public:
  int Constructed = 0;

 protected:
  void Construct() override;
};

class TestShop : public Singleton<TestShop> {
 public:
  int Sold = 0;
};

}  // namespace Tarn
