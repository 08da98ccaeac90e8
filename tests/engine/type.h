/*
 * Declares sample types whose fields and methods take many C++ forms, from references nested in
 * containers to overloads, covariant results and values that can only be moved. They build on each
 * other: TestPage reaches TestModelPage through TestSingleton, and TestMethods joins TestPage with
 * the unrelated bases TestTwin and TestMixed. TestMethods stays abstract until TestMethodsMade
 * supplies the last method. TestUnknown is only declared, so what holds or passes it here must
 * compile without its size.
 */
#pragma once
#include <atomic>
#include <map>
#include <memory>
#include <mutex>

#include "engine/type/Value.h"

// ---------------------------------------------------------------- fields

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
  // The reference sits two levels deep, in the pair of a map entry, so a walk over the fields has
  // to open both to find it.
  std::map<int, std::pair<std::string, Ref<TestNode>>> Named;
  Ref<TestNode> Pair[2];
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

class TestUnknown;
struct lua_State;
namespace pugi {
class xml_node;
}
template <>
struct std::hash<TestLink> {
  // The hash comes from the reference alone, so two links to one node hash alike.
  size_t operator()(const TestLink& link) const { return link.Node.Id(); }
};

/// Claims that it can be copied, as its list does.
struct TestNumbers {
  // A vector declares its copy constructor whatever it holds, so type traits call this struct
  // copyable, but a real copy fails to compile at the unique_ptr.
  std::vector<std::unique_ptr<int>> Items;
};
/// Can only be made where its part is known.
class TestOwner {
 public:
  // Deleting through the unique_ptr needs the complete TestUnknown, so the body belongs where that
  // type is defined.
  ~TestOwner();

 private:
  std::unique_ptr<TestUnknown> _owned;
};

/// Every kind of member that a header may have.
struct TestMembers {
  static const int Most = 5;
  static constexpr std::string_view Title = "Members";
  static int Made;
  const int Constant = 3;
  int Scores[3] = {1, 2, 3};
  // Three bits hold 0 to 7, so 5 fits; with the 29 bits of the next field they add up to 32.
  unsigned Small : 3 = 5;
  unsigned Wide : 29 = 7;
  // Both names share the same bytes, and only one member of a union may have a default value.
  union {
    int Whole = 1;
    float Part;
  };
  struct {
    int Inner = 4;
  } Unnamed;
  // Bound to the Whole of its own object, which therefore has to be declared earlier. A reference
  // member also rules out assigning the struct.
  int& Alias = Whole;
  std::memory_order Order = std::memory_order_acquire;
  enum { Off, On } Switch = On;
  std::function<void(int)> Function;
  std::mutex Lock;
  std::atomic<int> Count = 0;
  lua_State* State = nullptr;
  std::vector<pugi::xml_node*> Places;
  Ref<TestUnknown> Unknown;
  std::vector<Ref<TestUnknown>> Unknowns;
  std::unique_ptr<TestUnknown> Owned;
  std::shared_ptr<TestUnknown> Shared;
  TestNumbers Numbers;
  Action<TestUnknown> Callback;

  TestMembers();
  ~TestMembers();
  int Length(const char* text) const noexcept;
  // An incomplete type may be passed by value in a declaration; a call or a body needs its
  // definition.
  void Take(TestUnknown unknown);
  // The first argument can only be moved in, and the array is really a plain pointer, so its
  // length of 3 is not checked.
  TestNumbers Exchange(TestNumbers numbers, const TestNumbers& look, int counts[3]);
  int Fire(int shots, float power = 1.5f, std::string_view sound = "bang");
};

// ---------------------------------------------------------------- methods

/// Counts how many there are: each one has to end once, whichever way it is passed.
struct TestCounted {
  TestCounted(int number = 0);
  // Declaring this copy suppresses the implicit move, so a moved value is copied too and adds one
  // more object that has to end.
  TestCounted(const TestCounted& other);
  TestCounted& operator=(const TestCounted&) = default;
  ~TestCounted();
  static int Alive;
  int Number;
};

/// Can only be moved, like a routine.
class TestTask {
 public:
  explicit TestTask(int number);
  int Number() const;

 private:
  std::unique_ptr<int> _number;
};

/// An interface that is no Object.
struct TestTwin {
  virtual ~TestTwin() = default;
  virtual TestTwin* Twin() = 0;
  virtual int Weigh(int load) = 0;
};

template <class Model>
class TestModelPage : public Object {
 public:
  enum class Side { Front, Back };
  struct Row {
    Model* Shown = nullptr;
  };
  Ref<Model> Info;
  std::string Title;
  Side Turned = Side::Back;
  std::vector<Row> Rows;
  Side Turn(Side side) { return std::exchange(Turned, side); }
  void Rename(std::string title) { Title = title; }
  void Rename(Model& model) { Info = &model; }
};
template <class T>
class TestSingleton : public TestModelPage<T> {
 public:
  // Every T gets a counter of its own, shared by the pages of that one type.
  static inline int Made = 0;
  static int Count() { return Made; }
};
template <class... Parts>
class TestMixed {
 public:
  int Size() const { return sizeof...(Parts); }
  std::tuple<Parts...> Content;
};

namespace Tarn {
class TestModel : public Object {
 public:
  int Gold = 0;
};

class TestPage : public TestSingleton<TestModel> {
 public:
  virtual TestPage* Twin();
  virtual int Weigh(int load);
  int Inherited(int x);
};

/// A method of every form that scripts can replace.
class TestMethods : public TestPage, public TestTwin, public TestMixed<int, TestModel*> {
 public:
  enum class Side { Left, Right };
  struct Part {
    int Size = 1;
  };

  // TestTwin is the second base and lies at another address than the object itself, so a call
  // through it has to adjust both the object and the returned pointer.
  TestMethods* Twin() override;  // covariant in both bases
  int Weigh(int load) override;
  int CallPrivate(int x);
  static std::string Join(const std::string& text, TestMode mode);
  int Sum(int to);
  void Empty();
  int Count(int& changed, const std::string& text);
  TestCounted Add(TestCounted a, const TestCounted& b);
  int Open(std::unique_ptr<int> number);
  TestTask Start(TestTask before);
  const TestTask& Last();
  std::string_view Cut(std::string_view text, const char* end);
  const std::string& Name() const noexcept;
  int& Number();
  TestModel& Find(TestModel& model, TestPage* page);
  // The argument type selects the overload. A double fits neither int nor float better, so passing
  // one would be ambiguous.
  int Over(int x);
  int Over(float x);
  int Over(Side side, Part part);
  // With the hidden object pointer, c, d, e, h, i and j make seven integer arguments, one more
  // than x86-64 System V passes in registers.
  float Many(double a, float b, int c, bool d, int64_t e, glm::vec3 f, glm::vec3 g, int h, int i, int j);
  virtual int Abstract() = 0;

 private:
  int Private(int x);

  std::string _name = "name";
  int _number = 1;
};

class TestMethodsMade : public TestMethods {
 public:
  int Abstract() override;
};
}  // namespace Tarn
