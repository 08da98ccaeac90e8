#include "hangar/airfield/AirportViewSys.h"

#include "battle/presentation/effects/plane/AppearanceControl.h"
#include "battle/units/flight/FrameShare.h"
#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/weapons/WeaponType.h"
#include "core/Guarded.h"
#include "engine/asset/Resources.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Pointers.h"
#include "hangar/StandingPlane.h"
#include "hangar/WideView.h"
#include "hangar/airfield/AirportFleet.h"
#include "hangar/airfield/PlaneOwnerPanel.h"
#include "server/player/UserProfile.h"

constexpr float kHalfRunway = AirportPlanesArrangement::RunwayWidth / 2;

/// How far the fleet reaches towards the viewer, from the middle.
static float EdgeOf(float fleetLength, float yaw) {
  const glm::vec3 ahead = glm::abs(Euler(0, yaw, 0) * glm::vec3(0, 0, 1));
  return std::min(kHalfRunway / std::max(ahead.x, 1e-5f), fleetLength / 2 / std::max(ahead.z, 1e-5f));
}

void AirportViewSys::Start() {
  auto planes = AirportFleet::DisplayPlanes();
  if (planes.empty() && UserProfile::Inst()->id == 0) {
    for (const int planeId : testPlanes) planes.push_back({.planeId = planeId});
  }
  planes = AirportPlanesArrangement::ArrangementPlanes(std::move(planes));
  _fleetLength = AirportPlanesArrangement::CalcPhalanxLength(planes);
  if (!Cam) Cam = Owner().GetInChildren<Camera>();
  Cam->FieldOfView = WideView(30);
  _pivot = Cam->Owner().Parent();
  _lookAngle = static_cast<float>(initLookAngle);
  _tiltAngle = initPivotEulerX;
  const Threshold range = RangeOf(_fleetLength, _lookAngle, _tiltAngle);
  _distance = (range.Min + range.Max) / 2;
  Run(Park(std::move(planes)));
}

// ---------------------------------------------------------------- planes

/// One in each frame, so that the view never stops.
Routine AirportViewSys::Park(std::vector<PlaneArrangementInfo> planes) {
  const auto place = FindObject("PlanesRoot");
  for (const PlaneArrangementInfo& plane : planes) {
    co_await EndOfFrame;
    Guarded("A plane on the airfield", [&] { ParkPlane(plane, place); });
  }
}

static void LayShadow(const PlaneArrangementInfo& info, const Ref<SceneObject>& place) {
  const auto looks = CfgDataCollection::Get<PlaneMiscCfgData>();
  const auto shadow = SceneObject::Create("shadow_" + std::to_string(info.planeId), &*place);
  glm::vec3 ground = info.position + looks->GetPlaneShadowPosition_Airport(info.planeId);
  ground.y = 0.1f;
  shadow->SetLocalPosition(ground);
  shadow->SetLocalEuler({90, 0, 0});
  shadow->SetLocalScale(glm::vec3(looks->GetPlaneShadowScale_Airport(info.planeId)));
  auto& picture = shadow->Add<Renderer>();
  picture.Material = Resources::Load<Material>("Hangar/Shadow");
  StandingPlane::ShowShadow(&picture, info.planeId);
}

void AirportViewSys::ParkPlane(const PlaneArrangementInfo& info, const Ref<SceneObject>& place) {
  const auto looks = CfgDataCollection::Get<PlaneMiscCfgData>();
  const auto keeper = StandingPlane::Create(info.planeId, place);
  const Ref<SceneObject> plane = &keeper->Owner();
  keeper->SetUp(info.planeId, info.coatId, false, false, false, true);
  const glm::vec3 turn = looks->GetPlaneDisplayRotation(info.planeId);
  plane->SetLocalPosition(info.position + looks->GetPlaneDisplayPosition_Airport(info.planeId));
  plane->SetLocalEuler({turn.x, 0, turn.z});
  LayShadow(info, place);

  for (const auto& flame : AppearanceControl::EquipEngineInBattlefield(info.planeId, plane)) {
    flame->SetLocalScale(AppearanceControl::IdleFlame);
  }
  for (const int weaponId : {FreeWeapon::Missile, FreeWeapon::MissileGr}) {
    const auto missiles = StandingPlane::CreateMissiles(info.planeId, weaponId);
    if (!missiles.empty()) keeper->SetMissile(weaponId, missiles);
  }
  if (!info.playerAlias.empty() && PlaneOwnerPanel::Exist()) PlaneOwnerPanel::Inst()->AddItem(plane, info);
}

// ---------------------------------------------------------------- fingers

void AirportViewSys::Update() {
  auto touches = Input::Touches();
  // The fingers that the mouse wheel plays still rest there when the player already begins to drag.
  if (!std::ranges::all_of(touches, &Touch::OfWheel)) std::erase_if(touches, std::mem_fn(&Touch::OfWheel));
  if (touches.size() != 1) Release();
  if (touches.size() != 2) _pinch = 0;
  if (touches.size() == 1) Turn(touches[0]);
  if (touches.size() == 2) Zoom(touches[0], touches[1]);
}

void AirportViewSys::Release() {
  _finger = -1;
  _input = {0, 0};
}

void AirportViewSys::Turn(const Touch& finger) {
  if (finger.Phase == TouchPhase::Began && !Pointers::IsOverInterface(finger.Id)) _finger = finger.Id;
  if (finger.Id != _finger) return;
  const glm::vec2 way = finger.Movement / Screen::DotsPerInch();
  _input = glm::mix(_input, {LockX ? 0 : way.x, LockY ? 0 : way.y}, FrameShare(LerpScale));

  // The further the fleet reaches towards the viewer, and the flatter he looks, the slower it turns.
  const float edge = EdgeOf(_fleetLength, _lookAngle);
  const float length = edge > kHalfRunway ? edge / kHalfRunway - 1 : 1;
  const float flat = 1 - (_tiltAngle - TiltNormal.Min) / (TiltNormal.Max - TiltNormal.Min);
  _lookAngle += _input.x * TurnSpeed.x / (length * flat + 1);
  _tiltAngle = std::clamp(_tiltAngle - _input.y * TurnSpeed.y, TiltNormal.Min, TiltNormal.Max);
  if (Ends(finger.Phase)) Release();
}

void AirportViewSys::Zoom(const Touch& first, const Touch& second) {
  if (Pointers::IsOverInterface(first.Id) || Pointers::IsOverInterface(second.Id)) return;
  const float apart = glm::distance(first.Position, second.Position), before = std::exchange(_apart, apart);
  const float change = second.Phase == TouchPhase::Began ? 0 : (apart - before) / Screen::DotsPerInch();
  _lastPinch = Clock::Game();
  // The mouse wheel acts as two fingers, which jump by a notch and then rest for a moment: that long it zooms.
  if (std::abs(change) > 1e-4f || !first.OfWheel) _pinch = change > 1e-4f ? 1 : change < -1e-4f ? -1 : 0;
}

// ---------------------------------------------------------------- the camera

Threshold AirportViewSys::RangeOf(float fleetLength, float yaw, float tilt) {
  constexpr float kFurthest = 500;
  const float corner = std::hypot(fleetLength / 2, kHalfRunway), edge = EdgeOf(fleetLength, yaw);
  const float height = std::sin(glm::radians(tilt));
  const float nearest = std::min(edge + (corner - edge + 1.8f * edge) * height, kFurthest);
  return {nearest, nearest * 1.5f};
}

void AirportViewSys::SetPivot(glm::vec3 position) { _pivotPosition = position; }
void AirportViewSys::SetPivotX(float x) { _pivotPosition.x = x; }

void AirportViewSys::LateUpdate() {
  constexpr float kPivotTime = 0.2f;
  const Threshold range = RangeOf(_fleetLength, _lookAngle, _tiltAngle);
  _distance -= _pinch * ZoomSpeed * Clock::Frame();
  _distance = std::clamp(_distance, range.Min - 5, range.Max + 0.2f * (range.Max - range.Min));
  if (Input::Touches().empty() && Clock::Game() - _lastPinch > ZoomReturnDelay) {
    const float wanted = std::clamp(_distance, range.Min, range.Max);
    _distance = Lerp(_distance, wanted, FrameShare(ZoomReturnSmoothing));
  }
  Owner().SetLocalRotation(Euler(0, _lookAngle, 0));
  _pivot->SetLocalRotation(Euler(_tiltAngle, 0, 0));
  _pivot->SetLocalPosition(
      SmoothDamp(_pivot->LocalPosition(), _pivotPosition, _pivotSpeed, kPivotTime, Clock::Frame()));
  Cam->Owner().SetLocalPosition({0, 0, -_distance});
}
