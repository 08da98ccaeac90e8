/*
 * Checks the bytes in which values travel between server and clients. One test sends values of
 * many kinds through the encoder and back and compares the records with fixed bytes; the other
 * feeds the decoder damaged input, which has to end in an exception. Record types must be
 * registered before they are used.
 */
#include <doctest/doctest.h>
#include <fmt/format.h>

#include <random>

#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "config/places/Coord.h"
#include "engine/net/RoomCodec.h"
#include "net/realtime/sync/CustomTypes.h"

/// The bytes of a record in hexadecimal digits, without its kind, code and length.
static std::string Hex(const Value& record) {
  // Those three take six bytes. What follows is the content that clients read by position.
  std::string text;
  for (const unsigned char byte : EncodeValue(record).substr(6)) text += fmt::format("{:02X}", byte);
  return text;
}

TEST_CASE("values travel in their exact kind, and records as all clients lay them out") {
  CoordType::Register();
  CustomTypes::Register();
  const Value sent =
      Dictionary{{uint8_t{47}, 100},
                 {uint8_t{147}, Camp::Blue},
                 {"long", int64_t{-5'000'000'000}},
                 {"short", int16_t{-2}},
                 {"sign", 'x'},
                 {"float", -1.5f},
                 {"double", 0.1},
                 {"yes", true},
                 {"none", nullptr},
                 {"text", "Grüße"},
                 {"places", List{glm::vec2(1, 2), glm::vec3(1, 2, 3), glm::quat(1, 2, 3, 4), Color{0, 1, 0, 1}}},
                 {"lists", List{List(), Dictionary()}}};
  const Value got = DecodeValue(EncodeValue(sent));
  REQUIRE(got.Size() == sent.Size());
  // Walks both dictionaries side by side, so the order of the entries has to survive too.
  // Enumerations, lists and records are left out here and compared one by one below.
  for (auto a = sent.Entries().begin(), b = got.Entries().begin(); a != sent.Entries().end(); ++a, ++b) {
    CHECK(a->Key.Text == b->Key.Text);
    CHECK(a->Key.Byte == b->Key.Byte);
    if (a->Value.Kind() < ValueKind::List && a->Value.Kind() != ValueKind::Enumeration) CHECK(a->Value == b->Value);
  }
  CHECK(got[uint8_t{147}].As<Camp>() == Camp::Blue);
  for (size_t i = 0; i < 4; i++) CHECK(got["places"][i] == sent["places"][i]);
  CHECK(got["lists"][1].Kind() == ValueKind::Dictionary);

  const auto coord = New<Coord>();
  coord->Position = {1, 2, 3};
  coord->Angle = {0, 90, 0};
  // Six floats with the highest byte first, position before angle: 1 is 3F800000 and 90 is
  // 42B40000.
  CHECK(Hex(coord) ==
        "3F800000"
        "40000000"
        "40400000"
        "00000000"
        "42B40000"
        "00000000");
  const auto flag = New<BattleFlag>(Camp::Red, glm::vec3(100.5f, -20, 3000));
  flag->flagStatus = BattleFlagStatus::Moving;
  flag->hashCode = 1234;
  // Two single bytes, then 1234 as 000004D2, then the place: 100.5 is 42C90000.
  CHECK(Hex(flag) == "0101000004D242C90000C1A00000453B8000");
  CHECK(Hex(New<BattleFlagBase>(Camp::Blue, glm::vec3(-1, .5f, 10))) == "02BF8000003F00000041200000");
  const auto missile = New<Tarn::MissileProperty>();
  missile->TargetType = Tarn::TargetType::Air;
  // Skips 56 bytes, at two digits each, and looks only at the last five.
  CHECK(Hex(missile).substr(112) == "0200000000");

  const auto plane = New<Tarn::PlaneProperty>();
  plane->HP = 321;
  plane->CoatId = 7;
  // Asked for as the base type, it must still be a plane with its own fields.
  const auto copy = DecodeValue(EncodeValue(plane)).As<Ref<Tarn::UnitProperty>>();
  CHECK(copy->HP == 321);
  REQUIRE(copy.As<Tarn::PlaneProperty>());
  CHECK(copy.As<Tarn::PlaneProperty>()->CoatId == 7);
}

TEST_CASE("what nobody would send is refused, whatever it is") {
  CoordType::Register();
  const std::string good = EncodeValue(Dictionary{{uint8_t{1}, List{New<Coord>(), 2.5f, "text"}}});
  // Cuts the record at each possible length, from nothing to one byte short.
  for (size_t length = 0; length < good.size(); length++) CHECK_THROWS(DecodeValue(good.substr(0, length)));
  CHECK_THROWS(DecodeValue(good + "x"));
  CHECK_THROWS(DecodeValue(EncodeValue(NAN)));
  CHECK_THROWS(DecodeValue(std::string("\x10\xFF\xFF\xFF\xFF", 5)));
  // Twenty-one lists inside each other are too deep, and the encoder already refuses them.
  Value deep = List();
  for (int i = 0; i < 20; i++) deep = List{deep};
  CHECK_THROWS(EncodeValue(deep));

  std::mt19937 random(1);
  int read = 0;
  // Changes up to three bytes of a good record. Some results can still be read, and those must
  // also be written again without a crash; at least one has to be refused.
  for (int i = 0; i < 20'000; i++) {
    std::string bytes = good;
    for (int changes = 0; changes < 3; changes++) bytes[random() % bytes.size()] = static_cast<char>(random());
    try {
      EncodeValue(DecodeValue(bytes));
      read++;
    } catch (const std::exception&) {
    }
  }
  CHECK(read < 20'000);
}
