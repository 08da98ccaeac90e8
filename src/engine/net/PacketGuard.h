#pragma once
#include <memory>
#include <string>
#include <string_view>

/// Keeps others from reading, changing, inventing and repeating the packets of one connection. Each side has its own.
class PacketGuard {
 public:
  virtual ~PacketGuard() = default;

  /// First both sides make sure of each other: takes what the other one has sent, nothing at a client's begin, and
  /// gives what to send back, if anything. Throws an Error for somebody else.
  virtual std::string Greet(std::string_view heard) = 0;
  bool IsSure() const { return _isSure; }
  /// Who the other side is, for a server that wants to know.
  const std::string& Name() const { return _name; }

  // ---- from then on
  virtual std::string Close(std::string_view packet, bool reliable) = 0;
  /// Throws an Error for what the other side hasn't sent, or not now.
  virtual std::string Open(std::string_view packet, bool reliable) = 0;

 protected:
  bool _isSure = false;
  std::string _name;
};
using GuardRef = std::shared_ptr<PacketGuard>;
