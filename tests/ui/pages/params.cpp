#include <doctest/doctest.h>

#include "ui/pages/PageParam.h"
#include "ui/widgets/layout/ListPool.h"

TEST_CASE("a page's parameters add up, and none takes one away") {
  PageParam page = PageParam::Hash("a", 1, "b", 2, 7, "x");
  CHECK(page["7"].Text() == "x");
  const PageParam next = PageParam::Hash("b", nullptr, "c", 3);
  CHECK(next.Has("b"));
  page.MergeStringKeys(next).StripKeysWithNullValues();
  CHECK(page["a"].As<int>() == 1);
  CHECK(!page.Has("b"));
  CHECK(page["c"].As<int>() == 3);
  page.MergeStringKeys(page);
  CHECK(page.Size() == 3);
}

TEST_CASE("a list comes back from its pool empty, with the memory that it had") {
  const auto list = ListPool<int>::Get();
  list->assign(100, 1);
  const int* memory = list->data();
  ListPool<int>::Recycle(list);
  CHECK_THROWS_AS(ListPool<int>::Recycle(list), Error);
  const auto again = ListPool<int>::Get();
  CHECK(again->empty());
  CHECK(again->capacity() >= 100);
  CHECK(again->data() == memory);

  Pool<int> pool;
  const auto first = pool.Get(), second = pool.Get();
  pool.Recycle(first);
  CHECK(pool.ActiveCount() == 1);
  pool.Clear();
  pool.Get();
  CHECK(pool.Count == 1);
}
