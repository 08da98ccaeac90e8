#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/type/Value.h"

// Directions, rotations and smooth values. Space is left-handed: x right, y up, z forward. Angles are degrees, and
// Euler angles turn about z, then x, then y. The maths library orders them differently and fails on zero directions:
// use these.

glm::quat Euler(float x, float y, float z);
inline glm::quat Euler(glm::vec3 degrees) { return Euler(degrees.x, degrees.y, degrees.z); }
/// Reads the degrees back, each within [0, 360).
glm::vec3 EulerOf(const glm::quat& rotation);
/// Turns z towards `direction`. A zero direction gives no rotation, one along `up` the shortest turn.
glm::quat LookRotation(glm::vec3 direction, glm::vec3 up = {0, 1, 0});
/// The zero vector when the length is at most 1e-5.
glm::vec3 Normal(glm::vec3 v);
/// Converts from the space of an object that has this pose to the space around it.
glm::mat4 PoseMatrix(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale);

/// 0..180; 0 when a vector is near zero.
float Angle(glm::vec3 a, glm::vec3 b);
float Angle(const glm::quat& a, const glm::quat& b);
/// b - a, brought into (-180, 180].
float DeltaAngle(float a, float b);
float LerpAngle(float a, float b, float t);

// t is clamped to 0..1.
float Lerp(float a, float b, float t);
glm::vec3 Lerp(glm::vec3 a, glm::vec3 b, float t);
Color Lerp(const Color& a, const Color& b, float t);
/// Rotations take the shorter arc.
glm::quat Lerp(const glm::quat& a, const glm::quat& b, float t);
glm::quat Slerp(const glm::quat& a, const glm::quat& b, float t);
/// From a towards b, by at most `most` degrees.
glm::quat RotateTowards(const glm::quat& a, const glm::quat& b, float most);

/// Moves a value towards its target like a spring that never swings over, within about `time`. `rate` is its speed,
/// which the caller keeps; `seconds` is how much time has passed.
float SmoothDamp(float value, float target, float& rate, float time, float seconds, float mostRate = INFINITY);
glm::vec3 SmoothDamp(glm::vec3 value, glm::vec3 target, glm::vec3& rate, float time, float seconds,
                     float mostRate = INFINITY);
/// The same for angles, by the shorter way round.
float SmoothDampAngle(float value, float target, float& rate, float time, float seconds, float mostRate = INFINITY);

bool Approximately(float a, float b);
/// Equal but for rounding.
bool Same(glm::vec3 a, glm::vec3 b);
