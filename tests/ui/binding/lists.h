#pragma once
#include "ui/binding/ItemCollectionBinding.h"

class PilotRow : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Name;
};

class SquadModel : public UIBinding::ItemContext {
 public:
  UIBinding::Collection<PilotRow> Pilots;
};
