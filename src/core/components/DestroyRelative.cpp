#include "core/components/DestroyRelative.h"

void DestroyRelative::OnDestroy() {
  for (const auto& object : relativeObjs) {
    if (object) object->SetActive(false);
  }
}
