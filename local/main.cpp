#include <httplib.h>

#include <cstdio>

#include "local/Updates.h"

/// The services that the client needs, on this machine and for this machine only.
int main(int count, char** words) {
  if (count != 3) {
    std::fprintf(stderr,
                 "Usage: local FOLDER SHIPPED\nServes what lies in FOLDER/updates to clients that ship SHIPPED.\n");
    return 2;
  }
  httplib::Server server;
  Updates updates(words[1] + std::string("/updates"), words[2]);
  updates.Serve(server);
  constexpr int kPort = 8300;
  if (server.listen("127.0.0.1", kPort)) return 0;
  std::fprintf(stderr, "Port %d is taken: are the services running already?\n", kPort);
  return 1;
}
