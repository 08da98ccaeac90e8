#include "platform/sdk/Gallery.h"

#include "engine/asset/Folders.h"
#include "engine/net/Threads.h"
#include "engine/object/Routine.h"
#include "engine/text/Text.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

Ref<Gallery>& Gallery::Inst() {
  static auto& gallery = *new Ref<Gallery>(New<DesktopGallery>());
  return gallery;
}

/// Videos are big: the game goes on meanwhile.
static Routine Copy(fs::path from, fs::path to, Action<std::string> callback) {
  const auto error = std::make_shared<std::error_code>();
  const auto copied = StartWorker("gallery", [=] { fs::copy_file(from, to, *error); });
  co_await Until([copied] { return copied.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
  callback(*error ? error->message() : "");
}

Gallery::Permission DesktopGallery::SaveVideo(const std::string& file, const std::string& album,
                                              const std::string& name, Action<std::string> callback) {
  const fs::path folder = Changeable(Folders::Writable + "/gallery/" + album);
  fs::create_directories(folder);
  constexpr int kMost = 10'000;
  fs::path target = folder / Format(name, 1);
  for (int number = 2; number <= kMost && fs::exists(target); number++) target = folder / Format(name, number);
  Task::Run(Copy(Reachable(file), Changeable(target), std::move(callback)));
  return Permission::Granted;
}
