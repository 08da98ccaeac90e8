#pragma once
#include <mutex>
#include <string>

#include "engine/type/Value.h"

namespace httplib {
class Server;
}

/// Stands in for the update servers: it offers each file of a folder that the client has in another version. A file's
/// place there is the one below the client's writable folder.
class Updates {
 public:
  /// Clients that still have the content in `shipped` get patches where those are smaller.
  Updates(std::string folder, std::string shipped) : _folder(std::move(folder)), _shipped(std::move(shipped)) {}

  void Serve(httplib::Server& server);
  /// What differs from the client's files. `address` is that of the folder on the web.
  Value Offer(const Value& fileMaps, const std::string& address) const;

 private:
  std::string Patch(const std::string& path, const std::string& oldDigest, const std::string& newDigest) const;

  const std::string _folder, _shipped;
  mutable std::mutex _patching;
};
