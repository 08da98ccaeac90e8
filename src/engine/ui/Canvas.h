#pragma once
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/ui/Box.h"

class Graphic;

/// Draws the graphics below it as one mesh, in the order of the tree. The one at the top of a page tree covers the
/// screen; one inside keeps a mesh of its own, so that a busy part leaves the rest alone.
class Canvas : public Component {
 public:
  /// Draws it. Canvases inside another need none.
  Ref<::Camera> Camera;

  /// Every screen shows at least this many units.
  static constexpr glm::vec2 Reference{1920, 1080};
  /// Pixels for each unit.
  static float ScaleOf(glm::vec2 screen);
  float ScaleFactor() const { return ScaleOf(ScreenSize()); }
  /// None for the one at the top.
  Ref<Canvas> Outer() const;

  /// All graphics that would catch a touch there, the last drawn first; also those of canvases inside.
  std::vector<Ref<Graphic>> GraphicsAt(glm::vec2 screenPoint, ::Camera* camera);

  /// What is refilled before the next picture.
  static std::vector<Ref<Graphic>> Waiting();
  /// How often any canvas has made its mesh anew.
  int Rebuilds() const { return _rebuilds; }

  /// An object came, went or moved in the tree.
  static void MarkOrder(const ::Box& box);
  /// Step 8 of the frame, behind the layout.
  static void UpdateAll();

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  static glm::vec2 ScreenSize();
  void FitScreen();

  /// From a graphic's space to the canvas: the columns for x and y, and the position.
  struct Pose {
    glm::vec2 X{1, 0}, Y{0, 1}, Position{0};
    glm::vec2 operator*(glm::vec2 point) const { return X * point.x + Y * point.y + Position; }
    friend bool operator==(const Pose&, const Pose&) = default;
  };
  /// A group or mask, with the one around it: -1 is none.
  struct Group {
    CanvasGroup* Fades;
    int Outer;
    float Alpha;
  };
  struct Clip {
    ::Mask* Clips;
    int Outer;
    Rect Area;
  };
  /// A graphic, or a canvas inside this one.
  struct Item {
    ::Graphic* Graphic;
    Canvas* Inner;
    int Group, Clip;
    Pose Place;
    int FirstIndex = 0, IndexCount = 0;
  };

  void CollectOrder();
  void Collect(SceneObject& object, int group, int clip);
  bool FindChanges();
  Pose PoseOf(const SceneObject& object) const;
  Rect Bounds(const Rect& area, const Pose& pose) const;
  void Update();
  void Rebuild();
  void Emit(Item& item);
  void Compose(std::vector<DrawPart>& parts, const std::optional<Rect>& outerClip);

  std::vector<Item> _items;
  std::vector<Group> _groups;
  std::vector<Clip> _clips;
  Ref<Mesh> _mesh;
  Ref<DrawList> _list;
  ::Box* _box = nullptr;
  bool _orderStale = true;
  bool _partsStale = true;
  int _rebuilds = 0;
  float _pixels = 1;  // for each unit, when it was last built
};
