#include <cstdio>

#include "engine/asset/Options.h"
#include "engine/net/Network.h"
#include "engine/type/Error.h"

int main(int count, char** words) {
  try {
    const Options options = Options::Read({words + 1, words + count});
    Folders::Shipped = options.Shipped;
    Folders::Writable = options.Writable;
    Folders::Cache = options.Cache;
    Folders::Platform = options.Platform;
    NetworkAnswer = options.Network;
    return 0;
  } catch (const ArgumentError& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
