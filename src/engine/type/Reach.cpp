#include "engine/type/Reach.h"

#include "engine/type/Error.h"
#include "engine/type/Rights.h"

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

static const std::string& Check(const std::string& path, bool changes) {
  const Limits* const now = limits;
  const fs::path plain = now ? Plain(path) : "";
  const auto begins = [&](const std::string& start) { return plain.string().starts_with(start); };
  const auto holds = [&](const fs::path& top) { return IsBelow(plain, top); };
  const auto isOpen = [&] {
    if (begins(now->Secret) && !isInSecret) return false;
    if (changes && !Errand::Has(Right::ChangeContent) && std::ranges::any_of(now->Content, begins)) return false;
    return std::ranges::any_of(now->Paths, holds);
  };
  if (Errand::Has(Right::OpenFiles) && (!now || isOpen())) return path;
  throw FileError("The client has no business with the file \"" + path + "\".");
}
const std::string& Reachable(const std::string& path) { return Check(path, false); }
const std::string& Changeable(const std::string& path) { return Check(path, true); }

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
