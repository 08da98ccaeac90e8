#pragma once
#include "engine/type/Value.h"

enum class Weather : uint8_t { Clear, Storm = 4 };

struct Weapon {
  std::string Name;
  int Ammo = 5;
};

struct FlightParams {
  float Speed = 250;
  Weapon Main;
  std::vector<Weapon> Spare;
};

namespace Tarn {
/// Has a member of every kind that scripts handle.
class Plane : public Object {
 public:
  static int Built;
  static Ref<Plane> Newest();
  Plane();
  ~Plane() override;

  int Height = 100;
  uint8_t Lives = 3;
  float Fuel = 0.5f;
  std::string Name = "Falke";
  Weather Sky = Weather::Clear;
  glm::vec3 Place{1, 2, 3};
  Color Paint;
  const int Seats = 2;
  FlightParams Params;
  std::vector<int> Scores = {3, 1, 2};
  std::vector<Ref<Plane>> Wing;
  std::map<std::string, int> Parts;
  DictionaryRef Notes = std::make_shared<Dictionary>();
  Ref<Plane> Leader;
  Event<int> OnHit;
  Action<std::string> Report;

  virtual int Climb(int metres);
  int ClimbTwice(int metres);
  void Hit(int damage);
  void Destroy();
  /// A fraction, a text, an object: the argument's kind tells which.
  std::string Tell(int number);
  std::string Tell(float fraction);
  std::string Tell(const std::string& text);
  std::string Tell(Ref<Plane> other);
  std::string Tell(int number, Weather sky);
  bool Refuel(float& tank, int litres = 10);
  int CountIf(Func<bool(int)> wanted);
  void SortScores(Func<bool(int, int)> before);
  void Fail(std::string text);
  Value Echo(Value value);
  static int Sum(std::vector<int> numbers);

 private:
  int Secret(int x);
  int _hidden = 7;
};

class FastPlane : public Plane {
 public:
  int Climb(int metres) override;
};
}  // namespace Tarn

/// Of no use to scripts that want to replace its methods.
class Tower : public Object {
 public:
  int Height();
};
