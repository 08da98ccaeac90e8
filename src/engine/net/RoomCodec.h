#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// The bytes of a value for clients and the room server: kinds stay exact, dictionaries keep their order, all numbers
/// are big-endian. An enumerator becomes its underlying integer. Throws an ArgumentError for what can't be sent.
std::string EncodeValue(const Value& value);
/// Throws an Error for invalid bytes: cut off, nested too deeply, or with numbers that aren't finite.
Value DecodeValue(std::string_view bytes);

/// How the records of one class are sent.
struct RecordForm {
  uint8_t Code;
  std::function<std::string(const Object&)> Write;
  std::function<Ref<Object>(std::string_view)> Read;  // throws when the bytes are cut off
};
void RegisterRecordForm(const std::type_info& type, RecordForm form);
/// From now on records of exactly this class can be sent, under this code.
template <class T>
void RegisterRecord(uint8_t code, std::string (*write)(const T&), Ref<T> (*read)(std::string_view)) {
  RegisterRecordForm(typeid(T), {code, [=](const Object& record) { return write(static_cast<const T&>(record)); },
                                 [=](std::string_view bytes) { return Ref<Object>(read(bytes)); }});
}

/// The state that a unit sends again and again: a few values, read in the order in which they were written.
class StateStream {
 public:
  StateStream() = default;
  explicit StateStream(std::string_view received) : _left(received) {}

  void Send(uint8_t value);
  void Send(int value);
  void Send(const glm::vec3& value);

  /// Throw an Error when something else comes next.
  uint8_t NextByte();
  int NextInt();
  glm::vec3 NextVector();

  const std::string& Written() const { return _written; }

 private:
  std::string _written;
  std::string_view _left;
};

/// A component that all clients in a room have: one of them writes its state, and the others read it.
class StateOwner {
 public:
  /// When it writes nothing, nothing is sent.
  virtual void WriteState(StateStream& stream) = 0;
  /// `sentAt` is the server's time, in milliseconds; so is the sender's ping.
  virtual void ReadState(StateStream& stream, uint32_t sentAt, int senderPing) = 0;

 protected:
  ~StateOwner() = default;
};
