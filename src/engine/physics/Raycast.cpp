#include "engine/physics/Raycast.h"

#include "engine/type/Log.h"

RayHit Raycast(glm::vec3, glm::vec3, float, int) { return NotBuilt("Raycast"); }
std::vector<RayHit> RaycastAll(glm::vec3, glm::vec3, float, int) { return NotBuilt("RaycastAll"); }
bool SegmentHits(glm::vec3, glm::vec3, int) { return NotBuilt("SegmentHits"); }
