#pragma once
#include "engine/physics/Contact.h"

/// Notes what its object touches, and then does what the test wants done there.
class Toucher : public Component, public ContactHandler {
 public:
  /// What has happened since the last call: "shot begins ridge, ridge begins shot".
  static std::string Read();
  static std::function<void(Toucher&, const Contact&)> Plan;
  /// Where the last one that was told had its contact.
  static glm::vec3 Place;

  void OnContactBegin(const Contact& contact) override;
  void OnContactStay(const Contact& contact) override;
  void OnContactEnd(const Contact& contact) override;

 private:
  void Note(const char* what, const Contact& contact);
};
