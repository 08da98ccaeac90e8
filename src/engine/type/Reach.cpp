#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace {
struct Limits {
  std::vector<fs::path> Paths;
  std::string Secret;
  std::vector<std::string> Content;
};
std::atomic<const Limits*> limits = nullptr;  // set once, and never destroyed: workers ask, too
thread_local bool isInSecret = false;
}  // namespace
thread_local bool GuestTurn::Is = false;

/// Links count by their own place: the client makes none.
static fs::path Plain(const std::string& path) {
  fs::path plain = fs::absolute(path).lexically_normal();
  return plain.has_filename() ? plain : plain.parent_path();  // "folder/"
}

static bool IsBelow(const fs::path& path, const fs::path& top) {
  return std::ranges::mismatch(top, path).in1 == top.end();
}

void LimitReach(std::vector<std::string> paths, std::string secret, std::vector<std::string> content) {
  auto* made = new Limits{{}, Plain(secret), {}};
  for (const std::string& path : paths) {
    if (!path.empty()) made->Paths.push_back(Plain(path));
  }
  for (const std::string& path : content) {
    if (!path.empty()) made->Content.push_back(Plain(path));
  }
  limits = made;
}

const std::string& Reachable(const std::string& path) {
  const Limits* const now = limits;
  if (!now) return path;
  const fs::path plain = Plain(path);
  const auto begins = [&](const std::string& start) { return plain.string().starts_with(start); };
  const auto holds = [&](const fs::path& top) { return IsBelow(plain, top); };
  const bool isSecret = begins(now->Secret) && !isInSecret;
  const bool isContent = GuestTurn::Is && std::ranges::any_of(now->Content, begins);
  if (isSecret || isContent || std::ranges::none_of(now->Paths, holds)) {
    throw FileError("The client has no business with the file \"" + path + "\".");
  }
  return path;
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
