/*
 * Checks a value type that can hold any of several kinds, and the ordered dictionary that is built
 * on it. Strict reading with As throws when the storage differs, while converting with To answers
 * with an empty optional when there is no sensible result. Tables of inputs and expected results
 * drive several of the tests, and the later ones look at what copies share and how keys are found.
 * Each test makes its own values, so they can run in any order.
 */
#include "engine/type/Value.h"

#include <doctest/doctest.h>

#include "engine/type/Type.h"
#include "tests/engine/type.h"

// NaN equals nothing, itself included, so a table that compares with == could not hold it as an
// expected result.
static const float kNotANumber = std::numeric_limits<float>::quiet_NaN();

TEST_CASE("a value keeps the exact kind that it was given") {
  // An unsigned 32-bit number is kept as Int64, as Int32 could not hold its upper half. Empty
  // references and optionals become None, so nobody has to tell an empty object from no value.
  const std::pair<Value, ValueKind> kinds[] = {
      {nullptr, ValueKind::None},
      {true, ValueKind::Bool},
      {uint8_t{1}, ValueKind::Byte},
      {int16_t{1}, ValueKind::Int16},
      {'x', ValueKind::Char16},
      {1, ValueKind::Int32},
      {1u, ValueKind::Int64},
      {size_t{1}, ValueKind::Int64},
      {1.0f, ValueKind::Float},
      {1.0, ValueKind::Double},
      {"text", ValueKind::Text},
      {glm::vec3(), ValueKind::Vector},
      {TestMode::First, ValueKind::Enumeration},
      {std::vector<int>{1}, ValueKind::List},
      {std::map<int, int>{{1, 2}}, ValueKind::Dictionary},
      {ListRef(), ValueKind::None},
      {Ref<Tarn::TestModel>(), ValueKind::None},
      {New<Tarn::TestModel>(), ValueKind::Object},
      {std::optional<int>(), ValueKind::None},
  };
  for (const auto& [value, kind] : kinds) CHECK(EnumName(value.Kind()) == EnumName(kind));
}

TEST_CASE("strict reading takes the same storage only") {
  // An enumeration with byte storage and a plain byte read as each other. The Int32 7 is refused
  // for the same number, because the storage counts and not whether the number fits.
  CHECK(Value(uint8_t{7}).As<TestMode>() == TestMode::NULL_);
  CHECK(Value(TestMode::NULL_).As<uint8_t>() == 7);
  CHECK_THROWS_AS(Value(7).As<TestMode>(), InvalidCast);
  CHECK_THROWS_AS(Value(7).As<int64_t>(), InvalidCast);
  CHECK_THROWS_AS(Value(7).As<float>(), InvalidCast);
  CHECK_THROWS_AS(Value(7).As<std::string>(), InvalidCast);
  // A uint32_t is stored in 64 bits, so reading it back needs a range check: 2147483648 fits,
  // while 4294967296 is one past the largest and throws.
  CHECK(Value(uint32_t{1} << 31).As<uint32_t>() == uint32_t{1} << 31);
  CHECK_THROWS_AS(Value(int64_t{1} << 32).As<uint32_t>(), InvalidCast);
  CHECK_THROWS_AS(Value().As<int>(), NullReference);
  CHECK_THROWS_AS(Value().As<glm::vec3>(), NullReference);

  // Text, lists and references have an empty form to stand for None. Numbers and vectors have
  // none, so they throw above.
  CHECK(Value().As<std::string>().empty());
  CHECK(!Value().As<ListRef>());
  CHECK(Value().As<List>().empty());
  CHECK(!Value().As<Ref<Tarn::TestPage>>());
  const Value page = New<Tarn::TestPage>();
  CHECK(page.As<Ref<TestModelPage<Tarn::TestModel>>>() == page.As<Ref<Object>>());
  CHECK_THROWS_AS(page.As<Ref<Tarn::TestModel>>(), InvalidCast);
}

TEST_CASE("numbers convert when they fit") {
  // Each row has the value, then the expected int and float, where {} means refused. Halves round
  // to the even neighbour: 2.5 gives 2 and 3.5 gives 4. The range is checked after rounding, so
  // 2147483647.4 still fits an int and 2147483647.5 does not. Text is stricter for int than for
  // float, which also takes thousands commas, a point and an exponent.
  const std::tuple<Value, std::optional<int>, std::optional<float>> cases[] = {
      {nullptr, 0, 0.0f},
      {true, 1, 1.0f},
      {TestMode::NULL_, 7, 7.0f},
      {2.5, 2, 2.5f},
      {3.5f, 4, 3.5f},
      {-2.5, -2, -2.5f},
      {2147483647.4, 2147483647, 2147483648.0f},
      {2147483647.5, {}, 2147483648.0f},
      {int64_t{-2147483649}, {}, -2147483648.0f},
      {1e300, {}, INFINITY},
      {'A', 65, {}},
      {" +7\n", 7, 7.0f},
      {"-0", 0, 0.0f},
      {"1,234.5", {}, 1234.5f},
      {"1e2", {}, 100.0f},
      {".5", {}, 0.5f},
      {"+-7", {}, {}},
      {"- 7", {}, {}},
      {"0x10", {}, {}},
      {"inf", {}, {}},
      {"", {}, {}},
      {List{1}, {}, {}},
      {glm::vec2(1, 2), {}, {}},
  };
  for (const auto& [value, integer, number] : cases) {
    CAPTURE(value.Text());
    CHECK(value.To<int>() == integer);
    CHECK(value.To<float>() == number);
  }
  CHECK(!Value(kNotANumber).To<int64_t>());
  // A double holds both powers exactly, but INT64_MAX lies one below 2^63. The lower bound
  // therefore belongs to the range and the upper one does not.
  CHECK(Value(-0x1p63).To<int64_t>() == INT64_MIN);
  CHECK(!Value(0x1p63).To<int64_t>());
  CHECK(Value("-9223372036854775808").To<int64_t>() == INT64_MIN);
  CHECK(!Value("9223372036854775808").To<int64_t>());
  CHECK(!Value(256).To<uint8_t>());
  CHECK(!Value(-1).To<uint32_t>());
  // 16777217 is 2^24 + 1, which a float cannot hold. Lost precision is accepted, unlike a number
  // out of range.
  CHECK(Value(int64_t{16777217}).To<float>() == 16777216.0f);

  // The fallback also replaces None, which without one converts to 0.
  CHECK(Value().To<int>(5) == 5);
  CHECK(Value("x").To<int>(5) == 5);
}

TEST_CASE("other things convert where there is a sensible way") {
  CHECK(Value(" TRUE").To<bool>() == true);
  CHECK(Value(0.5).To<bool>() == true);
  CHECK(!Value("1").To<bool>());
  CHECK(Value(",").To<char>() == ',');
  CHECK(Value("ü").To<char16_t>() == u'ü');
  CHECK(!Value("ab").To<char16_t>());
  // Brackets and spaces are optional, and list items convert one by one, even from text. The
  // number of components must match exactly.
  for (const Value& vector : {Value("(1, 2.5,-3)"), Value("1,2.5,-3"), Value(List{1, 2.5, "-3"})}) {
    CHECK(vector.To<glm::vec3>() == glm::vec3(1, 2.5, -3));
    CHECK(!vector.To<glm::vec2>());
  }
  // Alpha comes last in the hex form, so the final 00 makes this colour transparent. Without a
  // fourth number alpha is 1.
  CHECK(Value("#FF800000").To<Color>() == Color{1, 128 / 255.0f, 0, 0});
  CHECK(Value("1,0,0").To<Color>() == Color{1, 0, 0, 1});
  CHECK(Value(List{1, "2", 3.0}).To<std::vector<int>>() == std::vector{1, 2, 3});
  // One item that does not convert fails the whole list.
  CHECK(!Value(List{1, "x"}).To<std::vector<int>>());
  CHECK(Value(Dictionary{{"1", "NULL"}}).To<std::map<int, TestMode>>() ==
        std::map<int, TestMode>{{1, TestMode::NULL_}});
}

TEST_CASE("enumerations read by name in three ways") {
  // The columns are the default, AnyCase and NamesOnly. Undeclared numbers pass the first two if
  // they fit the byte, so 42 does and 256 does not. NamesOnly also refuses the trailing space.
  const std::tuple<const char*, std::optional<TestMode>, std::optional<TestMode>, std::optional<TestMode>> cases[] = {
      {"NULL", TestMode::NULL_, TestMode::NULL_, TestMode::NULL_},
      {"null", {}, TestMode::NULL_, {}},
      {"42", TestMode{42}, TestMode{42}, {}},
      {"256", {}, {}, {}},
      {"First ", TestMode::First, TestMode::First, {}},
      {"", {}, {}, {}},
  };
  for (const auto& [text, exact, anyCase, namesOnly] : cases) {
    CAPTURE(text);
    CHECK(ParseEnum<TestMode>(text) == exact);
    CHECK(ParseEnum<TestMode>(text, EnumText::AnyCase) == anyCase);
    CHECK(ParseEnum<TestMode>(text, EnumText::NamesOnly) == namesOnly);
  }
  CHECK(EnumName(TestMode{42}) == "42");
  // Unlike int, an enumeration does not round 7.5 and does not turn None into 0.
  CHECK(Value(7.0).To<TestMode>() == TestMode::NULL_);
  CHECK(!Value(7.5).To<TestMode>());
  CHECK(!Value().To<TestMode>());
}

TEST_CASE("text forms") {
  // Vector parts show one decimal: 2.25 becomes 2.3, and -0.04 loses its sign with its digits. The
  // quaternion is built with w first but written with w last.
  const std::pair<Value, const char*> cases[] = {
      {nullptr, ""},
      {false, "False"},
      {u'ü', "ü"},
      {INT64_MIN, "-9223372036854775808"},
      {0.1f, "0.1"},
      {TestMode::NULL_, "NULL"},
      {glm::vec3(1, 2.25, -0.04), "(1.0, 2.3, 0.0)"},
      {glm::quat(1, 0, 0, 0), "(0.0, 0.0, 0.0, 1.0)"},
      {New<Tarn::TestModel>(), "Tarn.TestModel"},
      {ToValue(TestRecord()), "TestRecord"},
  };
  for (const auto& [value, text] : cases) CHECK(value.Text() == text);
}

TEST_CASE("copies share lists and dictionaries, clones do not") {
  const Value value = Dictionary{{"rows", List{1, "two"}}};
  const Value copy = value;
  const Value clone = value.Clone();
  // The list is emptied through one value only, so the copy shows whether the inner list is shared
  // too.
  value["rows"].As<ListRef>()->clear();
  CHECK(copy["rows"].Size() == 0);
  CHECK(copy == value);
  REQUIRE(clone["rows"].Size() == 2);
  CHECK(clone["rows"][1].Text() == "two");
  CHECK(clone != value);
  // Indexing past the end or into None gives None again, so a chain of lookups needs no checks
  // between.
  CHECK(clone["rows"][2]["nothing"][0].IsNone());

  const auto object = New<Tarn::TestModel>();
  Value holder = object;
  // Making a value from a value must not wrap it, and the object has to survive being assigned
  // back to its own holder.
  holder = Value(holder);
  const Value moved = std::move(holder);
  CHECK(holder.IsNone());
  CHECK(moved.As<Ref<Tarn::TestModel>>() == object);
}

TEST_CASE("a dictionary keeps its order and finds by text or byte") {
  // The same rules must hold for few entries and for many.
  for (const int size : {3, 8, 1000}) {
    CAPTURE(size);
    Dictionary entries;
    for (int i = 0; i < size; i++) entries.Add("key " + std::to_string(i), i);
    entries.Add(uint8_t{1}, "byte");
    CHECK_THROWS_AS(entries.Add("key 1", 0), ArgumentError);
    entries.Set("key 1", "set");
    CHECK(entries.Remove("key 0"));
    CHECK(!entries.Remove("key 0"));
    // Set keeps the place of a key that exists and appends one that does not. After its removal
    // "key 0" therefore comes last, behind the byte, and "key 1" is first.
    entries.Set("key 0", "new");

    CHECK(entries.Size() == static_cast<size_t>(size) + 1);
    CHECK(entries.begin()->Value.Text() == "set");
    CHECK((entries.end() - 1)->Key.Text == "key 0");
    CHECK(entries["key " + std::to_string(size - 1)].To<int>() == size - 1);
    CHECK(entries[uint8_t{1}].Text() == "byte");
    // The byte key 1 and the text "1" are different keys.
    CHECK(!entries.Has("1"));
    CHECK(!entries.Has(""));
    CHECK(!entries.Has(TestMode::NULL_));
  }
}
