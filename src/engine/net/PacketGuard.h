#pragma once
#include <memory>
#include <string>
#include <string_view>

/// Keeps others from reading, changing, forging and repeating the packets of one connection. Each side has its own.
class PacketGuard {
 public:
  virtual ~PacketGuard() = default;

  /// The greeting, in which both sides make sure of each other. Takes what the other side has sent, or nothing when a
  /// client begins, and gives what to send back, if anything. Throws an Error when the other side is somebody else.
  virtual std::string Greet(std::string_view heard) = 0;
  bool IsSure() const { return _isSure; }
  /// Who the other side is, for a server that wants to know.
  const std::string& Name() const { return _name; }

  // ---- after the greeting
  virtual std::string Close(std::string_view packet, bool reliable) = 0;
  /// Throws an Error for a packet that the other side hasn't sent, or that comes out of turn.
  virtual std::string Open(std::string_view packet, bool reliable) = 0;

 protected:
  bool _isSure = false;
  std::string _name;
};
using GuardRef = std::shared_ptr<PacketGuard>;
