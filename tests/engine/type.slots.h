#pragma once
#include "engine/type/Object.h"

// Classes whose names decide whether scripts may replace their methods. They stand for classes that the game may have
// one day: if you write one of these there, remove it here.

class LocalTrace : public Object {
 public:
  void Draw();
  static int Count();

  struct Point {
    int Size() const;
  };

 private:
  void Clear();
};
class LocalTraces : public Object {
 public:
  void Draw();
};

class BaseMissionController : public Object {
 public:
  void Begin();
};
class TestMission : public BaseMissionController {
 public:
  void Begin();
};
class TestDemoMission : public BaseMissionController {
 public:
  void Begin();
};
class TestMission_Editor : public TestMission {
 public:
  void Begin();
};

namespace UIMark {
struct TestInterface {
  virtual ~TestInterface() = default;
  virtual void Show() = 0;
};
class TestStatics {
 public:
  static void Show();
};
}  // namespace UIMark
namespace Tarn::Inner {
class TestPage : public Object {
 public:
  void Open();
};
}  // namespace Tarn::Inner
namespace UIBinding {
class LocalTrace : public Object {
 public:
  void Draw();
};
}  // namespace UIBinding
