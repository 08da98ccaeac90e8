#pragma once
#include "engine/physics/Contact.h"

/// Hears of contacts, as shots and planes do.
class Struck : public Component, public ContactHandler {
 public:
  static int Hits;
  void OnContactBegin(const Contact& contact) override;
};
