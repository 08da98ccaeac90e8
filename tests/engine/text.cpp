#include "engine/text/Text.h"

#include <doctest/doctest.h>

#include "engine/text/DateTime.h"
#include "engine/text/NumberSigns.h"
#include "engine/text/Pattern.h"
#include "engine/type/Error.h"
#include "tests/engine/type.h"

TEST_CASE("numbers show 7 or 15 digits") {
  const std::pair<float, const char*> floats[] = {
      {0.1f, "0.1"},
      {1.0f / 3, "0.3333333"},
      {1234567.0f, "1234567"},
      {12345678.0f, "1.234568E+07"},
      {0.0001f, "0.0001"},
      {0.00001f, "1E-05"},
      {-0.0f, "0"},
      {3.4028235e38f, "3.402823E+38"},
      {-INFINITY, "-Infinity"},
      {NAN, "NaN"},
  };
  for (const auto& [number, text] : floats) CHECK(NumberText(number) == text);
  const std::pair<double, const char*> doubles[] = {
      {0.1 + 0.2, "0.3"}, {2.0 / 3, "0.666666666666667"},    {123456789012345.0, "123456789012345"},
      {1e15, "1E+15"},    {5e-324, "4.94065645841247E-324"},
  };
  for (const auto& [number, text] : doubles) CHECK(NumberText(number) == text);
}

TEST_CASE("fixed decimals round the shown digits, halves away from zero") {
  const std::tuple<double, int, const char*> cases[] = {
      {2.25, 1, "2.3"},  {-2.25, 1, "-2.3"},      {1.005, 2, "1.01"},
      {0.5, 0, "1"},     {999.995, 2, "1000.00"}, {0.04, 1, "0.0"},
      {-0.04, 1, "0.0"}, {1e-9, 4, "0.0000"},     {1e20, 1, "100000000000000000000.0"},
      {0.05, 1, "0.1"},  {0.049, 1, "0.0"},       {NAN, 2, "NaN"},
  };
  for (const auto& [number, decimals, text] : cases) CHECK(FixedText(number, decimals) == text);
  CHECK(FixedText(16777216.0f, 0) == "16777220");
  CHECK(FixedText(0.285f, 2) == "0.29");

  const std::tuple<double, int, double> rounded[] = {
      {0.5, 0, 0}, {1.5, 0, 2}, {2.5, 0, 2}, {-2.5, 0, -2}, {0.125, 2, 0.12}};
  for (const auto& [number, decimals, result] : rounded) CHECK(Round(number, decimals) == result);
}

TEST_CASE("placeholders") {
  const std::tuple<const char*, Value, const char*> cases[] = {
      {"{0:D2}:{0:D3}", 7, "07:007"},
      {"{0:D2}", -7, "-07"},
      {"{0:X2}", uint8_t{10}, "0A"},
      {"{0:X2}", -1, "FFFFFFFF"},
      {"{0:F2}", 1.005f, "1.01"},
      {"{0:F2}", 3, "3.00"},
      {"{0:F0}", 2.5, "3"},
      {"{0:N0}", 1234567, "1,234,567"},
      {"{0:N0}", -123456.5, "-123,457"},
      {"{0:N0}", 999, "999"},
      {"{0:00}", 5.5, "06"},
      {"{0:00}", 123, "123"},
      {"{0:0.#}", 2.0, "2"},
      {"{0:0.#}", 2.25, "2.3"},
      {"{0:0.##}", 0.5f, "0.5"},
      {"{0:0.##}", 100, "100"},
      {"{0:0.0#}", 2, "2.0"},
      {"{0:0.#}", -0.04, "0"},
      {"{0:0%}", 0.57f, "57%"},
      {"{0:+0.#%}", -0.125, "-12.5%"},
      {"{0:+0}", 5, "+5"},
      {"{0:f1} {0:F} {0:n} {0:p0}", 1234.25, "1234.3 1234.25 1,234.25 123,425%"},
      {"{0:x} {0:d3}", 10, "a 010"},
      {"{0:#,##0.00}", 1234567, "1,234,567.00"},
      {"{0:#}|{0:#.##}", 0.25, "|.25"},
      {"{0:F1}", NAN, "NaN"},
      {"{0:F1}", "text", "text"},
      {"[{0,5}]", "é😀", "[  é😀]"},
      {"[{0,-5}]", 12, "[12   ]"},
      {"[{0,1}]", 12, "[12]"},
      {"[{0,6:F1}]", 2.25, "[   2.3]"},
      {"{0:HH:mm}", DateTime(2019, 2, 5, 9, 7), "09:07"},
      {"{{0}} {0}", 1, "{0} 1"},
      {"{0}", TestMode::NULL_, "NULL"},
  };
  for (const auto& [form, value, text] : cases) {
    CAPTURE(form);
    CHECK(Format(form, value) == text);
  }
  CHECK(Format("{1} {0}{2}", "a", 'b', std::string("c")) == "b ac");
  CHECK(Format("{0}-{1}", List{1, 2}) == "1-2");
  for (const char* wrong : {"{1}", "{0", "0}", "{", "{}", "{x}", "{-1}", "{0,x}", "{0:Q2}", "{0:0.x}", "{0:0,}",
                            "{0:0;0}", "{0:D2000000000}", "{0,2000000000}"}) {
    CAPTURE(wrong);
    CHECK_THROWS_AS(Format(wrong, 1), FormatError);
  }
}

TEST_CASE("numbers of a language") {
  constexpr NumberSigns signs{" ", ",", " %"};
  const std::tuple<const char*, Value, const char*> cases[] = {
      {"{0}", 1234567, "1 234 567"}, {"{0}", -999, "-999"},   {"{0}", -1000.5, "-1 000,5"},  {"{0:N0}", 1590, "1 590"},
      {"{0:F2}", 1590, "1 590,00"},  {"{0:0.#}", 2.0, "2"},   {"{0:+0%}", 12.5, "+1 250 %"}, {"{0:D5}", 1590, "01590"},
      {"{0:00}", 1590, "1590"},      {"{0}", "1590", "1590"}, {"{0}", 1e20, "1E+20"},        {"{0}", NAN, "NaN"},
  };
  for (const auto& [form, value, text] : cases) {
    CAPTURE(form);
    CHECK(Format(form, {&value, 1}, signs) == text);
  }
}

TEST_CASE("dates") {
  const DateTime date(2019, 2, 5, 13, 7, 9);
  for (const char* text : {"2019-02-05 13:07:09", "2019/2/5 13:07:09", "02/05/2019 13:07:09", " 2-5-2019  13:7:9 "}) {
    CAPTURE(text);
    CHECK(DateTime::Parse(text) == date);
    CHECK(Value(text).To<DateTime>() == date);
  }
  CHECK(DateTime::Parse("2020-02-29") == DateTime(2020, 2, 29));
  CHECK(DateTime::Parse("2020-02-29 10:30") == DateTime(2020, 2, 29, 10, 30));
  for (const char* wrong : {"", "2019-02-29", "2019-13-01", "2019-02", "05.02.2019", "2019-02-05 24:00:00",
                            "2019-02-05 10", "2019-02-05T10:00:00", "0000-01-01", "2019-02-0x"}) {
    CAPTURE(wrong);
    CHECK_THROWS_AS(DateTime::Parse(wrong), FormatError);
    CHECK(!Value(wrong).To<DateTime>());
  }

  CHECK(date.ToString("yyyy/MM/dd hh:mm:ss") == "2019/02/05 01:07:09");
  CHECK(DateTime(2019, 1, 1).ToString("hh") == "12");
  CHECK(Value(date).Text() == "02/05/2019 13:07:09");
  CHECK(date.DayOfWeek() == 2);
  CHECK(DateTime(2020, 12, 31).DayOfYear() == 366);
  CHECK(DateTime(2020, 12, 31).DayOfWeek() == 4);
  CHECK(date.Date() == DateTime(2019, 2, 5));

  CHECK(DateTime::FromUnix(0).Ticks == 621355968000000000);
  CHECK(DateTime::FromUnix(1549372029) == date);
  CHECK(DateTime::FromUnix(-0.5).ToString() == "12/31/1969 23:59:59");
  CHECK(date.ToUnix() == 1549372029);
  CHECK(date.AddHours(1.5).SecondsSince(date) == 5400);
  CHECK(date.AddDays(-365).Year() == 2018);
  CHECK(date.AddSeconds(0.1).Ticks == date.Ticks + 1'000'000);
  CHECK_THROWS_AS(date.AddDays(1e9), ArgumentError);
  CHECK_THROWS_AS(date.AddSeconds(NAN), ArgumentError);
  CHECK_THROWS_AS(DateTime(2019, 2, 29), ArgumentError);
}

TEST_CASE("texts in 16-bit units") {
  CHECK(ToUtf16("aé中😀") == u"aé中😀");
  CHECK(ToUtf8(u"aé中😀") == "aé中😀");
  CHECK(ToUtf8(std::u16string{u'a', 0xD83D, u'b', 0xDE00}) == "a\uFFFDb\uFFFD");
  // Overlong, a half pair, cut off, beyond the last character, a lone continuation.
  for (const char* wrong : {"\xC0\x80", "\xED\xA0\xBD", "\xE4\xB8", "\xF4\x90\x80\x80", "\x80"}) {
    const std::u16string units = ToUtf16(wrong);
    CHECK(units.find_first_not_of(u'\uFFFD') == units.npos);
    CHECK(ToUtf16(wrong + std::string("x")).back() == u'x');
  }
}

TEST_CASE("patterns") {
  CHECK(Pattern("\\w+_Wing.*[LR]$").Matches("机翼_WingQL"));
  CHECK(!Pattern("\\w+_TailV").Matches("tail_tailv"));
  CHECK(Pattern("\\w*LZ$", Pattern::AnyCase).Matches("f15_lz"));
  CHECK(Pattern("\\p{Cs}").Replace(u"😀ab", u"*") == u"**ab");
  CHECK(Pattern("(</?color=?[^>]*>)|(</?[b|B]=?[^>]*>)").Replace(u"<color=#FFF>a</color><B>b<i>", u"") == u"ab<i>");
  CHECK(Pattern("^\\s*//.*$", Pattern::EveryLine).Replace(u"a\n // b\nc // d", u"") == u"a\n\nc // d");
  CHECK(Pattern("[\r\n]").Split(u"a\r\nb") == std::vector<std::u16string>{u"a", u"", u"b"});
  CHECK(Pattern("x*").Replace(u"axb", u"-") == u"-a--b-");
  CHECK(Pattern("b").Find(u"abcb", 2)->Start == 3);
  CHECK(!Pattern("b").Find(u"abc", 2));
  CHECK_THROWS_AS(Pattern("(a"), FormatError);

  const std::u16string longText(100'000, u'a');
  CHECK(Pattern("^/\\*(\\s|\\S)*?\\*/$", Pattern::EveryLine).Replace(u"/*" + longText + u"*/", u"").empty());
}
