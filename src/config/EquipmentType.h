#pragma once

/// The places of a plane that take equipment. Design files count them from 1.
enum class EquipmentType { Engine = 0, Airfoil = 1, Armor = 2, Radar = 3 };
