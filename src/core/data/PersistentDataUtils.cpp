#include "core/data/PersistentDataUtils.h"

#include <fstream>

#include "engine/asset/Folders.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Log.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace Common {

static std::string PathOf(const std::string& relativePath) { return Folders::Writable + "/" + relativePath; }

bool PersistentDataUtils::IsDirectoryWritable(const std::string& path) {
  try {
    const std::string probe = path + "/" + NewIdentifier();
    return std::ofstream(Changeable(probe)).is_open() && fs::remove(probe);
  } catch (const std::exception&) {
    return false;
  }
}

std::optional<std::string> PersistentDataUtils::GetPersistentFile(const std::string& relativePath) {
  const std::string path = PathOf(relativePath);
  std::error_code missing;
  return fs::is_regular_file(Reachable(path), missing) ? std::optional(path) : std::nullopt;
}

bool PersistentDataUtils::SaveData(const std::string& relativePath, std::string_view bytes) {
  try {
    ReplaceFile(PathOf(relativePath), bytes);
    return true;
  } catch (const std::exception& error) {
    Log::Exception(error, "couldn't save data to: " + relativePath);
    return false;
  }
}

std::string PathUtils::PathCombine(const std::string& a, const std::string& b) {
  return b.empty() ? a : (fs::path(a) / b).string();
}
std::string PathUtils::PathCombine(const std::string& a, const std::string& b, const std::string& c) {
  return PathCombine({a, b, c});
}
std::string PathUtils::PathCombine(const std::string& a, const std::string& b, const std::string& c,
                                   const std::string& d) {
  return PathCombine({a, b, c, d});
}
std::string PathUtils::PathCombine(const std::vector<std::string>& pieces) {
  std::string path = pieces.at(0);
  for (size_t i = 1; i < pieces.size(); i++) path = PathCombine(path, pieces[i]);
  return path;
}

}  // namespace Common
