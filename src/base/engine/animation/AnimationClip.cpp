/*
 * Reads animation clips, evaluates their tracks and writes them in a compact form. Load chooses by
 * extension between ReadMotion, for arrays of evenly spaced values, and Parse, for YAML text with
 * values by their times. Both fill the same tracks, and Track::At tells them apart by whether
 * `times` is empty. Save writes the form that ReadMotion reads, which has no key times or curves
 * and suits only evenly spaced position and rotation tracks.
 */
#include "base/engine/animation/AnimationClip.h"

#include "base/core/ValueText.h"
#include "base/engine/ArrayFile.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

using Value = AnimationClip::Value;
using Property = AnimationClip::Property;
using Track = AnimationClip::Track;

// The names with a meaning of their own in text clips; any other name becomes a Field track.
// "rotation" means angles here, while quaternion tracks come only from motion files.
constexpr std::pair<std::string_view, Property> properties[] = {{"position", Property::Position},
                                                                {"rotation", Property::Angles},
                                                                {"scale", Property::Scale},
                                                                {"active", Property::Active}};

[[noreturn]] void Refuse(const std::string& file, const YAML::Node& node, const std::string& problem) {
    // YAML marks count lines from 0, editors from 1.
    throw std::runtime_error(file + ":" + std::to_string(node.Mark().line + 1) + ": " + problem);
}

template<class T>
T Read(const std::string& file, const YAML::Node& node) {
    if (const auto value = node.IsScalar() ? ReadText<T>(node.Scalar()) : std::nullopt) return *value;
    Refuse(file, node, "a value cannot be read: " + (node.IsScalar() ? node.Scalar() : "a list"));
}

// A value is always four floats; what a property doesn't need stays 0. The kind of text expected
// follows from the track, so its property and field must be set before.
Value ReadValue(const std::string& file, const YAML::Node& node, const Track& track) {
    if (track.property == Property::Active) return {Read<bool>(file, node) ? 1.F : 0.F};
    if (track.property != Property::Field) {
        const auto [x, y, z] = Read<Vector3>(file, node);
        return {x, y, z};
    }
    // Matches "color" as well as "lineColor", whatever the case of the first letter.
    if (track.field.ends_with("olor")) {
        const auto [r, g, b, a] = Read<Color>(file, node);
        return {r, g, b, a};
    }
    // Other fields don't state their type: text that reads as one number is taken as such, and the
    // rest must be a vector or is refused with its line.
    if (const auto number = ReadText<float>(node.Scalar())) return {*number};
    const auto [x, y, z] = Read<Vector3>(file, node);
    return {x, y, z};
}

Track ReadTrack(const std::string& file, const std::string& target, const std::string& name, const YAML::Node& keys,
                AnimationClip::Curve curve) {
    Track track{target == "." ? "" : target, Property::Field, "", curve, {}, {}};
    const auto* known = std::ranges::find(properties, name, &std::pair<std::string_view, Property>::first);
    if (known != std::end(properties))
        track.property = known->second;
    else
        track.field = name;
    // Visibility has no values in between, so the chosen curve is ignored.
    if (track.property == Property::Active) track.curve = AnimationClip::Curve::Step;
    // Guarantees at least one key, which Parse relies on when it takes the last time of each
    // track.
    if (!keys.IsMap() || keys.size() == 0)
        Refuse(file, keys, name + " needs its values by their times: { 0: 1, 0.2: 1.5 }");
    std::vector<std::pair<float, Value>> sorted;
    for (const auto& key : keys)
        sorted.emplace_back(Read<float>(file, key.first), ReadValue(file, key.second, track));
    // At needs ascending times for its binary search. Of keys with equal times the later one in
    // the file stays behind and is the one that holds from that time on.
    std::ranges::stable_sort(sorted, {}, &std::pair<float, Value>::first);
    for (const auto& [time, value] : sorted) {
        track.times.push_back(time);
        track.values.push_back(value);
    }
    return track;
}

// "Play(door)" becomes the method "Play" with the argument "door". Text without a closing bracket
// at its end is taken whole as the method, with no argument.
AnimationClip::Call ReadCall(float time, std::string text) {
    const auto open = text.find('(');
    if (open == std::string::npos || text.back() != ')') return {time, std::move(text), {}};
    return {time, text.substr(0, open), text.substr(open + 1, text.size() - open - 2)};
}

void ReadCalls(const std::string& file, const YAML::Node& calls, AnimationClip& clip) {
    for (const auto& entry : calls) {
        const float time = Read<float>(file, entry.first);
        if (entry.second.IsScalar()) clip.calls.push_back(ReadCall(time, entry.second.Scalar()));
        // A time may have one call or a list. Iterating over a scalar yields nothing, so a single
        // call isn't added twice.
        for (const YAML::Node& call : entry.second)
            clip.calls.push_back(ReadCall(time, call.Scalar()));
    }
    // Calls at the same time keep their order in the file.
    std::ranges::stable_sort(clip.calls, {}, &AnimationClip::Call::time);
}

// The order is w, x, y, z, as in the value that Track::At returns for rotations.
Quaternion ToQuaternion(const Value& value) {
    return {value[0], value[1], value[2], value[3]};
}

// Save stores this struct and ReadMotion reads it back, so a change of its fields changes the file
// format.
struct MotionHeader {
    float length;
    std::uint32_t loops;
    Vector3 travel;
};

// Rotations are stored as integers, which needs a quarter of the space; the error is below a hundredth of a degree.
constexpr float steps = 32767;

}

// `length` matters only for tracks without times, whose values are spread evenly over it.
Value AnimationClip::Track::At(float time, float length) const {
    if (values.empty()) return {};
    float place = 0; // index of the previous value plus the fraction towards the next
    std::size_t index = 0;
    if (times.empty()) {
        // With 5 values and a length of 2, time 0.75 gives 0.375 * 4 = 1.5: index 1 and a fraction
        // of 0.5. Times outside the clip hold the first or last value.
        place = length > 0 ? std::clamp(time / length, 0.F, 1.F) * static_cast<float>(values.size() - 1) : 0;
        index = std::min(static_cast<std::size_t>(place), values.size() - 1);
        place -= static_cast<float>(index);
    } else {
        // With keys at 0, 0.2 and 1, time 0.4 finds the key at 1, so the index is 1 and the
        // fraction 0.2 / 0.8 = 0.25. The found time is greater than `time`, so the divisor is
        // never 0. Past the last key the fraction stays 0.
        const auto after = std::ranges::upper_bound(times, time);
        if (after == times.begin()) return values.front();
        index = static_cast<std::size_t>(after - times.begin()) - 1;
        if (after != times.end()) place = (time - times[index]) / (*after - times[index]);
    }
    const Value& from = values[index];
    if (index + 1 >= values.size() || curve == Curve::Step) return from;
    const Value& to = values[index + 1];
    // Eases in and out: 0.25 becomes 0.156, while 0, 0.5 and 1 stay.
    if (curve == Curve::Smooth) place = place * place * (3 - 2 * place);
    // Quaternions need a spherical blend to keep their length. Angles are blended by component
    // below, so halfway from 350 to 10 is 180.
    if (property == Property::Rotation) {
        const Quaternion turned = Slerp(ToQuaternion(from), ToQuaternion(to), place);
        return {turned.w, turned.x, turned.y, turned.z};
    }
    Value value;
    for (std::size_t i = 0; i < value.size(); ++i)
        value[i] = Lerp(from[i], to[i], place);
    return value;
}

// "length", "loops" and "calls" are reserved; each other key is the target of one or more tracks.
std::shared_ptr<AnimationClip> AnimationClip::Parse(const std::string& file, const YAML::Node& node) {
    auto clip = std::make_shared<AnimationClip>();
    if (!node.IsMap()) Refuse(file, node, "a clip is a list of targets with what moves");
    for (const auto& entry : node) {
        const std::string key = entry.first.Scalar();
        if (key == "length") {
            clip->length = Read<float>(file, entry.second);
        } else if (key == "loops") {
            clip->loops = Read<bool>(file, entry.second);
        } else if (key == "calls") {
            ReadCalls(file, entry.second, *clip);
        } else {
            if (!entry.second.IsMap()) Refuse(file, entry.second, key + " needs what moves: { scale: { 0: 1 } }");
            // Applies to all tracks of this target. An unknown curve name also means smooth.
            Curve curve = Curve::Smooth;
            if (const YAML::Node wanted = entry.second["curve"])
                curve = wanted.Scalar() == "linear" ? Curve::Linear
                        : wanted.Scalar() == "step" ? Curve::Step
                                                    : Curve::Smooth;
            for (const auto& track : entry.second)
                if (const std::string name = track.first.Scalar(); name != "curve")
                    clip->tracks.push_back(ReadTrack(file, key, name, track.second, curve));
        }
    }
    // Without a positive length the clip ends with its last key or call: keys up to 0.5 and a call
    // at 0.8 give 0.8.
    if (clip->length > 0) return clip;
    for (const Track& track : clip->tracks)
        clip->length = std::max(clip->length, track.times.back());
    for (const Call& call : clip->calls)
        clip->length = std::max(clip->length, call.time);
    return clip;
}

namespace {

// The order of the entries counts: "target" opens a track, and the "places" or "turns" after it
// fill the latest one. Times stay empty, which marks the values as evenly spaced.
std::shared_ptr<AnimationClip> ReadMotion(std::string_view content) {
    auto clip = std::make_shared<AnimationClip>();
    for (const ArrayFile::Entry& entry : ArrayFile::Read(content)) {
        if (entry.name == "motion") {
            const MotionHeader header = entry.As<MotionHeader>().at(0);
            clip->length = header.length;
            clip->loops = header.loops != 0;
            clip->travel = header.travel;
        } else if (entry.name == "call") {
            // Split at the first space only, so that an argument may contain spaces: "0.5 Say(well
            // done)".
            const auto bar = entry.bytes.find(' ');
            clip->calls.push_back(
                ReadCall(std::stof(std::string(entry.bytes.substr(0, bar))), std::string(entry.bytes.substr(bar + 1))));
        } else if (entry.name == "target") {
            clip->tracks.push_back(
                {std::string(entry.bytes), Property::Position, "", AnimationClip::Curve::Linear, {}, {}});
        } else if (entry.name == "places" && !clip->tracks.empty()) {
            for (const Vector3& place : entry.As<Vector3>())
                clip->tracks.back().values.push_back({place.x, place.y, place.z});
        } else if (entry.name == "turns" && !clip->tracks.empty()) {
            // Tracks are opened as positions; the kind is known only once their data arrives.
            clip->tracks.back().property = Property::Rotation;
            for (const auto& turn : entry.As<std::array<std::int16_t, 4>>()) {
                Value value;
                std::ranges::transform(turn, value.begin(), [](std::int16_t part) { return float(part) / steps; });
                clip->tracks.back().values.push_back(value);
            }
        }
    }
    return clip;
}

}

std::shared_ptr<AnimationClip> AnimationClip::Load(const ResourceFile& file) {
    const std::string content = file.Read();
    // The path with ".clip" serves only to name the file in error messages.
    auto clip =
        file.file.extension() == ".motion" ? ReadMotion(content) : Parse(file.path + ".clip", YAML::Load(content));
    // "ui/open" gives "open". Without a slash, npos + 1 is 0 and the whole path is the name.
    clip->name = file.path.substr(file.path.rfind('/') + 1);
    return clip;
}

void AnimationClip::Save(const std::filesystem::path& file) const {
    ArrayFile arrays;
    arrays.Add("motion", std::vector<MotionHeader>{{length, loops, travel}});
    // The brackets are written even without an argument; ReadCall turns "Play()" back into "Play"
    // with an empty one. Times keep six decimals.
    for (const Call& call : calls)
        arrays.AddBytes("call", std::to_string(call.time) + " " + call.method + "(" + call.argument + ")");
    for (const Track& track : tracks) {
        arrays.AddBytes("target", track.target);
        if (track.property == Property::Position) {
            std::vector<Vector3> places;
            for (const Value& value : track.values)
                places.emplace_back(value[0], value[1], value[2]);
            arrays.Add("places", places);
        } else {
            // Each part must lie within -1 and 1, as in a unit quaternion, to fit into 16 bits:
            // 0.5 is stored as 16384 and read back as 0.500015.
            std::vector<std::array<std::int16_t, 4>> turns(track.values.size());
            for (std::size_t i = 0; i < turns.size(); ++i)
                std::ranges::transform(track.values[i], turns[i].begin(),
                                       [](float part) { return static_cast<std::int16_t>(std::lround(part * steps)); });
            arrays.Add("turns", turns);
        }
    }
    arrays.Save(file);
}

}
