#pragma once
#include <memory>

#include "engine/net/PacketGuard.h"

/// A server's proof of who it is. It is made anew for each run, so clients have to be told of its certificate.
class TlsIdentity {
 public:
  /// For a server on this machine.
  TlsIdentity();

  /// In PEM format.
  std::string Certificate;
  std::shared_ptr<struct ssl_ctx_st> Context;
};

/// Carries packets over TLS. All have to be reliable: if one was lost, nothing behind it could be read.
class PacketTls : public PacketGuard {
 public:
  /// For a client. The server has to have this certificate, or, if that is empty, one for its address that the system
  /// trusts.
  PacketTls(std::string host, std::string certificate) : _host(std::move(host)), _certificate(std::move(certificate)) {}
  /// For a server.
  explicit PacketTls(const TlsIdentity& identity);

  std::string Greet(std::string_view heard) override;
  std::string Close(std::string_view packet, bool reliable) override;
  std::string Open(std::string_view packet, bool reliable) override;

 private:
  void Begin(struct ssl_ctx_st& context);
  void Connect();
  void Take(std::string_view bytes);
  std::string Written();

  const std::string _host, _certificate;
  std::unique_ptr<struct ssl_st, void (*)(struct ssl_st*)> _line{nullptr, nullptr};
};
