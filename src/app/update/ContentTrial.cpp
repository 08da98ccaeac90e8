#include "app/update/ContentTrial.h"

#include "app/update/Installation.h"
#include "core/Guarded.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/StoredSettings.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

namespace GameFramework {

static constexpr const char *kUpdated = "ContentUpdated", *kStarts = "ContentStarts", *kRefused = "ContentRefused";

// What `kUpdated` says of the content: none for the shipped one.
enum { kOnTrial = 1, kProven = 2 };
// How much a start in vain counts, how much one that may not be the content's fault, and how much is too much.
static constexpr int kInVain = 3, kPerhaps = 1, kMost = 3 * kInVain;
static int counted = 0;  // what the present start has counted

static void Count(int now) {
  if (counted == now || !StoredSettings::Get(kUpdated, 0)) return;
  StoredSettings::Set(kStarts, StoredSettings::Get(kStarts, 0) + now - std::exchange(counted, now));
  StoredSettings::Save();
}
void ContentTrial::Wait() { Count(0); }
void ContentTrial::WaitForLogin() { Count(StoredSettings::Get(kUpdated, 0) == kOnTrial ? kPerhaps : 0); }
void ContentTrial::GoOn() { Count(kInVain); }

void ContentTrial::Begin() {
  counted = 0;
  StoredSettings::Set(kUpdated, kOnTrial);
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

bool ContentTrial::Start() {
  counted = 0;
  GoOn();
  if (StoredSettings::Get(kStarts, 0) <= kMost) return true;
  Refuse();
  return false;
}

void ContentTrial::Fail() {
  if (StoredSettings::Get(kUpdated, 0) != kOnTrial) return;  // something else may have gone wrong today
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
  counted = 0;
  if (StoredSettings::Get(kStarts, 0) == 0) return;
  StoredSettings::Set(kUpdated, kProven);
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
