#include "app/update/ContentTrial.h"

#include "app/update/Installation.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/StoredSettings.h"
#include "engine/type/Log.h"

namespace GameFramework {

static constexpr const char *kUpdated = "ContentUpdated", *kStarts = "ContentStarts", *kRefused = "ContentRefused";

void ContentTrial::Begin() {
  StoredSettings::Set(kUpdated, 1);
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

bool ContentTrial::Start() {
  constexpr int kMost = 3;
  if (!StoredSettings::Get(kUpdated, 0)) return true;
  const int starts = StoredSettings::Get(kStarts, 0) + 1;
  StoredSettings::Set(kStarts, starts);
  if (starts > kMost) StoredSettings::Set(kRefused, FileHashUtils::SHA1File(Installation::Manifest()));
  StoredSettings::Save();
  if (starts > kMost) Log::Error("The updated content has never led to the hangar: the shipped one comes back.");
  return starts <= kMost;
}

void ContentTrial::Pass() {
  if (StoredSettings::Get(kStarts, 0) == 0) return;
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

void ContentTrial::End() {
  StoredSettings::Delete(kUpdated);
  StoredSettings::Delete(kStarts);
}

std::string ContentTrial::Refused() { return StoredSettings::Get(kRefused, ""); }

}  // namespace GameFramework
