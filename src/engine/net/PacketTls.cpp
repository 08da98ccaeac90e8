#include "engine/net/PacketTls.h"

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include "engine/type/Error.h"

/// What the library says of its last failure.
static std::string Reason() {
  const char* const reason = ERR_reason_error_string(ERR_get_error());
  ERR_clear_error();
  return reason ? reason : "There is no answer that makes sense.";
}

static std::shared_ptr<SSL_CTX> NewContext(const SSL_METHOD* method) {
  const std::shared_ptr<SSL_CTX> context(SSL_CTX_new(method), SSL_CTX_free);
  if (!context) throw Error("TLS doesn't start: " + Reason());
  SSL_CTX_set_min_proto_version(context.get(), TLS1_3_VERSION);
  SSL_CTX_set_num_tickets(context.get(), 0);  // nobody resumes a connection
  return context;
}

// ---------------------------------------------------------------- who a server is

static std::string WritePem(X509* certificate) {
  const std::unique_ptr<BIO, int (*)(BIO*)> text(BIO_new(BIO_s_mem()), BIO_free);
  PEM_write_bio_X509(text.get(), certificate);
  char* bytes;
  const long size = BIO_get_mem_data(text.get(), &bytes);
  return {bytes, static_cast<size_t>(size)};
}

TlsIdentity::TlsIdentity() : Context(NewContext(TLS_server_method())) {
  const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
  const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
  X509_set_version(certificate.get(), X509_VERSION_3);
  // Valid at any date: the clock may be corrected while the server runs.
  ASN1_TIME_set(X509_getm_notBefore(certificate.get()), 0);
  ASN1_TIME_set_string(X509_getm_notAfter(certificate.get()), "99991231235959Z");
  X509_NAME* const name = X509_get_subject_name(certificate.get());
  X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("services"), -1, -1, 0);
  X509_set_issuer_name(certificate.get(), name);
  X509_set_pubkey(certificate.get(), key.get());
  X509_EXTENSION* const address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
  X509_add_ext(certificate.get(), address, -1);
  X509_EXTENSION_free(address);
  X509_sign(certificate.get(), key.get(), EVP_sha256());
  if (SSL_CTX_use_certificate(Context.get(), certificate.get()) != 1 ||
      SSL_CTX_use_PrivateKey(Context.get(), key.get()) != 1)
    throw Error("No certificate can be made: " + Reason());
  Certificate = WritePem(certificate.get());
}

// ---------------------------------------------------------------- a connection

PacketTls::PacketTls(const TlsIdentity& identity) {
  Begin(*identity.Context);
  SSL_set_accept_state(_line.get());
}

/// The library reads and writes memory: the host's packets carry the bytes.
void PacketTls::Begin(SSL_CTX& context) {
  _line = {SSL_new(&context), SSL_free};
  SSL_set_bio(_line.get(), BIO_new(BIO_s_mem()), BIO_new(BIO_s_mem()));
}

void PacketTls::Connect() {
  const auto context = NewContext(TLS_client_method());
  if (_certificate.empty()) {
    SSL_CTX_set_default_verify_paths(context.get());
  } else {
    const std::unique_ptr<BIO, int (*)(BIO*)> text(BIO_new_mem_buf(_certificate.data(), -1), BIO_free);
    const std::unique_ptr<X509, void (*)(X509*)> only(PEM_read_bio_X509(text.get(), nullptr, nullptr, nullptr),
                                                      X509_free);
    if (!only) throw Error("The certificate that is wanted can't be read: " + Reason());
    X509_STORE_add_cert(SSL_CTX_get_cert_store(context.get()), only.get());
  }
  SSL_CTX_set_verify(context.get(), SSL_VERIFY_PEER, nullptr);
  Begin(*context);
  SSL_set_connect_state(_line.get());
  if (X509_VERIFY_PARAM_set1_ip_asc(SSL_get0_param(_line.get()), _host.c_str()) != 1) {
    SSL_set1_host(_line.get(), _host.c_str());
    SSL_set_tlsext_host_name(_line.get(), _host.c_str());
  }
}

void PacketTls::Take(std::string_view bytes) {
  ERR_clear_error();  // an earlier failure elsewhere would count as ours
  BIO_write(SSL_get_rbio(_line.get()), bytes.data(), static_cast<int>(bytes.size()));
}
std::string PacketTls::Written() {
  BIO* const written = SSL_get_wbio(_line.get());
  std::string bytes(BIO_ctrl_pending(written), '\0');
  BIO_read(written, bytes.data(), static_cast<int>(bytes.size()));
  return bytes;
}

std::string PacketTls::Greet(std::string_view heard) {
  if (!_line) Connect();
  Take(heard);
  const int result = SSL_do_handshake(_line.get());
  if (result != 1 && SSL_get_error(_line.get(), result) != SSL_ERROR_WANT_READ) throw Error(Reason());
  _isSure = result == 1;
  return Written();
}

std::string PacketTls::Close(std::string_view packet, bool reliable) {
  if (!reliable) throw ArgumentError("What goes over TLS has to arrive.");
  if (!packet.empty() && SSL_write(_line.get(), packet.data(), static_cast<int>(packet.size())) <= 0)
    throw Error(Reason());
  return Written();
}

/// What one packet of the host brings is one packet here, too, however many TLS records it took.
std::string PacketTls::Open(std::string_view packet, bool) {
  Take(packet);
  std::string opened;
  for (;;) {
    char part[SSL3_RT_MAX_PLAIN_LENGTH];
    const int size = SSL_read(_line.get(), part, sizeof part);
    if (size > 0) {
      opened.append(part, static_cast<size_t>(size));
    } else if (SSL_get_error(_line.get(), size) == SSL_ERROR_WANT_READ) {
      return opened;
    } else {
      throw Error(Reason());
    }
  }
}
