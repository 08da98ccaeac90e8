#include "tests/engine/type.h"

#include <doctest/doctest.h>

#include "engine/type/Type.h"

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
