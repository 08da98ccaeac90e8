#include "battle/flow/missions/NpcBirthPointMgr.h"

#include <cmath>
#include <iterator>

#include "engine/object/Maths.h"
#include "engine/object/Random.h"

namespace {

constexpr float Height = 2000;
struct Point {
  float x, z;
};
/// Of several points that are equally near, the first one counts.
constexpr Point Points[] = {
    {0, 0},         {0, 3500},     {3500, 0},      {0, -3500},    {-3500, 0},    {3500, 3500},  {3500, -3500},
    {-3500, -3500}, {-3500, 3500}, {3500, 7000},   {7000, 3500},  {7000, -3500}, {3500, -7000}, {-3500, -7000},
    {-7000, -3500}, {-7000, 3500}, {-3500, 7000},  {0, 7000},     {7000, 0},     {0, -7000},    {-7000, 0},
    {-5425, 5425},  {5425, 5425},  {-5425, -5425}, {5425, -5425},
};
glm::vec3 Place(Point point) { return {point.x, Height, point.z}; }
float SquaredDistance(Point point, glm::vec3 position) {
  const glm::vec3 way = Place(point) - position;
  return glm::dot(way, way);
}

struct Choice {
  Point Nearest = Points[0];
  Point Second = Points[0];  // the nearest of those before `Nearest` in the list
};
Choice Choose(glm::vec3 position, float distance) {
  constexpr float None = INFINITY;
  Choice choice;
  float best = None;
  for (const Point point : Points) {
    const float squared = SquaredDistance(point, position);
    if (squared <= distance * distance || squared >= best) continue;
    if (best != None) choice.Second = choice.Nearest;
    choice.Nearest = point;
    best = squared;
  }
  return choice;
}

}  // namespace

glm::vec3 NpcBirthPointMgr::GetRandomBirthPoint() {
  return Place(Points[Random::Range(0, static_cast<int>(std::size(Points)))]);
}
glm::vec3 NpcBirthPointMgr::GetPlayerDefaultBirthPos() { return {Points[0].x, 1500, Points[0].z}; }
glm::vec3 NpcBirthPointMgr::GetClosetPostion(glm::vec3 position, float distance) {
  return Place(Choose(position, distance).Nearest);
}
glm::vec3 NpcBirthPointMgr::GetSecondClosetPostion(glm::vec3 position, float distance) {
  return Place(Choose(position, distance).Second);
}
