#include "engine/physics/Collider.h"

#include "engine/render/Mesh.h"
#include "engine/type/Log.h"

void Collider::OnEnable() { NotBuilt("Collider.OnEnable"); }
void Collider::OnDisable() { NotBuilt("Collider.OnDisable"); }
void MeshCollider::Validate() { NotBuilt("MeshCollider.Validate"); }
