/*
 * Defines small value types for positions, rotations, colours and rectangles, with the arithmetic
 * that is short enough to be inline. They are plain values without checks, so callers must keep
 * quaternions and ray directions at length 1. Where a type has a text form, FromText reads the
 * format that ToText writes and returns an empty optional for other text. Lerp mixes values
 * component by component, while Slerp is the counterpart for rotations.
 */
#pragma once

#include <cmath>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

inline constexpr float Pi = 3.14159265358979323846F;

// As text: "1, 2.5, 0". A single number fills all components.
struct Vector2 {
    float x = 0, y = 0;

    std::string ToText() const;
    static std::optional<Vector2> FromText(std::string_view text);

    Vector2 operator-() const { return {-x, -y}; }
    Vector2& operator+=(Vector2 o) { return *this = {x + o.x, y + o.y}; }
    Vector2& operator-=(Vector2 o) { return *this = {x - o.x, y - o.y}; }
    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
    friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    // Compares exactly, without a tolerance, so results that differ only by rounding are unequal.
    friend bool operator==(Vector2, Vector2) = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Explicit, so that a Vector2 becomes a Vector3 only where this is written out.
    explicit Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    std::string ToText() const;
    static std::optional<Vector3> FromText(std::string_view text);

    Vector2 XY() const { return {x, y}; }
    Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    // Works component by component, for example to scale along the axes; the scalar product is
    // Dot.
    friend Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend bool operator==(Vector3, Vector3) = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    Vector3 Normalized() const;
};

// For vectors of length 1 this is the cosine of the angle between them; the sign alone tells
// whether they point to the same side.
inline float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
// Swapping the arguments negates the result: x with y gives z, y with x gives -z. Parallel vectors
// give zero.
inline Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// The direction has length 1.
struct Ray {
    Vector3 origin;
    Vector3 direction{0, 0, 1};

    // `distance` counts in lengths of the direction; a negative one lies behind the origin.
    Vector3 At(float distance) const { return origin + direction * distance; }
};

// A rotation. As text: angles around x, y and z in degrees, applied in the order z, x, y.
struct Quaternion {
    // Starts as no rotation. Products are not normalized, so rounding errors can add up over a
    // long chain of them.
    float w = 1, x = 0, y = 0, z = 0;

    static Quaternion FromAxis(Vector3 axis, float degrees);
    static Quaternion FromEuler(Vector3 degrees);
    // Turns the z axis to `forward`, with `up` as the upper side.
    static Quaternion Looking(Vector3 forward, Vector3 up = {0, 1, 0});
    // The angles can differ from those given to FromEuler although the rotation is the same,
    // because x stays between -90 and 90: 180 around x comes back as half turns around y and z.
    Vector3 ToEuler() const;

    std::string ToText() const { return ToEuler().ToText(); }
    static std::optional<Quaternion> FromText(std::string_view text);

    // Negating the axis reverses the turn. This is the inverse only at length 1.
    Quaternion Inverse() const { return {w, -x, -y, -z}; }
    friend Quaternion operator*(Quaternion a, Quaternion b);
    friend Vector3 operator*(Quaternion q, Vector3 v);
    // Compares the numbers, so a quaternion and its negative are unequal although they rotate
    // alike.
    friend bool operator==(Quaternion, Quaternion) = default;
};

// Turns evenly along the shorter way as t goes from 0 to 1. Both inputs need length 1, and the
// result has it again.
Quaternion Slerp(Quaternion from, Quaternion to, float t);

// Red, green, blue and alpha from 0 to 1. As text: RRGGBB or RRGGBBAA, optionally with '#'.
struct Color {
    // The default is opaque white, which changes nothing when multiplied with another colour.
    float r = 1, g = 1, b = 1, a = 1;

    std::string ToText() const;
    static std::optional<Color> FromText(std::string_view text);
    static Color FromBytes(int r, int g, int b, int a = 255) { return {r / 255.F, g / 255.F, b / 255.F, a / 255.F}; }

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    friend bool operator==(Color, Color) = default;
};

// A rectangle, given by its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    std::string ToText() const;
    static std::optional<Rect> FromText(std::string_view text);

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    // The left and lower borders belong to the rectangle, the right and upper ones do not, so a
    // point on the border between two neighbours is in only one. A rectangle without width or
    // height contains nothing.
    bool Contains(Vector2 point) const { return point.x >= x && point.x < Right() && point.y >= y && point.y < Top(); }
    friend bool operator==(Rect, Rect) = default;
};

// t is not clamped: Lerp(2, 6, 1.5) continues to 8.
inline float Lerp(float from, float to, float t) {
    return from + (to - from) * t;
}
inline Vector2 Lerp(Vector2 from, Vector2 to, float t) {
    return from + (to - from) * t;
}
inline Vector3 Lerp(Vector3 from, Vector3 to, float t) {
    return from + (to - from) * t;
}
inline Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

}
