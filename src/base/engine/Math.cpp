/*
 * Converts the vector, rotation, colour and rectangle types to and from text, and holds the longer
 * rotation arithmetic. Vectors and rectangles share Join and Split, so that reading and writing
 * use the same separators; a rotation goes through a Vector3 of angles in degrees, and a colour
 * through hexadecimal digits. Malformed text gives an empty optional instead of an exception.
 * FromEuler builds on FromAxis and the quaternion product, and ToEuler solves for exactly the
 * angle order that FromEuler fixes.
 */
#include "base/engine/Math.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <span>

namespace tolvex {

namespace {

// to_chars ignores the locale and writes the shortest digits that read back as the same float, so
// that text keeps the exact value.
template<std::size_t N>
std::string Join(const std::array<float, N>& numbers) {
    std::string text;
    for (float number : numbers) {
        std::array<char, 32> digits;
        const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), number).ptr;
        if (!text.empty()) text += ", ";
        text.append(digits.data(), end);
    }
    return text;
}

// Reads numbers separated by commas or spaces; a single number fills all components.
template<std::size_t N>
std::optional<std::array<float, N>> Split(std::string_view text) {
    std::array<float, N> numbers{};
    std::size_t count = 0;
    // Each pass skips separators, then reads one number. A comma before the first number is not
    // skipped and makes from_chars fail, while "1,,2" still reads as two numbers.
    while (true) {
        while (!text.empty() && (text[0] == ' ' || (text[0] == ',' && count > 0)))
            text.remove_prefix(1);
        if (text.empty()) break;
        // Must come before the read, because numbers[count++] would write beyond the array.
        // Anything but separators after the last component is rejected here too.
        if (count == N) return std::nullopt;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), numbers[count++]);
        if (error != std::errc()) return std::nullopt;
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    }
    // For N = 3, "2" gives 2, 2, 2, while "1, 2" and empty text are rejected.
    if (count == 1)
        numbers.fill(numbers[0]);
    else if (count != N)
        return std::nullopt;
    return numbers;
}

// Degrees per radian: multiply radians by it, divide degrees by it.
constexpr float Degrees = 180 / Pi;

}

std::string Vector2::ToText() const {
    return Join<2>({x, y});
}
std::optional<Vector2> Vector2::FromText(std::string_view text) {
    const auto n = Split<2>(text);
    return n ? std::optional(Vector2{(*n)[0], (*n)[1]}) : std::nullopt;
}

std::string Vector3::ToText() const {
    return Join<3>({x, y, z});
}
std::optional<Vector3> Vector3::FromText(std::string_view text) {
    const auto n = Split<3>(text);
    return n ? std::optional(Vector3((*n)[0], (*n)[1], (*n)[2])) : std::nullopt;
}

// A zero vector stays zero instead of being divided by 0. Looking relies on this to recognise a
// missing direction.
Vector3 Vector3::Normalized() const {
    const float length = Length();
    return length > 0 ? *this * (1 / length) : Vector3();
}

// The right factor acts first: (a * b) * v equals a * (b * v) for quaternions of length 1.
Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z, a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
            a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x, a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w};
}

// Gives the same as q * v * q.Inverse(), with two cross products instead of two quaternion
// products. This holds only if q has length 1.
Vector3 operator*(Quaternion q, Vector3 v) {
    const Vector3 axis(q.x, q.y, q.z);
    const Vector3 t = Cross(axis, v) * 2;
    return v + t * q.w + Cross(axis, t);
}

// A quaternion holds the sine and cosine of half the angle: 90 degrees around y gives w and y of
// about 0.707. The axis may have any length except 0.
Quaternion Quaternion::FromAxis(Vector3 axis, float degrees) {
    const Vector3 part = axis.Normalized() * std::sin(degrees / Degrees / 2);
    return {std::cos(degrees / Degrees / 2), part.x, part.y, part.z};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    return FromAxis({0, 1, 0}, degrees.y) * FromAxis({1, 0, 0}, degrees.x) * FromAxis({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::Looking(Vector3 forward, Vector3 up) {
    const Vector3 f = forward.Normalized();
    if (f == Vector3()) return {};
    Vector3 r = Cross(up, f).Normalized();
    // The cross product vanishes if `forward` points straight along `up`. With the default `up`,
    // the x axis is then a valid right side.
    if (r == Vector3()) r = {1, 0, 0};
    const Vector3 u = Cross(f, r);
    // Converts the matrix with columns r, u and f, starting from its largest diagonal element.
    const float trace = r.x + u.y + f.z;
    Quaternion q;
    // s is four times the component taken from the diagonal: without rotation, the trace is 3, s
    // is 4 and w is 1. After a half turn the trace is -1 and w is 0, so dividing by it would fail;
    // the other branches divide by x, y or z instead.
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        q = {s / 4, (u.z - f.y) / s, (f.x - r.z) / s, (r.y - u.x) / s};
    } else if (r.x > u.y && r.x > f.z) {
        const float s = std::sqrt(1 + r.x - u.y - f.z) * 2;
        q = {(u.z - f.y) / s, s / 4, (u.x + r.y) / s, (f.x + r.z) / s};
    } else if (u.y > f.z) {
        const float s = std::sqrt(1 + u.y - r.x - f.z) * 2;
        q = {(f.x - r.z) / s, (u.x + r.y) / s, s / 4, (f.y + u.z) / s};
    } else {
        const float s = std::sqrt(1 + f.z - r.x - u.y) * 2;
        q = {(r.y - u.x) / s, (f.x + r.z) / s, (f.y + u.z) / s, s / 4};
    }
    return q;
}

Vector3 Quaternion::ToEuler() const {
    // Rounding can push the value slightly beyond 1, where asin would return NaN.
    const float sinX = std::clamp(2 * (w * x - y * z), -1.F, 1.F);
    const float aroundX = std::asin(sinX) * Degrees;
    // With x near 90 or -90 degrees, turns around y and z have the same effect and cannot be
    // separated, so y takes both: angles of 90, 30, 10 come back as 90, 20, 0.
    if (std::abs(sinX) > 0.99999F) return {aroundX, 2 * std::atan2(y, w) * Degrees, 0};
    return {aroundX, std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) * Degrees,
            std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) * Degrees};
}

std::optional<Quaternion> Quaternion::FromText(std::string_view text) {
    const auto degrees = Vector3::FromText(text);
    return degrees ? std::optional(FromEuler(*degrees)) : std::nullopt;
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    float dot = from.w * to.w + from.x * to.x + from.y * to.y + from.z * to.z;
    // A quaternion and its negative are the same rotation. Negating one makes the mix take the
    // shorter way.
    if (dot < 0) {
        to = {-to.w, -to.x, -to.y, -to.z};
        dot = -dot;
    }
    float a = 1 - t;
    float b = t;
    // At a dot product of 1, sin(angle) is 0 and the weights would be NaN. For nearly equal
    // rotations the plain weights are close enough, because the mix is normalized below. Halfway
    // between rotations 90 degrees apart, dot is 0.707 and both weights are 0.541.
    if (dot < 0.9995F) {
        const float angle = std::acos(dot);
        a = std::sin(a * angle) / std::sin(angle);
        b = std::sin(b * angle) / std::sin(angle);
    }
    const Quaternion mix{from.w * a + to.w * b, from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b};
    const float length = std::sqrt(mix.w * mix.w + mix.x * mix.x + mix.y * mix.y + mix.z * mix.z);
    return {mix.w / length, mix.x / length, mix.y / length, mix.z / length};
}

std::string Color::ToText() const {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string text;
    for (float part : {r, g, b, a}) {
        // Clamping keeps the value within two digits. 0.5 becomes 127.5, rounds to 128 and is
        // written as "80".
        const int byte = static_cast<int>(std::lround(std::clamp(part, 0.F, 1.F) * 255));
        text += digits[static_cast<std::size_t>(byte / 16)];
        text += digits[static_cast<std::size_t>(byte % 16)];
    }
    return text;
}

std::optional<Color> Color::FromText(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return std::nullopt;
    std::uint32_t bytes = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bytes, 16);
    // from_chars stops at the first character that is not a hexadecimal digit, so comparing the
    // end rejects "12345G".
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // Makes room for an opaque alpha: FF8000 becomes FF8000FF.
    if (text.size() == 6) bytes = bytes << 8 | 0xFF;
    return FromBytes(bytes >> 24, bytes >> 16 & 0xFF, bytes >> 8 & 0xFF, bytes & 0xFF);
}

std::string Rect::ToText() const {
    return Join<4>({x, y, width, height});
}
std::optional<Rect> Rect::FromText(std::string_view text) {
    const auto n = Split<4>(text);
    return n ? std::optional(Rect{(*n)[0], (*n)[1], (*n)[2], (*n)[3]}) : std::nullopt;
}

}
