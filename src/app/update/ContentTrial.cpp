#include "app/update/ContentTrial.h"

#include "app/update/Installation.h"
#include "core/Guarded.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/StoredSettings.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

namespace GameFramework {

static constexpr const char *kUpdated = "ContentUpdated", *kStarts = "ContentStarts", *kRefused = "ContentRefused";

/// So many starts may be in vain.
static constexpr int kMost = 3;
/// Whether the present start is one of those that are counted.
static bool counts = false;

static void Count(bool now) {
  if (counts == now || !StoredSettings::Get(kUpdated, 0)) return;
  counts = now;
  StoredSettings::Set(kStarts, StoredSettings::Get(kStarts, 0) + (now ? 1 : -1));
  StoredSettings::Save();
}
void ContentTrial::Wait() { Count(false); }
void ContentTrial::GoOn() { Count(true); }

void ContentTrial::Begin() {
  counts = false;
  StoredSettings::Set(kUpdated, 1);
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

bool ContentTrial::Start() {
  counts = false;
  GoOn();
  if (StoredSettings::Get(kStarts, 0) <= kMost) return true;
  Refuse();
  return false;
}

void ContentTrial::Fail() {
  if (!StoredSettings::Get(kUpdated, 0)) return;
  StoredSettings::Set(kStarts, kMost);
  StoredSettings::Save();
}

void ContentTrial::Refuse() {
  if (!StoredSettings::Get(kUpdated, 0)) return;
  Guarded("The manifest of the update", [] {
    const std::string manifest = Installation::Manifest();
    StoredSettings::Set(kRefused, FileHashUtils::MD5File(manifest) + " " + FileHashUtils::SHA1File(manifest));
    StoredSettings::Save();
  });
  Log::Error("The updated content does not lead to the hangar: the shipped one comes back.");
}

void ContentTrial::Pass() {
  counts = false;
  if (StoredSettings::Get(kStarts, 0) == 0) return;
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

void ContentTrial::End() {
  StoredSettings::Delete(kUpdated);
  StoredSettings::Delete(kStarts);
}

bool ContentTrial::Refuses(const std::string& digest) {
  const std::string refused = StoredSettings::Get(kRefused, "");
  return std::ranges::any_of(Split(refused, ' '), [&](auto known) { return EqualsAnyCase(known, digest); });
}

}  // namespace GameFramework
