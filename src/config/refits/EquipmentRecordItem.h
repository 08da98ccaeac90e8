#pragma once
#include <map>
#include <string>

/// How far the equipment in one place of a plane is.
struct EquipmentRecordItem {
  int star = 0;  // 0: there is none yet
  int level = 0;
};

/// A player's equipment, by plane and place: "101@3".
using EquipmentRecords = std::map<std::string, EquipmentRecordItem>;
