#pragma once
#include <optional>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/ui/layout/Box.h"

class Graphic;

/// Draws the graphics below it as one mesh, in the order of the tree. The canvas at the top covers the screen, and is
/// centred on the world's origin; one inside it keeps a mesh of its own, so that a busy part leaves the rest alone.
class Canvas : public Component {
 public:
  /// Draws the canvas at the top, and shows exactly that. Those inside it need none.
  Ref<::Camera> Camera;

  /// Every screen shows at least so many units.
  static constexpr glm::vec2 Reference{1920, 1080};
  /// In place of that rule: which side of the reference fits the screen, from its width at 0 to its height at 1.
  static std::optional<float> Match;
  /// Pixels for each unit, on a screen of this size.
  static float ScaleOf(glm::vec2 screen);
  /// The same for the present screen.
  static float ScaleFactor();
  /// World units for each unit.
  static constexpr float WorldScale = 0.01f;

  /// The canvas at or above an object.
  static Ref<Canvas> Find(const SceneObject& object);
  /// The canvas around this one; none at the top.
  Ref<Canvas> Outer() const;
  /// The canvases at the top, the first drawn first.
  static std::vector<Ref<Canvas>> Tops();

  struct Hit {
    Ref<::Graphic> Graphic;
    Ref<::Camera> Camera;
  };
  /// All graphics that would catch a touch there, the last drawn first.
  static std::vector<Hit> HitsAt(glm::vec2 screenPoint);
  /// The first of these hits; its graphic is none where nothing would catch the touch.
  static Hit FirstHitAt(glm::vec2 screenPoint);
  /// Where a point of the interface lies on the screen, in pixels.
  static glm::vec2 ToScreen(glm::vec3 world);

  /// The graphics that will be refilled before the next picture.
  static std::vector<Ref<Graphic>> Waiting();
  /// How often it has made its mesh.
  int Rebuilds() const { return _rebuilds; }

  /// To be called when a graphic, group, mask or canvas comes, goes or moves in the tree.
  static void MarkOrder(const SceneObject& object);

  void OnEnable() override;
  void OnDisable() override;

  /// Step 8 of the frame: layout, then meshes.
  static void UpdateAll();

 private:
  /// From an object's space to that of the canvas at the top.
  struct Pose {
    glm::vec2 X{1, 0}, Y{0, 1}, Position{0};
    glm::vec2 operator*(glm::vec2 point) const { return X * point.x + Y * point.y + Position; }
    friend bool operator==(const Pose&, const Pose&) = default;
  };
  // What fades or clips a part of the tree; `Outer` numbers the one around it. The first of each comes from outside.
  struct Fade {
    CanvasGroup* Group;  // may be none
    int Outer;
    float Opacity, Alpha;
  };
  struct Clip {
    Mask* Clips;
    int Outer;
    Rect Area;
    Edges Fade;
  };
  /// A graphic, or a canvas inside this one.
  struct Item {
    ::Graphic* Graphic;
    Canvas* Inner;
    int Fade, Clip;
    Pose Place;
  };
  /// A part of the picture, or all of a canvas inside this one.
  struct Piece {
    DrawPart Part;
    Canvas* Inner;
  };

  void FitScreen();
  void CollectOrder();
  void Collect(const SceneObject& object, int fade, int clip);
  /// Gives whether the picture has changed.
  bool Refresh(const Canvas& top, float alpha, const Rect& clip);
  bool FindChanges(const Canvas& top, float alpha, const Rect& clip);
  void Rebuild(const Canvas& top);
  void Emit(const Item& item, const Canvas& top);
  void Compose(std::vector<DrawPart>& parts, const glm::mat4& place) const;
  void Show();
  void Hide();
  static std::vector<Hit> FindHits(glm::vec2 screenPoint, size_t most);
  void FindAt(glm::vec3 world, glm::vec2 screenPoint, const Ref<::Camera>& camera, size_t most, std::vector<Hit>& hits);

  static Pose PoseOf(const SceneObject& object, const SceneObject& top);
  static bool IsParked(const Pose& place);
  bool IsShown(const Item& item) const;
  static Rect BoundsOf(const Rect& area, const Pose& pose);

  std::vector<Item> _items;
  std::vector<Fade> _fades;
  std::vector<Clip> _clips;
  bool _orderStale = true;
  std::vector<Piece> _pieces;
  Ref<Mesh> _mesh;
  Ref<DrawList> _list;  // for the canvas at the top only
  Weak<::Camera> _shownBy;
  float _scale = 0;  // for which its letters are drawn
  int _letters = 0;  // the version of the letters' picture
  int _rebuilds = 0;
};
