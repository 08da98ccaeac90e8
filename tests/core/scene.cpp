/*
 * Checks layer constants, searches and turns in an object tree, and components that act on frames
 * or on destruction. The Tree fixture builds a root with two children, and a grandchild that
 * shares its name with one of them. Component effects show only after Frame::Step, whose argument
 * is the time that passes, so each test sets its values first, steps, and then compares with a
 * small tolerance.
 */
#include <doctest/doctest.h>

#include "core/LayerMgr.h"
#include "core/TransformHelper.h"
#include "core/components/DestroyRelative.h"
#include "core/components/DontDestroy.h"
#include "core/components/KeepRotation.h"
#include "core/components/RotateSceneObject.h"
#include "core/components/TransformBind.h"
#include "engine/object/Maths.h"
#include "tests/core/Fixtures.h"

using Tarn::LayerMgr;
using Tarn::TransformHelper;

namespace {

bool IsNear(glm::vec3 a, glm::vec3 b) { return glm::length(a - b) < 0.001f; }

struct Tree {
  Ref<SceneObject> root = SceneObject::Create("root");
  Ref<SceneObject> wing = SceneObject::Create("wing", root);
  Ref<SceneObject> innerFlap = SceneObject::Create("flap", wing);
  Ref<SceneObject> flap = SceneObject::Create("flap", root);
  ~Tree() { DestroyNow(root); }
};

TEST_CASE("layers have their numbers and bits") {
  static_assert(LayerMgr::Layer_Water == 2);
  static_assert(LayerMgr::LayerMask_FightUnit == 1 << 3);
  // The three chest layers join into one mask: 256 + 512 + 1024 = 1792.
  static_assert(LayerMgr::LayerMask_LuckyChest == (1 << 8 | 1 << 9 | 1 << 10));
  // An unknown layer does not give an empty mask: its bit is the sign bit, the smallest int.
  static_assert(FindLayer("Unknown") == -1 && LayerBit("Unknown") == std::numeric_limits<int>::min());
}

TEST_CASE_FIXTURE(Tree, "objects are found and turned") {
  // A direct child wins over a deeper one of the same name, though the deeper one was created
  // first and lies under the earlier child. Once the direct child is renamed, the same search
  // reaches the inner one.
  CHECK(TransformHelper::FindChild(root, "flap") == flap);
  CHECK(TransformHelper::FindChild(root, "wing/flap") == innerFlap);
  flap->Name = "tail";
  CHECK(TransformHelper::FindChild(root, "flap") == innerFlap);
  CHECK(TransformHelper::FindChild(root, "nose") == nullptr);
  CHECK(TransformHelper::GetHierarchy(innerFlap) == "root/wing/flap");
  CHECK(TransformHelper::GetHierarchy(root) == "root");
  CHECK(TransformHelper::GetHierarchy(nullptr).empty());

  // The target lies 90 degrees to the side, so a share of 0.5 turns the root by 45.
  TransformHelper::LookAtTarget(root, {1, 0, 0}, 0.5f);
  CHECK(IsNear(root->Euler(), {0, 45, 0}));
  // The target is the root's own position and gives no direction, so the rotation stays at 45
  // degrees.
  TransformHelper::LookAtTarget(root, {0, 0, 0}, 1);
  CHECK(IsNear(root->Euler(), {0, 45, 0}));
  // A share above 1 acts like 1: the root ends up facing the target and does not swing past it.
  TransformHelper::LookAtTarget(root, {1, 0, 0}, 5);
  CHECK(IsNear(root->Forward(), {1, 0, 0}));
}

TEST_CASE_FIXTURE(Tree, "an object keeps its rotation, turns, or follows another") {
  auto& turning = root->Add<RotateSceneObject>();
  turning.Speed = 90;
  // The object is off while the component is added, so Rotation is already set when it is switched
  // on.
  wing->SetActive(false);
  wing->Add<KeepRotation>().Rotation = {0, 30, 0};
  wing->SetActive(true);
  auto& bound = flap->Add<TransformBind>();
  bound.bindTrans = wing;
  wing->SetPosition({1, 2, 3});
  Frame::Step(0.1);
  // 90 degrees a second for 0.1 seconds make 9 degrees about z. The flap has not moved, because a
  // bound object follows nothing until bindType is chosen.
  CHECK(IsNear(root->Euler(), {0, 0, 9}));
  CHECK(IsNear(wing->Euler(), {0, 30, 0}));
  CHECK(!IsNear(flap->Position(), wing->Position()));

  bound.bindType = TransformBind::BindType::Both;
  Frame::Step(0.1);
  CHECK(IsNear(flap->Position(), wing->Position()));
  CHECK(IsNear(flap->Euler(), {0, 30, 0}));
  // The step after this runs with bindTrans pointing to a destroyed object.
  DestroyNow(wing);
  Frame::Step(0.1);

  // Switching the component off and on puts the rotation back to zero. A lap takes 360 / 90 = 4
  // seconds, and speed 0 gives the largest float instead of a division by zero.
  turning.SetEnabled(false);
  turning.SetEnabled(true);
  CHECK(IsNear(root->Euler(), {0, 0, 0}));
  CHECK(turning.GetLapUseTime() == 4);
  turning.Speed = 0;
  CHECK(turning.GetLapUseTime() == std::numeric_limits<float>::max());
}

TEST_CASE_FIXTURE(Tree, "companions are switched off; some objects outlast their scene") {
  const auto kept = SceneObject::Create("kept");
  kept->Add<DontDestroy>();
  // The list may hold null. The companion is switched off, not destroyed, so its state can still
  // be read.
  wing->Add<DestroyRelative>().relativeObjs = {flap, nullptr};
  DestroyNow(wing);
  CHECK(!flap->ActiveSelf());

  OpenEmptyScene();
  CHECK(flap == nullptr);
  CHECK(kept != nullptr);
  // The object has outlived its scene, so the test must remove it itself or later tests would meet
  // it.
  DestroyNow(kept);
}

}  // namespace
