/*
 * Writes a value as one byte for its kind followed by its content, and reads such bytes back.
 * `EncodeValue` and `DecodeValue` start the recursion of `PutValue` and `TakeValue`, which mirror
 * each other: a change to the layout in one needs the same change in the other. Objects go through
 * a table of forms, which `RegisterRecordForm` fills and threads share under a lock. `StateStream`
 * uses the same kind bytes, but reader and writer must agree on the number and order of the
 * values.
 */
#include "engine/net/RoomCodec.h"

#include <map>
#include <shared_mutex>
#include <typeindex>

#include "engine/net/BigEndian.h"
#include "engine/type/Type.h"

using BigEndian::Cut, BigEndian::Put, BigEndian::Take;

// The outermost value has depth 0, so a value may lie inside twelve containers, and the thirteenth
// throws. Without a limit, a few received bytes per level could use up the stack.
constexpr int kDeepest = 12;

static std::shared_mutex recordsLock;  // the room server's thread reads, too
// Writing finds a form by class, reading by code alone, so two classes must not share a code.
static std::map<std::type_index, RecordForm> records;

void RegisterRecordForm(const std::type_info& type, RecordForm form) {
  // Exclusive, so it waits until running reads and writes of records are done. Registering a class
  // again replaces its form.
  const std::lock_guard guard(recordsLock);
  records.insert_or_assign(type, std::move(form));
}

// ---------------------------------------------------------------- numbers

static void PutAll(std::string& to, std::initializer_list<float> numbers) {
  // Neither kind nor count is written: the caller puts the kind first, and the reader knows from
  // it how many numbers follow.
  for (const float number : numbers) Put(to, number);
}
static void PutText(std::string& to, std::string_view text) {
  // The length counts bytes, not characters, so a text may also hold zero bytes.
  Put(to, static_cast<uint32_t>(text.size()));
  to += text;
}
// The length is taken off before `Cut` runs, which therefore starts at the first character. The
// result is only a view and must not outlive the bytes behind it.
static std::string_view TakeText(std::string_view& from) { return Cut(from, Take<uint32_t>(from)); }

// ---------------------------------------------------------------- values

static void PutRecord(std::string& to, const Value& value) {
  const Ref<Object> object = value.As<Ref<Object>>();
  // A null reference travels as None and comes back as an empty value.
  if (!object) return Put(to, static_cast<uint8_t>(ValueKind::None));
  const Object& record = *object;
  const std::shared_lock guard(recordsLock);
  // Through a reference `typeid` gives the actual class, so an object of a derived class isn't
  // found under its base. The lock is held while `Write` runs, so `Write` must not register a
  // form.
  const auto form = records.find(typeid(record));
  if (form == records.end()) throw ArgumentError(NameOf(typeid(record)) + " can't travel.");
  Put(to, static_cast<uint8_t>(ValueKind::Object));
  Put(to, form->second.Code);
  PutText(to, form->second.Write(record));
}
static Value TakeRecord(std::string_view& from) {
  const auto code = Take<uint8_t>(from);
  // The record's length is sent along, so `Read` gets its own bytes only and can't run into the
  // value behind them.
  const std::string_view bytes = TakeText(from);
  const std::shared_lock guard(recordsLock);
  for (const auto& [type, form] : records) {
    if (form.Code == code) return form.Read(bytes);
  }
  throw Error("There is no record of the kind " + std::to_string(code) + ".");
}

static void PutInteger(std::string& to, ValueKind kind, int64_t number) {
  Put(to, static_cast<uint8_t>(kind));
  switch (kind) {
    case ValueKind::Byte:
      return Put(to, static_cast<uint8_t>(number));
    case ValueKind::Int16:
      return Put(to, static_cast<int16_t>(number));
    case ValueKind::Int32:
      return Put(to, static_cast<int32_t>(number));
    // Whatever is left goes out as all 64 bits, under the kind that was given.
    default:
      return Put(to, number);
  }
}

static void PutValue(std::string& to, const Value& value, int depth) {
  if (depth > kDeepest) throw ArgumentError("A record is nested too deeply to travel.");
  const ValueKind kind = value.Kind();
  // Enumerators and objects are handled before the kind byte is written, because theirs may
  // differ: an enumerator 3 stored as a Byte goes out as the kind Byte and one byte 3.
  if (kind == ValueKind::Enumeration) {
    const EnumValue enumerator = *value.Peek<EnumValue>();
    return PutInteger(to, enumerator.Type->Storage, enumerator.Number);
  }
  if (kind == ValueKind::Object) return PutRecord(to, value);
  Put(to, static_cast<uint8_t>(kind));
  switch (kind) {
    case ValueKind::None:
      return;
    case ValueKind::Bool:
      return Put(to, static_cast<uint8_t>(value.As<bool>()));
    case ValueKind::Byte:
      return Put(to, value.As<uint8_t>());
    case ValueKind::Int16:
      return Put(to, value.As<int16_t>());
    case ValueKind::Char16:
      return Put(to, static_cast<uint16_t>(value.As<char16_t>()));
    case ValueKind::Int32:
      return Put(to, value.As<int32_t>());
    case ValueKind::Int64:
      return Put(to, value.As<int64_t>());
    case ValueKind::Float:
      return Put(to, value.As<float>());
    case ValueKind::Double:
      return Put(to, value.As<double>());
    case ValueKind::Vector2: {
      const auto v = value.As<glm::vec2>();
      return PutAll(to, {v.x, v.y});
    }
    case ValueKind::Vector: {
      const auto v = value.As<glm::vec3>();
      return PutAll(to, {v.x, v.y, v.z});
    }
    case ValueKind::Quaternion: {
      const auto q = value.As<glm::quat>();
      return PutAll(to, {q.x, q.y, q.z, q.w});
    }
    case ValueKind::Color: {
      const auto c = value.As<Color>();
      return PutAll(to, {c.r, c.g, c.b, c.a});
    }
    case ValueKind::Text:
      return PutText(to, *value.Peek<std::string>());
    case ValueKind::List:
      // The count comes first, then each item with its own kind. A list with the Int32 5 takes 10
      // bytes: kind, 00 00 00 01, kind, 00 00 00 05.
      Put(to, static_cast<uint32_t>(value.Size()));
      for (const Value& item : value.Items()) PutValue(to, item, depth + 1);
      return;
    case ValueKind::Dictionary:
      Put(to, static_cast<uint32_t>(value.Size()));
      for (const auto& [key, item] : value.Entries()) {
        // A negative `Byte` marks a text key. The flag tells the reader which form follows: key
        // 245 becomes 0, 245, and key "ab" becomes 1, the length 2 in four bytes, then the
        // letters.
        Put(to, static_cast<uint8_t>(key.Byte < 0));
        key.Byte < 0 ? PutText(to, key.Text) : Put(to, static_cast<uint8_t>(key.Byte));
        PutValue(to, item, depth + 1);
      }
      return;
    default:
      throw ArgumentError("Functions can't travel.");
  }
}

constexpr size_t kSoon = 64;  // entries to reserve at most: the count is only what the sender claims
static size_t TakeCount(std::string_view& from) {
  const auto count = Take<uint32_t>(from);
  // Each item takes at least one byte, so a count above the bytes left can't be true. A claimed
  // 1000 with 20 bytes left fails here, before the loop starts.
  if (count > from.size()) throw Error("A record is cut off.");
  return count;
}
static Value TakeValue(std::string_view& from, int depth) {
  if (depth > kDeepest) throw Error("A record is nested too deeply.");
  const auto number = [&] { return Take<float>(from); };
  switch (static_cast<ValueKind>(Take<uint8_t>(from))) {
    case ValueKind::None:
      return {};
    case ValueKind::Bool:
      return Take<uint8_t>(from) != 0;
    case ValueKind::Byte:
      return Take<uint8_t>(from);
    case ValueKind::Int16:
      return Take<int16_t>(from);
    case ValueKind::Char16:
      return static_cast<char16_t>(Take<uint16_t>(from));
    case ValueKind::Int32:
      return Take<int32_t>(from);
    case ValueKind::Int64:
      return Take<int64_t>(from);
    case ValueKind::Float:
      return number();
    case ValueKind::Double:
      return Take<double>(from);
    // The calls in braces run in their order.
    case ValueKind::Vector2:
      return glm::vec2{number(), number()};
    case ValueKind::Vector:
      return glm::vec3{number(), number(), number()};
    case ValueKind::Quaternion: {
      // `glm::quat` takes w first, but w is sent last. x, y and z are read beforehand, since
      // arguments in parentheses have no fixed order.
      const float x = number(), y = number(), z = number();
      return glm::quat(number(), x, y, z);
    }
    case ValueKind::Color:
      return Color{number(), number(), number(), number()};
    case ValueKind::Text:
      return TakeText(from);
    case ValueKind::List: {
      List list;
      const size_t count = TakeCount(from);
      list.reserve(std::min<size_t>(count, kSoon));
      for (size_t i = 0; i < count; i++) list.push_back(TakeValue(from, depth + 1));
      return list;
    }
    case ValueKind::Dictionary: {
      Dictionary dictionary;
      const size_t count = TakeCount(from);
      dictionary.Reserve(std::min<size_t>(count, kSoon));
      for (size_t i = 0; i < count; i++) {
        const bool isText = Take<uint8_t>(from) != 0;
        // The key is read in a statement of its own, so that it is surely taken before the value
        // that follows it.
        const Dictionary::Key key = isText ? Dictionary::Key(TakeText(from)) : Dictionary::Key(Take<uint8_t>(from));
        dictionary.Add(key, TakeValue(from, depth + 1));
      }
      return dictionary;
    }
    case ValueKind::Object:
      return TakeRecord(from);
    default:
      throw Error("A record has a value of no kind.");
  }
}

std::string EncodeValue(const Value& value) {
  std::string bytes;
  PutValue(bytes, value, 0);
  return bytes;
}
Value DecodeValue(std::string_view bytes) {
  // `TakeValue` shortens `bytes` as it reads, so whatever remains afterwards doesn't belong to the
  // value.
  const Value value = TakeValue(bytes, 0);
  if (!bytes.empty()) throw Error("A record goes on behind its end.");
  return value;
}

// ---------------------------------------------------------------- states

template <class T>
static T Next(std::string_view& from, ValueKind kind) {
  // The kind must match exactly: an Int32 isn't accepted where a Byte is expected, even if its
  // number would fit. This notices a reader that is out of step with the writer.
  if (Take<uint8_t>(from) != static_cast<uint8_t>(kind)) throw Error("A state has a value of another kind.");
  return Take<T>(from);
}

// With its kind a byte takes 2 bytes, an int 5 and a vector 13. No count is written, so a reader
// has to know what comes.
void StateStream::Send(uint8_t value) { PutInteger(_written, ValueKind::Byte, value); }
void StateStream::Send(int value) { PutInteger(_written, ValueKind::Int32, value); }
void StateStream::Send(const glm::vec3& value) {
  Put(_written, static_cast<uint8_t>(ValueKind::Vector));
  PutAll(_written, {value.x, value.y, value.z});
}
uint8_t StateStream::NextByte() { return Next<uint8_t>(_left, ValueKind::Byte); }
int StateStream::NextInt() { return Next<int>(_left, ValueKind::Int32); }
glm::vec3 StateStream::NextVector() {
  // One kind byte stands before all three numbers, so only x is read with the check.
  const auto x = Next<float>(_left, ValueKind::Vector);
  const auto y = Take<float>(_left);
  return {x, y, Take<float>(_left)};
}
