#pragma once
#include <algorithm>
#include <iterator>
#include <string_view>

/// The layers of scene objects, by their number: a camera draws only some of them, and only some touch each other.
inline constexpr std::string_view LayerNames[] = {
    "Default",        "Terrain", "Water",      "FightUnit",      "Weapon", "FlameTracer", "Flag",
    "VirtualTrigger", "Hangar",  "LuckyChest", "ReflectTerrain", "UI",     "GUI",         "Share",
};

/// -1 when there is no such layer.
constexpr int FindLayer(std::string_view name) {
  const auto* const found = std::ranges::find(LayerNames, name);
  return found == std::end(LayerNames) ? -1 : static_cast<int>(found - LayerNames);
}
/// Empty when there is no such layer.
constexpr std::string_view LayerName(int layer) {
  return layer >= 0 && layer < static_cast<int>(std::size(LayerNames)) ? LayerNames[layer] : "";
}
/// The bit of a layer in a camera's or a ray's mask; the last bit when there is no such layer.
constexpr int LayerBit(std::string_view name) { return static_cast<int>(1u << (FindLayer(name) & 31)); }
