/*
 * Reads JSON and XML, sound and broken, and compares the values, the text written back and the
 * messages. Json::Parse answers what it can't read with none, while Json::ParseFile and Xml::Parse
 * throw a FormatError that names the place. Json::Fill puts a text into a record field by field,
 * and ToValue with Json::Write goes the other way. What Fill can't use is logged, and Heard
 * catches it.
 */
#include "tests/engine/json.h"

#include <doctest/doctest.h>

#include "engine/asset/Json.h"
#include "engine/asset/Xml.h"
#include "engine/text/DateTime.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "tests/Heard.h"

TEST_CASE("JSON reads into values that keep kind and order") {
  const Value root = Json::Parse(R"json({"z": 9223372036854775807, "a": [1.0, -2, "ü\n\u00e4", null, true], "z": 5e-1,
                                     "big": 18446744073709551615, "exact": 0.1})json");
  // Five entries are written, but "z" comes twice, which leaves four.
  REQUIRE(root.Size() == 4);
  CHECK(root.Entries().begin()->Key.Text == "z");  // a repeated key keeps its place and takes the new value
  CHECK(root["z"] == Value(0.5));
  CHECK(root["a"][0] == Value(1.0));
  CHECK(root["a"][1] == Value(int64_t{-2}));
  CHECK(root["a"][2] == Value("ü\nä"));
  CHECK(root["a"][3].IsNone());
  CHECK(root["a"][4] == Value(true));
  // This is one less than 2 to the power of 64, too much for a signed integer of 64 bits. It
  // becomes a floating number, and the nearest one is the power itself.
  CHECK(root["big"] == Value(18446744073709551616.0));
  CHECK(root["exact"] == Value(0.1));
  // A byte order mark and spaces around the value are skipped.
  CHECK(Json::Parse("\xEF\xBB\xBF 7 ") == Value(int64_t{7}));
}

TEST_CASE("a number is read to its last digit, or refused") {
  // Long enough that a reader can't stop at the first digits or multiply step by step: 300 nines
  // with e-300 are 1, though the digits alone come near the largest number. What is too small
  // becomes 0, and what is too large becomes none. 17976931348623159e292 lies just above the
  // largest double.
  const std::string sevens(779, '7'), nines(300, '9');
  const std::pair<std::string, Value> numbers[] = {{"0e308", 0.0},
                                                   {"1E+2", 100.0},
                                                   {"5e-324", 5e-324},
                                                   {"0." + sevens, 7.0 / 9},
                                                   {nines + "e-300", 1.0},
                                                   {nines + "e-400", 1e-100},
                                                   {"1." + sevens + "e-1100", 0.0},
                                                   {"0." + std::string(400, '0') + "1", 0.0},
                                                   {"17976931348623159e292", nullptr},
                                                   {"1e99999999999", nullptr},
                                                   {nines + nines, nullptr}};
  for (const auto& [text, number] : numbers) {
    CAPTURE(text);
    CHECK(Json::Parse(text) == number);
  }
}

TEST_CASE("JSON that is none gives none, and its own files say where") {
  // Among them are texts that a lenient reader lets pass: a comma before the bracket, something
  // after the value, half of a surrogate pair, and a leading zero.
  for (const char* text : {"", " ", "{", "[1,]", "{\"a\" 1}", "[1] 2", "nul", "\"\\ud83d\"", "01", "NaN"}) {
    CAPTURE(text);
    CHECK(Json::Parse(text).IsNone());
  }
  // A reader that calls itself for every bracket would run out of stack here. The second text is
  // even complete, and is refused for its depth alone.
  CHECK(Json::Parse(std::string(1'000'000, '[')).IsNone());
  const std::string deep = std::string(1'000'000, '[') + std::string(1'000'000, ']');
  CHECK(Json::Parse(deep).IsNone());

  // The x stands in the eighth column of the third line.
  CHECK_THROWS_WITH_AS(Json::ParseFile("{\n  \"é\": 1,\n  \"b\": x\n}", "planes.json"),
                       "planes.json, line 3, column 8: Invalid value.", FormatError);
}

TEST_CASE("JSON is written so that it reads back") {
  // The shortest digits that read back as the same number are written, and for a float those of a
  // float: 0.33333334. JSON has no NAN, so it becomes null.
  const std::pair<Value, const char*> numbers[] = {
      {5.0, "5"},
      {0.1f, "0.1"},
      {0.1, "0.1"},
      {1.0 / 3, "0.3333333333333333"},
      {1.0f / 3, "0.33333334"},
      {100000.0, "100000"},
      {1e21, "1e+21"},
      {-1.5e-7, "-1.5e-07"},
      {NAN, "null"},
      {INT64_MIN, "-9223372036854775808"},
  };
  for (const auto& [number, text] : numbers) CHECK(Json::Write(number) == text);

  // Keys must be text in JSON, so the number 7 becomes "7". The enum value loses its underscore,
  // and a vector is written as text.
  const Value value =
      Dictionary{{"b", List{1, "a\"\n", nullptr, false}}, {uint8_t{7}, TestMode::NULL_}, {"at", glm::vec3(1, 2.5, 3)}};
  CHECK(Json::Write(value) == R"json({"b":[1,"a\"\n",null,false],"7":"NULL","at":"(1.0, 2.5, 3.0)"})json");
  CHECK(Json::Write(Dictionary{{"a", List{1}}}, true) == "{\n  \"a\": [\n    1\n  ]\n}");
}

TEST_CASE("a record is filled from JSON and written back") {
  Heard heard;
  TestSettings settings;
  // The record starts with its defaults, and whatever is missing or doesn't fit keeps them:
  // Retries stays 3 because "many" is no number, and Volume stays 0.75. A number does fit a text.
  // Points may be lists or text.
  CHECK(Json::Fill(R"json({"Title": 12, "Retries": "many", "Mode": "NULL", "Unknown": 1, "Music": {"On": false},
                       "Rows": [{"Name": "a", "Count": {}}, {"Points": [[1, 2, 3], "(4, 5, 6)"]}]})json",
                   settings));
  const auto logged = heard.Take();
  CHECK(settings.Title == "12");
  CHECK(settings.Retries == 3);
  CHECK(settings.Mode == TestMode::NULL_);
  CHECK(settings.Music.Volume == 0.75f);
  CHECK(!settings.Music.On);
  REQUIRE(settings.Rows.size() == 2);
  CHECK(settings.Rows[0].Name == "a");
  CHECK(settings.Rows[0].Count == 3);
  CHECK(settings.Rows[1].Points == std::vector{glm::vec3(1, 2, 3), glm::vec3(4, 5, 6)});
  // One message each for Retries and Count, naming record and field. The unknown key is passed
  // over in silence.
  REQUIRE(logged.size() == 2);
  CHECK(logged[0].find("TestSettings.Retries") != std::string::npos);
  CHECK(logged[1].find("TestRecord.Count") != std::string::npos);

  settings.Rows.clear();
  CHECK(Json::Write(ToValue(settings)) ==
        R"json({"Title":"12","Retries":3,"Mode":"NULL","Music":{"Volume":0.75,"On":false},"Rows":[]})json");
  // A list has no fields to fill a record from.
  CHECK(!Json::Fill("[]", settings));
}

TEST_CASE("XML is a tree of elements") {
  // The comment isn't a child, and the CDATA joins the text around it. The entity declared in the
  // DOCTYPE is not resolved: &x; stays as it is written, and no file is opened.
  const Xml root = Xml::Parse(R"json(<?xml version="1.0"?><!DOCTYPE r [<!ENTITY x SYSTEM "file:///etc/passwd">]>
    <r><!-- ships --><ship id="7" mode="NULL" speed=" 1.5 "><pos>1,2 &amp; <![CDATA[<3>]]>&x;</pos></ship><ship/></r>)json");
  REQUIRE(root.Children.size() == 2);
  const Xml& ship = root.Children[0];
  CHECK(ship.Name == "ship");
  CHECK(ship.Read<int>("id") == 7);
  CHECK(ship.Read<TestMode>("mode") == TestMode::NULL_);
  CHECK(ship.Read<float>("speed") == 1.5f);
  CHECK(ship.Child("pos").Text == "1,2 & <3>&x;");
  // A missing attribute and one that doesn't fit the type get different messages, and both name
  // the element.
  CHECK_THROWS_WITH_AS(ship.Read("name"), "The element \"ship\" has no attribute \"name\".", FormatError);
  CHECK_THROWS_WITH_AS(ship.Read<int>("mode"), "The attribute \"mode\" of the element \"ship\" can't be \"NULL\".",
                       FormatError);
  CHECK_THROWS_AS(root.Child("plane"), FormatError);
}

TEST_CASE("malformed XML says where") {
  // Column 7 is the name in the closing tag, where the mismatch shows.
  CHECK_THROWS_WITH_AS(Xml::Parse("<a>\n <b></a>", "ships.xml"),
                       "ships.xml, line 2, column 7: Start-end tags mismatch.", FormatError);
  // Correctly closed, but 100,000 elements deep: it must end in an error and not in an exhausted
  // stack.
  std::string deep;
  for (int i = 0; i < 100'000; i++) deep += "<a>";
  for (int i = 0; i < 100'000; i++) deep += "</a>";
  for (const std::string& text :
       {std::string(), std::string("text"), std::string("<a/><b/>"), std::string("<a"), deep}) {
    CHECK_THROWS_AS(Xml::Parse(text), FormatError);
  }
}
