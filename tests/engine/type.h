#pragma once
#include "engine/type/Value.h"

enum class TestMode : uint8_t { First, NULL_ = 7 };

class TestNode : public Object {
 public:
  virtual void Update();
  virtual void LateUpdate();
  Ref<TestNode> Next;
  int Number = 0;
};

struct TestLink {
  Ref<TestNode> Node;
};

class TestCamera : public TestNode {
 public:
  static constexpr int LateOrder = -100;
  void LateUpdate() override;
  std::vector<TestLink> Links;
  std::optional<TestLink> Best;
  Action<> Done;

 private:
  int _frames = 0;
  Ref<TestNode> _hidden;
};

class TestNearCamera : public TestCamera {};

struct TestRecord {
  int Count = 3;
  std::string Name;
  std::vector<glm::vec3> Points;
};

template <class Model>
class TestModelPage : public Object {
 public:
  Ref<Model> Info;
  std::string Title;
  void Rename(std::string title) { Title = title; }
};

namespace Tarn {
class TestModel : public Object {
 public:
  int Gold = 0;
};

class TestPage : public TestModelPage<TestModel> {
 public:
  virtual int Add(int a, int b);
  int CallSecret(int x);
  static std::string Join(const std::string& a, TestMode mode);
  TestRecord Grow(TestRecord record, int& count);

 private:
  int Secret(int x);
  double _weight = 1.5;
};
}  // namespace Tarn
