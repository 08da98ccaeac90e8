#pragma once
#include "engine/object/SceneObject.h"

enum class Weather : uint8_t { Clear, Storm = 4 };

struct Gun {
  std::string Name = "gun";
  int Ammo = 5;
};

struct FlightParams {
  struct Weather {  // has the last part of its name in common with the one above
    float Wind = 0;
  };

  float Speed = 250;
  Gun Main;
  std::vector<Gun> Spare;
};

namespace Tarn {
/// Has a member of every kind that scripts handle.
class Plane : public Object {
 public:
  static int Alive;
  Plane();
  ~Plane() override;

  int Height = 100;
  uint8_t Lives = 3;
  float Fuel = 0.5f;
  std::string Name = "Falke";
  Weather Sky = Weather::Clear;
  glm::vec3 Place{1, 2, 3};
  const int Seats = 2;
  FlightParams Params;
  std::vector<int> Scores = {3, 1, 2};
  std::map<std::string, int> Parts;
  DictionaryRef Notes;
  Ref<Plane> Leader;
  Event<int> OnHit;
  Action<std::string> Report;

  void SetCallSign(const std::string& sign);  // which is its name
  static void SetCrowd(int planes);
  int Rank = 0;
  void SetRank(int rank);  // the pilot gets so many lives, too
  virtual int Climb(int metres);
  int ClimbTwice(int metres);
  std::string Tell(int number);
  std::string Tell(float fraction);
  std::string Tell(std::string_view text);
  std::string Tell(const Ref<Plane>& other);
  std::string Tell(int number, Weather sky);
  bool Refuel(float& tank, int litres = 10);
  int CountScores(const Func<bool(int)>& wanted);
  Value Echo(Value value);
  void Fail(const std::string& text);
  void Destroy();
  static int Sum(const std::vector<int>& numbers);
  static bool Divide(int number, int by, int& rest);

 private:
  int Secret(int x);
  int _hidden = 7;
};

class FastPlane : public Plane {
 public:
  int Climb(int metres) override;
};

/// Runs on a scene object, where scripts start tasks.
class Pilot : public Component {
 public:
  Routine Fly(std::string where);
  int TurnBack();

 private:
  int Turn(int degrees);
};
}  // namespace Tarn

/// Scripts can't replace its methods.
class Tower : public Object {
 public:
  int Height();
};
