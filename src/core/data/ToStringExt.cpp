#include "core/data/ToStringExt.h"

#include "core/data/Extensions.h"
#include "core/data/Fields.h"
#include "core/math/AnimationCurveUtility.h"
#include "engine/object/Layers.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/PhysicsBody.h"
#include "engine/render/Camera.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "engine/ui/layout/Box.h"

/// Between brackets; an item that is empty gets no comma behind it.
template <class Items, class Write>
static std::string Join(const Items& items, const char* brackets, const Write& write) {
  std::string text(1, brackets[0]);
  for (const auto& item : items) {
    if (text.size() > 1) text += ", ";
    text += write(item);
  }
  return text + brackets[1];
}

static std::string PlaceText(const SceneObject& object) {
  return Format("position:{0}, eulerAngles:{1}, localPosition:{2}, localEulerAngles:{3}, localScale:{4}",
                object.Position(), object.Euler(), object.LocalPosition(), object.LocalEuler(), object.LocalScale());
}

static std::string ObjectText(const SceneObject& object) {
  return Format("name:{0}(SceneObject), active:{1}, activeSelf:{2}, tag:{3}, layer:{4}, {5}", object.Name,
                object.Active(), object.ActiveSelf(), object.Tag, LayerName(object.Layer), PlaceText(object));
}

static std::string BoxText(const Box& box) {
  return Format("name:{0}(Box), {1}, anchorMax:{2}, anchorMin:{3}, offsetMax:{4}, offsetMin:{5}, sizeDelta:{6}",
                box.Owner().Name, PlaceText(box.Owner()), box.AnchorMax.Get(), box.AnchorMin.Get(), box.OffsetMax(),
                box.OffsetMin(), box.SizeDelta.Get());
}

static std::string CameraText(const Camera& camera) {
  const glm::vec2 size = camera.PixelSize();
  return Format(
      "name:{0}(Camera), fieldOfView:{1}, nearClipPlane:{2}, farClipPlane:{3}, aspect:{4}, orthographic:{5}, "
      "orthographicSize:{6}, pixelHeight:{7}, pixelWidth:{8}, cullingMask:{9}, depth:{10}, clearFlags:{11}",
      camera.Owner().Name, camera.FieldOfView, camera.Near, camera.Far, size.x / size.y, camera.Orthographic,
      camera.Size, size.y, size.x, camera.Layers, camera.Depth, EnumName(camera.Clear));
}

static std::string BodyText(const PhysicsBody& body) {
  const SceneObject& object = body.Owner();
  return Format(
      "name:{0}(PhysicsBody), position:{1}, rotation:{2} mass:{3}, drag:{4}, angularDrag:{5}, velocity:{6}, "
      "angularVelocity:{7}, centerOfMass:{8}, freezeRotation:{9}, isKinematic:{10}, interpolation:None, "
      "useGravity:{11}, worldCenterOfMass:{12}, constraints:{13}, "
      "detectCollisions:{14},collisionDetectionMode:Discrete",
      object.Name, object.Position(), object.Rotation(), body.Mass, body.Drag, body.AngularDrag, body.Velocity,
      body.AngularVelocity, body.CenterOfMass, body.FreezeRotation, body.IsKinematic, body.UseGravity,
      object.PointToWorld(body.CenterOfMass), body.FreezeRotation ? "FreezeRotation" : "None", body.DetectCollisions);
}

/// Objects inside others show their text only: they may refer to each other.
static std::string Write(const Value& value, bool isMember, bool includeTypes = false);

static std::string MemberText(const Field& field, void* object) {
  try {
    return Write(field.Get(object), true);
  } catch (const std::exception& error) {
    Log::Exception(error);
    return "null";
  }
}

static std::string MembersText(const Type& type, void* object) {
  std::string text = std::string(type.ShortName()) + "\n";
  const auto add = [&](const Field& field, void* part) {
    if (field.Form->Get) text += Format("{0}={1}\n", field.Name, MemberText(field, part));
  };
  for (const Field& field : type.Fields) add(field, object);
  for (const Type::Base& base : type.Bases) {
    VisitFields(base.Type(), base.Cast(object), [&](const Field& field, void* part) {
      if (field.Public && !field.Static) add(field, part);
    });
  }
  return text;
}

static std::string TypeText(const Value& value) {
  if (const auto* record = value.Peek<Record>()) return NameOf(*record->Class);
  if (const auto* object = value.Peek<Ref<Object>>(); object && *object)
    return std::string(TypeOf(**object).ShortName());
  return value.Kind() == ValueKind::None ? "Object" : EnumName(value.Kind());
}

static std::string Write(const Value& value, bool isMember, bool includeTypes) {
  const auto part = [&](const Value& inside) {
    return (includeTypes ? "(" + TypeText(inside) + ")" : "") + Write(inside, false, includeTypes);
  };
  switch (value.Kind()) {
    case ValueKind::None:
      return "null";
    case ValueKind::List:
      return Join(value.Items(), "[]", part);
    case ValueKind::Dictionary:
      return Join(value.Entries(), "{}", [&](const Dictionary::Entry& entry) {
        const bool isText = entry.Key.Byte < 0;
        const std::string key = isText ? entry.Key.Text : std::to_string(entry.Key.Byte);
        return (!includeTypes ? "" : isText ? "(Text)" : "(Byte)") + key + "=" + part(entry.Value);
      });
    case ValueKind::Record: {
      const Record& record = *value.Peek<Record>();
      if (*record.Class == typeid(KeyCurve)) return ToJson(value.As<KeyCurve>());
      if (*record.Class == typeid(glm::vec4)) return Value(ToQuaternion(value.As<glm::vec4>())).Text();
      return value.Text();
    }
    case ValueKind::Object: {
      const auto& object = *value.Peek<Ref<Object>>();
      if (!object) return "null";
      if (const auto sceneObject = object.As<SceneObject>()) return ObjectText(*sceneObject);
      if (const auto box = object.As<Box>()) return BoxText(*box);
      if (const auto camera = object.As<Camera>()) return CameraText(*camera);
      if (const auto body = object.As<PhysicsBody>()) return BodyText(*body);
      return isMember ? value.Text() : MembersText(TypeOf(*object), dynamic_cast<void*>(object.Get()));
    }
    default:
      return value.Text();
  }
}

std::string ToStringExt(const Value& value, bool includeTypes) { return Write(value, false, includeTypes); }

std::string ToStringExt(const Type& type) {
  std::string text = std::string(type.ShortName()) + "\n";
  for (const Field& field : type.Fields) {
    if (field.Static && field.Form->Get) text += Format("{0}={1}\n", field.Name, MemberText(field, nullptr));
  }
  return text;
}
