#include "tests/core/data.h"

#include <doctest/doctest.h>

#include <fstream>

#include "core/SceneExtensions.h"
#include "core/data/AttributeColor.h"
#include "core/data/CastHelper.h"
#include "core/data/ConvertHelper.h"
#include "core/data/Extensions.h"
#include "core/data/JsonHelper.h"
#include "core/data/RegexPools.h"
#include "core/data/ScriptTools.h"
#include "core/data/SerializeMonoObjects.h"
#include "core/data/TextFileHelper.h"
#include "core/data/ToStringExt.h"
#include "engine/object/KeyCurve.h"
#include "engine/object/Layers.h"
#include "engine/physics/PhysicsBody.h"
#include "engine/render/Camera.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"
#include "engine/ui/layout/Box.h"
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
  CHECK(ToColor32("1,2,3") == ColorBytes(255, 255, 255, 255));
  CHECK(ToColor32("(10,20,30,300)") == ColorBytes(10, 20, 30, 0));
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
  CHECK_THROWS_AS(JsonHelper::FormatJson(std::string(100'000, '[')), ArgumentError);
}

TEST_CASE("scripts choose the kind of a number") {
  CHECK(Tarn::CastHelper::Float2Int(2.9f) == 2);
  CHECK(Tarn::CastHelper::Float2Int(-2.9f) == -2);
  CHECK(Tarn::CastHelper::Float2Int(3e9f) == INT_MAX);
  CHECK(Tarn::CastHelper::Double2Int(-3e9) == INT_MIN);
  CHECK(Tarn::CastHelper::Double2Int(NAN) == 0);
}

// ---------------------------------------------------------------- texts and files

TEST_CASE("texts are recognised") {
  const std::tuple<const Pattern&, const char*, bool> cases[] = {
      {RegexPools::WingQRegex, "F22_WingQL", true},
      {RegexPools::WingQRegex, "F22_WingQLeft", false},
      {RegexPools::SpoilerRegex, "_Spoiler", false},
      {RegexPools::WordRegex, "x😀", true},
      {RegexPools::WordRegex, "中", false},
      {RegexPools::PhoneNumberRegex, "13812345678", true},
      {RegexPools::PhoneNumberRegex, "12812345678", false},
      {RegexPools::GiftCodeRegex, "0aZ0aZ0aZ0", true},
      {RegexPools::TimeFormatRegex, "2019-02-30 10:00:00", true},
      {RegexPools::TimeFormatRegex, "2040-01-01 10:00:00", false},
      {RegexPools::TimeFormatRegex, "2019-01-01 24:00:00", false},
  };
  for (const auto& [pattern, text, matches] : cases) {
    CAPTURE(text);
    CHECK(pattern.Matches(text) == matches);
  }
  CHECK(ScriptTools::StripComments("a = 1 // one\n  // two\n/* three\n four */\nb = /* 5 */ 6\n/* 7 */ c") ==
        "a = 1 // one\n\nb = /* 5 */ 6\n/* 7 */ c");
  for (const char* blank : {"", " \t\r\n", "\u3000\u00A0"}) CHECK(IsNullOrWhiteSpace(blank));
  CHECK(!IsNullOrWhiteSpace(" a "));
  CHECK(Utils::GetColor(AttributeColor::Orange) == Color{1, 128 / 255.0f, 0, 1});
  CHECK(Utils::GetColor(static_cast<AttributeColor>(12)) == Color{1, 1, 1, 1});
}

TEST_CASE("text files are written and read as a whole") {
  using Tarn::TextFileHelper;
  const std::string folder = std::filesystem::temp_directory_path() / ("texts." + std::to_string(getpid()));
  const std::string path = folder + "/file";
  std::filesystem::create_directory(folder);
  CHECK(TextFileHelper::ReadTextFromFile(path) == "");
  CHECK(TextFileHelper::IsFileExist(path));
  CHECK(TextFileHelper::SaveTextToFile(path + ".txt", "a long text"));
  CHECK(TextFileHelper::SaveTextToFile(path + ".txt", "text"));
  CHECK(TextFileHelper::SaveTextToFile(path + ".json", "{}"));
  CHECK(TextFileHelper::ReadTextFromFileIgnoreSuffix(path) == "text");
  CHECK(TextFileHelper::IsFileExistIgnoreSuffix(path));
  CHECK(!TextFileHelper::ReadTextFromFileIgnoreSuffix(folder + "/none"));

  TextFileHelper::SaveTextToFile(path, "\xEF\xBB\xBFü");
  CHECK(TextFileHelper::ReadTextFromFile(path) == "ü");
  TextFileHelper::SaveTextToFile(path, std::string_view("\xFF\xFE\xFC\0", 4));
  CHECK(TextFileHelper::ReadTextFromFile(path) == "ü");

  Heard heard;
  CHECK(!TextFileHelper::SaveTextToFile(folder + "/none/file", "text"));
  CHECK(heard.Texts.back() == "SaveTextToFile ERROR:" + folder + "/none/file");
  CHECK(TextFileHelper::ReadTextFromFile(folder + "/none/file") == "");
  CHECK(heard.Texts.back() == "ReadTextToFile ERROR:" + folder + "/none/file");
  std::filesystem::remove_all(folder);
}

// ---------------------------------------------------------------- objects

TEST_CASE("settings of components are kept and applied") {
  const auto object = SceneObject::Create("settings");
  auto& settings = object->Add<TestMoreDials>();
  settings.Curve.Add({.Time = 1, .Value = 2});
  const std::string json = SerializeMonoObjects::Serialize({&settings, nullptr});
  CHECK(json ==
        R"json({"TestMoreDials":{"Extra":true,"Count":1,"Speed":2.5,"Name":"Falke","Place":"(1.0, 2.0, 3.0)",)json"
        R"json("Area":"(1.0, 2.0, 3.0, 4.0)","Range":"(1.0000,4.0000)",)json"
        R"json("Curve":"[{\"time\":1,\"value\":2,\"outTangent\":0,\"inTangent\":0}]"}})json");
  CHECK(SerializeMonoObjects::Serialize({}) == "");
  CHECK_THROWS_AS(SerializeMonoObjects::Serialize({&settings, &settings}), ArgumentError);

  settings.Extra = false;
  settings.Speed = 0;
  settings.Place = settings.Area = {};
  settings.Range = {};
  settings.Curve.Keys.clear();
  SerializeMonoObjects::Deserialize(json);
  CHECK(SerializeMonoObjects::Serialize({&settings}) == json);
  SerializeMonoObjects::Deserialize(R"({"TestDials":{"Count":"5","_hidden":8},"TestMode":1})");
  CHECK(settings.Count == 5);
  SerializeMonoObjects::Deserialize("[]");
  CHECK_THROWS_AS(SerializeMonoObjects::Deserialize(R"({"TestDials":{"Count":"x"}})"), InvalidCast);
  CHECK_THROWS_AS(SerializeMonoObjects::Deserialize(R"({"NoSuchClass":{}})"), ArgumentError);
  DestroyNow(object);
  CHECK_THROWS_AS(SerializeMonoObjects::Deserialize(json), ArgumentError);
}

TEST_CASE("logs show what values hold") {
  const std::pair<Value, const char*> cases[] = {
      {Dictionary{{uint8_t{207}, 5}, {uint8_t{37}, uint8_t{1}}}, "{207=5, 37=1}"},
      {Dictionary(), "{}"},
      {nullptr, "null"},
      {List{"a", "b", nullptr}, "[a, b, null]"},
      {List{"", "b"}, "[b]"},
      {Dictionary{{"a", List{Dictionary{{"b", 1.5}}}}}, "{a=[{b=1.5}]}"},
      {LogType::Warning, "Warning"},
  };
  for (const auto& [value, text] : cases) CHECK(ToStringExt(value) == text);
  CHECK(ToStringExt(Dictionary{{"k", 5}, {uint8_t{7}, List{"a", nullptr}}}, true) ==
        "{(Text)k=(Int32)5, (Byte)7=(List)[(Text)a, (Object)null]}");

  const auto object = SceneObject::Create("object");
  auto& settings = object->Add<TestMoreDials>();
  settings.Other = &settings;
  CHECK(ToStringExt(settings.Other) ==
        "TestMoreDials\nMost=9\nExtra=True\nCount=1\nSpeed=2.5\nName=Falke\nPlace=(1.0, 2.0, 3.0)\n"
        "Area=(1.0, 2.0, 3.0, 4.0)\nRange=(1.0000,4.0000)\nCurve=[]\nList=[1, 2]\nOther=TestMoreDials\n");
  CHECK(ToStringExt(TypeOf<TestMoreDials>()) == "TestMoreDials\nMost=9\n");
  object->Layer = FindLayer("Water");
  CHECK(ToStringExt(object).starts_with("name:object(SceneObject), active:True"));
  CHECK(ToStringExt(object).find("layer:Water,") != std::string::npos);
  auto& camera = object->Add<Camera>();
  CHECK(ToStringExt(Ref(&camera)).starts_with("name:object(Camera), fieldOfView:60, nearClipPlane:0.3,"));
  const auto panel = SceneObject::Create("panel", object);
  Box::Need(*panel).SetOwnSize({40, 20});
  CHECK(ToStringExt(Ref(Box::Of(*panel)))
            .ends_with("offsetMax:(20.0, 10.0), offsetMin:(-20.0, -10.0), sizeDelta:(40.0, 20.0)"));
  object->Add<PhysicsBody>().CenterOfMass = {0, 1, 0};
  object->SetPosition({5, 0, 0});
  CHECK(ToStringExt(object->Get<PhysicsBody>()) ==
        "name:object(PhysicsBody), position:(5.0, 0.0, 0.0), rotation:(0.0, 0.0, 0.0, 1.0) mass:1, drag:0, "
        "angularDrag:0.05, velocity:(0.0, 0.0, 0.0), angularVelocity:(0.0, 0.0, 0.0), centerOfMass:(0.0, 1.0, 0.0), "
        "freezeRotation:False, isKinematic:False, interpolation:None, useGravity:True, "
        "worldCenterOfMass:(5.0, 1.0, 0.0), constraints:None, detectCollisions:True,collisionDetectionMode:Discrete");
  settings.Other = nullptr;
  DestroyNow(object);
}

TEST_CASE("scene objects are found by path and pattern") {
  const auto canvas = SceneObject::Create("Canvas"), panel = SceneObject::Create("Panel", canvas);
  const auto button = SceneObject::Create("Button", panel);
  for (const char* name : {"Gun1", "MyGun", "Gun2"}) SceneObject::Create(name, canvas);
  CHECK(FindChildByPath(*canvas, "Panel.Button") == button);
  CHECK(FindChildByPath(*canvas, "Panel/Button") == button);
  CHECK(!FindChildByPath(*canvas, "Button"));
  CHECK(GetDisplayHierarchy(button) == "Canvas\\Panel\\Button");
  CHECK(GetDisplayHierarchy(nullptr) == "null");
  const auto guns = FindChildren(*canvas, Pattern("^Gun"));
  REQUIRE(guns.size() == 2);
  CHECK(guns[1]->Name == "Gun2");

  auto& added = GetOrAddComponent<TestDials>(*button);
  CHECK(&GetOrAddComponent<TestDials>(*button) == &added);
  DestroyNow(canvas);
}
