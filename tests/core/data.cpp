#include <doctest/doctest.h>

#include "core/data/CastHelper.h"
#include "core/data/ConvertHelper.h"
#include "core/data/Extensions.h"
#include "core/data/JsonHelper.h"
#include "engine/object/KeyCurve.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"
#include "tests/Heard.h"
#include "tests/engine/type.h"

TEST_CASE("records give exactly what was stored in them") {
  constexpr uint8_t mode = 37, count = 38, name = 39, gone = 40;
  const Dictionary record{{mode, uint8_t{7}}, {count, int64_t{5}}, {name, nullptr}};
  CHECK(record.Get(mode, TestMode::First) == TestMode::NULL_);
  CHECK(record.Get(gone, TestMode::NULL_) == TestMode::NULL_);
  CHECK(record.Get<int64_t>(count) == 5);
  CHECK_THROWS_AS(record.Get<int>(count), InvalidCast);
  CHECK_THROWS_AS(record.Get<float>(count), InvalidCast);
  CHECK_THROWS_AS(record.Get<bool>(name), NullReference);
  CHECK(record.Get<std::string>(name, "default").empty());

  CHECK(record.SafeGet<std::string>(name, "default") == "default");
  CHECK(record.SafeGet<std::string>(count, "default") == "default");
  CHECK(record.SafeGet<int64_t>(count, 1) == 5);
  CHECK(record.SafeGet(mode, TestMode::First) == TestMode::First);
  CHECK(Dictionary{{mode, TestMode::NULL_}}.SafeGet(mode, TestMode::First) == TestMode::NULL_);

  CHECK_THROWS_AS(record.Get<DictionaryRef>(gone)->Size(), NullReference);
}

TEST_CASE("rows of tables convert what they hold") {
  const std::tuple<Value, int, float> cases[] = {
      {int64_t{7}, 7, 7.0f}, {int64_t{1} << 40, -1, 0x1p40f},
      {2.5, 2, 2.5f},        {3.5, 4, 3.5f},
      {" 42 ", 42, 42.0f},   {"4.0", -1, 4.0f},
      {"1e3", -1, 1000.0f},  {nullptr, 0, 0.0f},
      {List{1}, -1, -1.0f},  {true, 1, 1.0f},
  };
  for (const auto& [value, integer, number] : cases) {
    CAPTURE(value.Text());
    const Dictionary row{{"key", value}};
    CHECK(row.GetInt("key", -1) == integer);
    CHECK(row.GetFloat("key", -1) == number);
  }
  CHECK(Dictionary().GetLong("key", -1) == -1);
  CHECK(Dictionary{{"key", 3}}.GetLong("key", -1) == 3);
  CHECK(Dictionary{{"key", "0.1"}}.GetDouble("key") == 0.1);

  const std::pair<Value, LogType> types[] = {
      {"Warning", LogType::Warning},    {"warning", LogType::Assert}, {" 2", LogType::Warning},
      {2.0, LogType::Warning},          {int64_t{3}, LogType::Log},   {"12", static_cast<LogType>(12)},
      {LogType::Error, LogType::Error}, {nullptr, LogType::Assert},   {"", LogType::Assert},
  };
  for (const auto& [value, type] : types) {
    CAPTURE(value.Text());
    CHECK(Dictionary{{"key", value}}.GetEnum("key", LogType::Assert) == type);
  }
  CHECK(Dictionary{{"key", "300"}}.GetEnum("key", TestMode::NULL_) == TestMode::NULL_);
}

TEST_CASE("texts of tables become vectors, rotations and colours") {
  const std::pair<const char*, glm::vec3> vectors[] = {
      {"(1, 2, 3)", {1, 2, 3}}, {"((1,2,3))", {1, 2, 3}}, {"1,2,3", {1, 2, 3}},  {"1,2", {0, 0, 0}},
      {"", {0, 0, 0}},          {"(1,a,3)", {1, 0, 3}},   {"(1,2,3", {0, 2, 3}}, {"()", {0, 0, 0}},
  };
  for (const auto& [text, vector] : vectors) {
    CAPTURE(text);
    CHECK(ToVector3(text) == vector);
  }
  CHECK(ToVector4("1,2,3,4") == glm::vec4(1, 2, 3, 4));
  CHECK(ToQuaternion("") == glm::quat(1, 0, 0, 0));
  CHECK(ToQuaternion("(1,2,3,4)") == ToQuaternion(glm::vec4(1, 2, 3, 4)));
  CHECK(ToVector4(ToQuaternion("1,2,3,4")) == glm::vec4(1, 2, 3, 4));
  CHECK(ToColor("") == Color{1, 1, 1, 1});
  CHECK(ToColor("1,0.5,x,0") == Color{1, 0.5f, 0, 0});
  CHECK(ToColor32("1,2,3") == Color32{255, 255, 255, 255});
  CHECK(ToColor32("(10,20,30,300)") == Color32{10, 20, 30, 0});
  CHECK(ToThreshold("1,4") == Threshold(1, 4));
  CHECK(ToThreshold("5,3") == Threshold(3, 3));
}

TEST_CASE("a value converts to a type that is known only when the program runs") {
  Heard heard;
  CHECK(ConvertToBaseType("12", typeid(int)) == Value(12));
  CHECK(ConvertToBaseType(int64_t{2}, typeid(float)) == Value(2.0f));
  CHECK(ConvertToBaseType("x", typeid(char16_t)) == Value('x'));
  CHECK(ConvertToBaseType(2.5, typeid(std::string)) == Value("2.5"));
  CHECK(ConvertToBaseType(" True", typeid(bool)) == Value(true));
  CHECK(ConvertToBaseType("(1,2)", typeid(glm::vec2)) == Value(glm::vec2(1, 2)));
  CHECK(ConvertToBaseType("1,2,3,4", typeid(glm::vec4)).As<glm::vec4>() == glm::vec4(1, 2, 3, 4));
  CHECK(ConvertToBaseType("1,2", typeid(Threshold)).As<Threshold>() == Threshold(1, 2));
  CHECK(ConvertToBaseType("Warning", typeid(LogType)) == Value(LogType::Warning));
  CHECK(ConvertToBaseType("[]", typeid(KeyCurve)).As<KeyCurve>().Keys.empty());
  CHECK(ConvertToBaseType(nullptr, typeid(Color)).IsNone());
  CHECK(heard.Texts.empty());

  CHECK(ConvertToBaseType("1,1,1,1", typeid(Color)).IsNone());
  REQUIRE(heard.Texts.size() == 1);
  CHECK(heard.Texts[0] == "Color not support ");
  CHECK(ConvertToBaseType("12.5", typeid(int)) == Value("12.5"));
  CHECK(ConvertToBaseType("warning", typeid(LogType)) == Value("warning"));
  CHECK(heard.Texts.size() == 3);
}

TEST_CASE("maps merge, and tell of keys that both have") {
  const std::map<LogType, float> more{{LogType::Log, 2.0f}, {LogType::Error, 3.0f}};
  for (const bool replace : {false, true}) {
    Heard heard;
    std::map<LogType, float> map{{LogType::Log, 1.0f}};
    Merge(map, more, replace);
    CHECK(map == std::map<LogType, float>{{LogType::Log, replace ? 2.0f : 1.0f}, {LogType::Error, 3.0f}});
    CHECK(heard.Texts == std::vector<std::string>{"duplicate key : Log"});
  }
}

TEST_CASE("bytes are written as digits") {
  CHECK(ToHexString("\x0A\xFF") == "0AFF");
  CHECK(ConvertHelper::ByteArrayToBinString("\x05\xFF") == "0000010111111111");
  CHECK(ConvertHelper::BinStringByteArray("000001011") == "\x05");
  CHECK(ConvertHelper::BinStringByteArray("0000010").empty());
  CHECK_THROWS_AS(ConvertHelper::BinStringByteArray("00000102"), FormatError);
}

TEST_CASE("a JSON text is broken into lines") {
  CHECK(JsonHelper::FormatJson(R"({"a":[1,2]})") == "{\n    \"a\": [\n        1,\n        2\n    ]\n}");
  CHECK(JsonHelper::FormatJson(R"(["\",:",1])") == "[\n    \"\\\",:\",\n    1\n]");
  CHECK(JsonHelper::FormatJson(R"(["\\",1])") == "[\n    \"\\\\\",\n    1\n]");
  CHECK_THROWS_AS(JsonHelper::FormatJson("]"), ArgumentError);
}

TEST_CASE("scripts choose the kind of a number") {
  CHECK(Tarn::CastHelper::Float2Int(2.9f) == 2);
  CHECK(Tarn::CastHelper::Float2Int(-2.9f) == -2);
  CHECK(Tarn::CastHelper::Float2Int(3e9f) == INT_MAX);
  CHECK(Tarn::CastHelper::Double2Int(-3e9) == INT_MIN);
  CHECK(Tarn::CastHelper::Double2Int(NAN) == 0);
}
