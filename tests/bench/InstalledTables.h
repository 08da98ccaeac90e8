#pragma once
#include <filesystem>
#include <vector>

#include "engine/asset/Archive.h"

/// Design files, installed as the client's own for as long as this lives.
class InstalledTables {
 public:
  explicit InstalledTables(const std::vector<Archive::Content>& files);
  ~InstalledTables();

 private:
  std::filesystem::path _folder;
};
