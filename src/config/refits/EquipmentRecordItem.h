#pragma once
#include <map>
#include <string>

/// How far the equipment in one place of a plane is.
struct EquipmentRecordItem {
  int star = 0;  // 0: there is none yet
  int level = 0;
};

/// By plane and equipment: "101@3".
using EquipmentRecords = std::map<std::string, EquipmentRecordItem>;
