/*
 * Reads named poses and moves from a YAML file and writes each move as a motion file. A move's
 * keys are spread over one curve per pose part, so parts can have keys at different times. The
 * finished curves are sampled at an even rate, each sample is bent into bone rotations, and these
 * become the tracks of the clip. Poses are read before moves, because moves refer to them by name.
 */
#include "tools/fighters/Moves.h"

#include "base/core/ValueText.h"
#include "tools/Yaml.h"
#include "tools/fighters/Motion.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace tolvex {

namespace {

constexpr float rate = 30; // frames per second

// A part of the pose over time. The curve is smooth, and flat at its turning points to prevent overshooting.
struct Curve {
    // Sorted by time, with no time twice. `Set` keeps this order, and the searches in `At` depend
    // on it.
    std::vector<std::pair<float, Vector3>> keys;

    // A second value for the same time replaces the first. This lets a move take a whole pose and
    // then change single parts of it.
    void Set(float time, Vector3 value) {
        const auto place = std::ranges::lower_bound(keys, time, {}, &std::pair<float, Vector3>::first);
        if (place != keys.end() && place->first == time)
            place->second = value;
        else
            keys.insert(place, {time, value});
    }

    // Cubic Hermite interpolation between the two keys around `time`. Without keys the result is
    // zero, and before the first or after the last key that key's value holds. Halfway between two
    // keys, both values weigh 0.5 and the slopes weigh 0.125 and -0.125 times the span.
    Vector3 At(float time, float length, bool loops) const {
        if (keys.size() < 2) return keys.empty() ? Vector3() : keys[0].second;
        const auto after = std::ranges::upper_bound(keys, time, {}, &std::pair<float, Vector3>::first);
        if (after == keys.begin()) return keys.front().second;
        if (after == keys.end()) return keys.back().second;
        // `after` is the first key later than `time`, so the key before it is at or before `time`.
        // Both exist here, and their times differ, so `span` is above zero.
        const int index = static_cast<int>(after - keys.begin()) - 1;
        const Key from = KeyAt(index, length, loops);
        const Key to = KeyAt(index + 1, length, loops);
        const Vector3 out = Slope(index, length, loops);
        const Vector3 in = Slope(index + 1, length, loops);
        const float span = to.first - from.first;
        const float t = (time - from.first) / span;
        const float t2 = t * t;
        const float t3 = t2 * t;
        return from.second * (2 * t3 - 3 * t2 + 1) + out * (span * (t3 - 2 * t2 + t)) + to.second * (3 * t2 - 2 * t3) +
               in * (span * (t3 - t2));
    }

private:
    using Key = std::pair<float, Vector3>;

    // In a loop, the first and last keys are the same.
    Key KeyAt(int index, float length, bool loops) const {
        // Allows an index one step outside the keys, and needs at least two keys. With keys at 0,
        // 0.4 and 1 in a loop of length 1, index -1 gives the middle key at -0.6 and index 3 gives
        // it at 1.4. Without a loop, the end key is repeated.
        const int count = static_cast<int>(keys.size());
        if (index >= 0 && index < count) return keys[std::size_t(index)];
        if (!loops) return index < 0 ? keys.front() : keys.back();
        const Key& other = keys[std::size_t(index < 0 ? count - 2 : 1)];
        return {other.first + (index < 0 ? -length : length), other.second};
    }

    Vector3 Slope(int index, float length, bool loops) const {
        const Key before = KeyAt(index - 1, length, loops);
        const Key here = KeyAt(index, length, loops);
        const Key after = KeyAt(index + 1, length, loops);
        // A repeated end key has the same time as its neighbour. The slope is then zero, so a move
        // without a loop starts and ends gently.
        if (before.first >= here.first || after.first <= here.first) return {};
        const Vector3 in = (here.second - before.second) * (1 / (here.first - before.first));
        const Vector3 out = (after.second - here.second) * (1 / (after.first - here.first));
        // The harmonic mean stays below twice the smaller slope, which prevents overshooting: 1
        // and 3 give 1.5. Slopes with opposite signs mean a turning point and give 0.
        const auto gentle = [](float a, float b) { return a * b <= 0 ? 0 : 2 * a * b / (a + b); };
        return {gentle(in.x, out.x), gentle(in.y, out.y), gentle(in.z, out.z)};
    }
};

// Holds the poses read so far while it works through the file. It keeps a reference to the
// anatomy, which must outlive it.
class MovesReader {
public:
    MovesReader(const Anatomy& anatomy, std::filesystem::path file, std::filesystem::path folder)
        : anatomy(anatomy), file(std::move(file)), folder(std::move(folder)) {}

    void Read() {
        const YAML::Node root = LoadYaml(file);
        for (const auto& entry : root["poses"])
            poses[entry.first.Scalar()] = ReadPose(entry.second);
        for (const auto& entry : root["moves"])
            Make(entry.first.Scalar(), entry.second);
    }

private:
    [[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) const {
        // The YAML library counts lines from 0, editors from 1.
        throw std::runtime_error(file.string() + ":" + std::to_string(node.Mark().line + 1) + ": " + problem);
    }

    template<class T>
    T ReadValue(const YAML::Node& node) const {
        if (const auto value = node.IsScalar() ? ReadText<T>(node.Scalar()) : std::nullopt) return *value;
        Refuse(node, "this cannot be read");
    }

    // Finds poses that are already stored, so a pose can refer to those above it in the file, but
    // not to those below.
    const Pose& PoseOf(const YAML::Node& node) const {
        const auto found = poses.find(node.Scalar());
        if (found == poses.end()) Refuse(node, "there is no pose " + node.Scalar());
        return found->second;
    }

    // `{ like: guard, lh: 0 1.3 0.4 }`, or `mirrored: guard`.
    Pose ReadPose(const YAML::Node& node) const {
        // Parts that aren't mentioned stay zero or come from the other pose. If both `like` and
        // `mirrored` are given, `mirrored` wins. The parts set here are applied last and aren't
        // mirrored, wherever they stand in the entry.
        Pose pose;
        if (node["like"]) pose = PoseOf(node["like"]);
        if (node["mirrored"]) pose = PoseOf(node["mirrored"]).Mirrored();
        for (const auto& entry : node)
            if (const auto part = Pose::Find(entry.first.Scalar()))
                pose[*part] = ReadValue<Vector3>(entry.second);
            else if (entry.first.Scalar() != "like" && entry.first.Scalar() != "mirrored")
                Refuse(entry.first, "a pose has no " + entry.first.Scalar());
        return pose;
    }

    void Make(const std::string& name, const YAML::Node& node) {
        std::array<Curve, Pose::PartCount> curves;
        const auto setAll = [&](float time, const Pose& pose) {
            for (std::size_t part = 0; part < curves.size(); ++part)
                curves[part].Set(time, pose.parts[part]);
        };
        AnimationClip clip;
        for (const auto& entry : node) {
            const std::string key = entry.first.Scalar();
            if (key == "loops") {
                clip.loops = ReadValue<bool>(entry.second);
            } else if (key == "travel") {
                clip.travel = ReadValue<Vector3>(entry.second);
            } else if (key == "calls") {
                for (const auto& call : entry.second)
                    clip.calls.push_back({ReadValue<float>(call.first), call.second.Scalar(), ""});
            } else if (key != "mirrored") {
                // Any other key has to be a time in seconds; a misspelled setting fails here as an
                // unreadable number.
                const float time = ReadValue<float>(entry.first);
                // The latest key decides the length of the clip.
                clip.length = std::max(clip.length, time);
                if (entry.second.IsScalar()) {
                    setAll(time, PoseOf(entry.second));
                    continue;
                }
                // The whole pose goes first so that the single parts below can replace its values
                // at the same time. Without `like`, the parts not mentioned get no key here, and
                // their curves run on between their other keys.
                if (entry.second["like"]) setAll(time, PoseOf(entry.second["like"]));
                for (const auto& change : entry.second)
                    if (const auto part = Pose::Find(change.first.Scalar()))
                        curves[*part].Set(time, ReadValue<Vector3>(change.second));
                    else if (change.first.Scalar() != "like")
                        Refuse(change.first, "a pose has no " + change.first.Scalar());
            }
        }
        // Waits until all entries are read, because length and looping affect every sample.
        Bake(clip, curves, false, name);
        if (node["mirrored"]) Bake(clip, curves, true, node["mirrored"].Scalar());
    }

    // The clip is a copy, so the tracks added for a move don't end up in its mirrored twin.
    void Bake(AnimationClip clip, const std::array<Curve, Pose::PartCount>& curves, bool mirrored,
              const std::string& name) const {
        // A length of 0.51 seconds gives 15 steps of 0.034 seconds and 16 stands, the last one
        // exactly at the end. Even a length of 0 gives two stands.
        const int frames = std::max(1, static_cast<int>(std::lround(clip.length * rate)));
        std::vector<Stand> stands;
        for (int frame = 0; frame <= frames; ++frame) {
            const float time = clip.length * float(frame) / float(frames);
            Pose pose;
            for (std::size_t part = 0; part < curves.size(); ++part)
                pose.parts[part] = curves[part].At(time, clip.length, clip.loops);
            stands.push_back(Bend(anatomy, mirrored ? pose.Mirrored() : pose));
        }
        AddMotion(clip, anatomy, stands);
        clip.Save(folder / (name + ".motion"));
    }

    const Anatomy& anatomy;
    std::filesystem::path file;
    std::filesystem::path folder;
    std::map<std::string, Pose> poses;
};

}

void MakeMoves(const Anatomy& anatomy, const std::filesystem::path& file, const std::filesystem::path& folder) {
    MovesReader(anatomy, file, folder).Read();
}

}
