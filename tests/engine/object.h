#pragma once
#include <functional>
#include <map>

#include "engine/object/SceneObject.h"
#include "engine/type/Func.h"

struct HasName {
  virtual ~HasName() = default;
  virtual std::string GetName() const = 0;
};

/// Notes what happens to it, and then does what the test wants done there.
class Diary : public Component, public HasName {
 public:
  Diary();
  ~Diary() override;

  /// What has happened since the last call: "a awake, a enabled".
  static std::string Read();
  /// By entry: "a awake".
  static std::map<std::string, std::function<void(Diary&)>> Plans;
  /// Updates are noted only while this is on.
  static bool Updates;
  /// Runs in every hook.
  static std::function<void(Diary&, std::string_view hook)> OnHook;
  static int Alive;

  std::string Name;
  Ref<SceneObject> Friend;
  Ref<Diary> Other;
  Weak<SceneObject> Above;
  Action<> Callback;
  Event<int> Event;
  Value Any;

  std::string GetName() const override;
  void Validate() override;
  void Awake() override;
  void OnEnable() override;
  void Start() override;
  void FixedUpdate() override;
  void Update() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnDestroy() override;
  void OnSceneLoaded(const Ref<Scene>& scene, SceneMode mode) override;
  void OnSceneUnloaded(const Ref<Scene>& scene) override;
  void OnQuit() override;

 private:
  void Note(std::string_view hook);

  static std::string _entries;
};

/// Comes first among the late updates.
class EarlyDiary : public Diary {
 public:
  static constexpr int LateOrder = -100;
};

/// Has no hooks.
class Label : public Component {
 public:
  std::string Text;
};

/// Ends with nothing left, whatever a test has made.
struct TestWorld {
  ~TestWorld();
};

/// An object with a diary of the same name; without a parent it is a template.
Ref<SceneObject> Model(const std::string& name, const Ref<SceneObject>& parent = nullptr);
