#include "engine/type/Reach.h"

#include "engine/type/Error.h"

namespace fs = std::filesystem;

namespace {
struct Limits {
  std::vector<fs::path> Paths;
  std::string Secret;
};
std::atomic<const Limits*> limits = nullptr;  // set once, and never destroyed: workers ask, too
thread_local bool isInSecret = false;
}  // namespace

/// Links count by their own place: the client makes none.
static fs::path Plain(const std::string& path) {
  fs::path plain = fs::absolute(path).lexically_normal();
  return plain.has_filename() ? plain : plain.parent_path();  // "folder/"
}

static bool IsBelow(const fs::path& path, const fs::path& top) {
  return std::ranges::mismatch(top, path).in1 == top.end();
}

void LimitReach(std::vector<std::string> paths, std::string secret) {
  auto* made = new Limits{{}, Plain(secret)};
  for (const std::string& path : paths) {
    if (!path.empty()) made->Paths.push_back(Plain(path));
  }
  limits = made;
}

const std::string& Reachable(const std::string& path) {
  const Limits* const now = limits;
  if (!now) return path;
  const fs::path plain = Plain(path);
  const bool isSecret = plain.string().starts_with(now->Secret) && !isInSecret;
  const auto holds = [&](const fs::path& top) { return IsBelow(plain, top); };
  if (!isSecret && std::ranges::any_of(now->Paths, holds)) return path;
  throw FileError("The client has no business with the file \"" + path + "\".");
}

void InSecret(const std::function<void()>& function) {
  const bool before = std::exchange(isInSecret, true);
  try {
    function();
  } catch (...) {
    isInSecret = before;
    throw;
  }
  isInSecret = before;
}
