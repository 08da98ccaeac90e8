#include "battle/units/weapons/DecoyOne.h"

void DecoyOne::StartMove(int, int, glm::vec3) { NotBuilt("DecoyOne.StartMove"); }
int DecoyOne::AttackerHashCode() const { return NotBuilt("DecoyOne.AttackerHashCode"); }
