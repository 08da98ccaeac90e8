/*
 * Checks how callbacks compare, which targets they keep alive, and how an event copes with
 * listeners that throw, vanish or remove others while it runs. Profile and Page share the counter
 * Sum, so its value shows which calls arrived. The cases first drop or end an object and then
 * call, since a later call tells a kept target from a lost one.
 */
#include <doctest/doctest.h>

#include "engine/type/Error.h"
#include "engine/type/Func.h"

namespace {

class Profile : public Object {
 public:
  int Add(int x) { return Sum += x; }
  void Note() { Sum++; }
  int Sum = 0;
};
class Page : public Profile {
 public:
  // Callbacks to a page do not own it: once it has ended or is gone, a call returns 0 and leaves
  // Sum alone.
  static constexpr bool HeldByCallbacks = false;
  void End() { MarkDestroyed(); }
};

}  // namespace

TEST_CASE("callbacks are equal when they name the same method of the same object") {
  const auto profile = New<Profile>(), other = New<Profile>();
  const Func<int(int)> add(profile.Get(), &Profile::Add);
  CHECK(add == Func<int(int)>(profile.Get(), &Profile::Add));
  CHECK_FALSE(add == Func<int(int)>(other.Get(), &Profile::Add));
  const Func<int(int)> lambda = [](int x) { return x; };
  const auto copy = lambda;
  CHECK(lambda == copy);
  CHECK_FALSE(lambda == Func<int(int)>([](int x) { return x; }));
  CHECK_THROWS_AS(Func<int(int)>()(1), NullReference);
}

TEST_CASE("a callback keeps its owner, but not a page") {
  auto profile = New<Profile>();
  auto page = New<Page>();
  const Func<int(int)> toProfile(profile.Get(), &Profile::Add), toPage(page.Get(), &Page::Add);
  profile = nullptr;
  CHECK(toProfile(5) == 5);
  CHECK(toPage(5) == 5);
  page->End();
  CHECK(toPage(5) == 0);
  CHECK(page->Sum == 5);
  page = nullptr;
  CHECK(toPage(5) == 0);
}

TEST_CASE("what a listener held may leave the event, too") {
  struct Speaker : Object {
    Event<> Said;
  };
  struct Guest : Object {
    explicit Guest(const Ref<Speaker>& speaker) : At(speaker) { speaker->Said += Leave; }
    ~Guest() override {
      if (const auto speaker = At.Get()) speaker->Said -= Leave;
    }
    // The listener in Said owns its guest, so a strong reference back to the speaker would close a
    // circle that keeps both alive.
    Weak<Speaker> At;
    Action<> Leave = [] {};
  };
  auto speaker = New<Speaker>();
  const auto invite = [&] {
    for (int i = 0; i < 3; i++) speaker->Said += [guest = New<Guest>(speaker)] {};
  };
  invite();
  // Dropping a listener destroys its guest, whose destructor takes a listener from the same event,
  // so Said changes while Clear is at work.
  speaker->Said.Clear();
  CHECK(speaker->Said.Empty());
  invite();
  speaker = nullptr;
}

TEST_CASE("an event runs every listener, and forgets those that are gone") {
  const auto profile = New<Profile>();
  auto page = New<Page>();
  const Action<> note(profile.Get(), &Profile::Note);
  Event<> event;
  event += [] { throw FormatError("a bad listener"); };
  event += note;
  event += note;
  event += Action<>(page.Get(), &Page::Note);
  // Each run removes one of the two equal entries after they had their turn: Sum becomes 2, then 3
  // with the one left, then stays at 3.
  event += [&] { event -= note; };
  event();
  CHECK(profile->Sum == 2);
  CHECK(page->Sum == 1);
  page = nullptr;
  event();
  CHECK(profile->Sum == 3);
  event();
  CHECK(profile->Sum == 3);
  event.Clear();
  CHECK(event.Empty());
}
