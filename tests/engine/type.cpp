#include "tests/engine/type.h"

#include <doctest/doctest.h>

#include "engine/type/Type.h"

void TestNode::Update() {}
void TestNode::LateUpdate() {}
void TestCamera::LateUpdate() {}

namespace Tarn {
int TestPage::Add(int a, int b) { return a + b; }
int TestPage::CallSecret(int x) { return Secret(x); }
int TestPage::Secret(int x) { return 100 * x; }
std::string TestPage::Join(const std::string& a, TestMode mode) { return a + EnumName(mode); }
TestRecord TestPage::Grow(TestRecord record, int& count) {
  record.Count += count++;
  return record;
}
}  // namespace Tarn

TEST_CASE("a plain class describes itself") {
  const auto page = New<Tarn::TestPage>();
  const Type& type = TypeOf(*page);
  CHECK(type.Name == "Tarn.TestPage");
  CHECK(type.Overridable);
  const auto secret = FindMethod(type, page.Get(), "Secret");
  REQUIRE(secret);
  Value arguments[] = {7};
  CHECK(secret.Member->Call(secret.Member->Entry, secret.Object, arguments).As<int>() == 700);
  Replace(*secret.Member, [](void*, std::span<Value> a, Value& result) {
    result = a[0].As<int>() + 1;
    return true;
  });
  CHECK(page->CallSecret(7) == 8);
  Replace(*secret.Member, {});
  CHECK(page->CallSecret(7) == 700);
}

TEST_CASE("a type knows what its class adds to a base") {
  const Type& node = TypeOf<TestNode>();
  const Type& near = TypeOf<TestNearCamera>();
  CHECK(near.Overrides("LateUpdate", node));
  CHECK_FALSE(near.Overrides("Update", node));
  CHECK_FALSE(node.Overrides("LateUpdate", node));
  CHECK_FALSE(TypeOf<Tarn::TestPage>().Overrides("Add", node));
  CHECK(near.LateOrder == -100);
  CHECK(node.LateOrder == 0);
}

TEST_CASE("the fields of a whole object are copied, and its references visited") {
  const auto first = New<TestNode>(), second = New<TestNode>();
  const auto from = New<TestNearCamera>(), to = New<TestNearCamera>();
  from->Number = 7;
  from->Next = first;
  from->Links = {{first}, {}, {second}};
  from->Best = TestLink{second};
  from->Done = [] {};

  const Type& type = TypeOf<TestNearCamera>();
  type.CopyFields(from.Get(), to.Get());
  CHECK(to->Number == 7);
  CHECK(to->Links[2].Node == second);
  CHECK(to->Done == nullptr);

  // In a copied tree, references into the template are turned to the copies.
  type.VisitRefs(to.Get(), [&](RefBase& ref) {
    if (ref.Held() == second.Get()) ref.Redirect(first.Get());
  });
  CHECK(to->Best->Node == first);
  CHECK(from->Best->Node == second);
  int visited = 0;
  type.VisitRefs(to.Get(), [&](RefBase& ref) {
    ref.Clear();
    visited++;
  });
  CHECK(visited == 6);
  CHECK_FALSE(to->Links[0].Node);
}
