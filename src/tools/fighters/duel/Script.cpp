/*
 * Loads a YAML file of poses, situations and moves into a Script, writes the lines of moves into
 * curves, and lists the animation pairs that are wanted. ScriptReader reads poses before
 * situations and situations before moves, because the later sections look up names from the
 * earlier ones. An unknown pose, situation or part ends in an exception with file and line. Set
 * shifts, delays or mirrors lines while it puts them into curves. Moves point to situations and
 * wishes point to moves, so the Script has to outlive its wishes and its containers must not be
 * rebuilt meanwhile.
 */
#include "tools/fighters/duel/Script.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "tools/Yaml.h"

#include <algorithm>
#include <sstream>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// Situations and lines copy the poses they name, so the Script keeps nothing that points into this
// reader. The reader itself only borrows the file name and the Script, and both must outlive it.
class ScriptReader {
public:
    ScriptReader(const std::string& file, Script& script) : file(file), script(script) {}

    void Read() {
        const YAML::Node root = LoadYaml(file);
        // A pose can build on another with `like`, but only on one that stands above it in the
        // file, since the lookup sees just what is stored so far.
        for (const auto& entry : root["poses"])
            poses[entry.first.Scalar()] = ReadPose(entry.second);
        // The address of a situation is handed out later. A std::map doesn't move its entries when
        // others are added, so the pointers in `alone` and in the moves stay valid.
        for (const auto& entry : root["situations"])
            script.situations[entry.first.Scalar()] = ReadSituation(entry.second);
        for (const auto& entry : root["alone"])
            script.alone[SituationOf(entry.first)] = SituationOf(entry.second);
        for (const auto& entry : root["answers"])
            script.answers[entry.first.Scalar()] = ReadLines(entry.second);
        // The names of falls are dropped; their order in the file is kept.
        for (const auto& entry : root["falls"])
            script.falls.push_back(ReadFall(entry.second));
        for (const auto& entry : root["moves"])
            script.moves.push_back(ReadMove(entry.first.Scalar(), entry.second));
    }

private:
    [[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) const {
        // yaml-cpp counts lines from 0, editors from 1.
        throw std::runtime_error(file + ":" + std::to_string(node.Mark().line + 1) + ": " + problem);
    }

    template<class T>
    T ReadValue(const YAML::Node& node) const {
        // A list or map is refused in the same way as text that can't be parsed.
        if (const auto value = node.IsScalar() ? ReadText<T>(node.Scalar()) : std::nullopt) return *value;
        Refuse(node, "this cannot be read");
    }

    std::vector<std::string> ReadNames(const YAML::Node& node) const {
        std::vector<std::string> names;
        for (const auto& name : node)
            names.push_back(name.Scalar());
        return names;
    }

    Pose::Part PartOf(const YAML::Node& name) const {
        if (const auto part = Pose::Find(name.Scalar())) return *part;
        Refuse(name, "a pose has no " + name.Scalar());
    }

    const ValuePose& PoseOf(const YAML::Node& name) const {
        const auto found = poses.find(name.Scalar());
        if (found == poses.end()) Refuse(name, "there is no pose " + name.Scalar());
        return found->second;
    }

    const Situation* SituationOf(const YAML::Node& name) const {
        const auto found = script.situations.find(name.Scalar());
        if (found == script.situations.end()) Refuse(name, "there is no situation " + name.Scalar());
        return &found->second;
    }

    // Reads three numbers, or `fist chin` with an optional offset.
    Value ReadPart(const YAML::Node& node) const {
        // Numbers are tried first; only text that isn't a vector is taken as a weapon and a place.
        if (const auto numbers = ReadText<Vector3>(node.Scalar())) return Value::Of(*numbers);
        Value value;
        std::istringstream words(node.Scalar());
        if (!(words >> value.weapon >> value.place)) Refuse(node, "this cannot be read");
        // The offset may be missing: reading past the end of the text leaves the default values
        // and isn't treated as an error.
        words >> value.beside.x >> value.beside.y >> value.beside.z;
        return value;
    }

    ValuePose ReadPose(const YAML::Node& node) const {
        // The base is copied before the loop, so the pose's own parts win wherever `like` stands
        // among them.
        ValuePose pose = node["like"] ? PoseOf(node["like"]) : ValuePose{};
        for (const auto& entry : node)
            if (entry.first.Scalar() != "like") pose[PartOf(entry.first)] = ReadPart(entry.second);
        return pose;
    }

    Lines ReadLines(const YAML::Node& node) const {
        Lines lines;
        for (const auto& entry : node) {
            Line& line = lines.emplace_back(Line{ReadValue<float>(entry.first), {}, {}});
            if (entry.second.IsScalar()) {
                line.whole = PoseOf(entry.second);
                continue;
            }
            // A part without a value becomes a change without a value, which makes Set remove the
            // key. `like` gives the whole pose, and the changes apply on top of it whatever their
            // order.
            for (const auto& change : entry.second)
                if (change.first.Scalar() == "like")
                    line.whole = PoseOf(change.second);
                else
                    line.changes.push_back({PartOf(change.first), change.second.IsNull()
                                                                      ? std::nullopt
                                                                      : std::optional(ReadPart(change.second))});
        }
        return lines;
    }

    Situation ReadSituation(const YAML::Node& node) const {
        Situation situation;
        situation.poses = {PoseOf(node["first"]), PoseOf(node["second"])};
        // Compares the names, so two poses with equal numbers but different names don't count as
        // alike.
        situation.alike = node["first"].Scalar() == node["second"].Scalar();
        if (node["ahead"]) situation.ahead = ReadValue<float>(node["ahead"]);
        std::istringstream rows(node["rows"].Scalar());
        if (!(rows >> situation.rows[0] >> situation.rows[1])) Refuse(node, "two rows of the table are needed");
        return situation;
    }

    Fall ReadFall(const YAML::Node& node) const {
        return {ReadNames(node["places"]), node["sided"] && ReadValue<bool>(node["sided"]), ReadLines(node["keys"])};
    }

    Move ReadMove(const std::string& name, const YAML::Node& node) const {
        Move move;
        move.name = name;
        // An unknown key is refused, so a misspelled one can't silently leave a default in place.
        // `from`, `to`, `under` and `turns` only pass here, because they depend on each other and
        // are read after the loop. A version given as a plain word is a mirrored one without lines
        // of its own.
        for (const auto& entry : node) {
            const std::string key = entry.first.Scalar();
            const YAML::Node& value = entry.second;
            if (key == "length")
                move.length = ReadValue<float>(value);
            else if (key == "hit")
                move.hit = ReadValue<float>(value);
            else if (key == "strength")
                move.strength = ReadValue<float>(value);
            else if (key == "reach")
                move.reach = ReadValue<float>(value);
            else if (key == "answers")
                move.answers = ReadNames(value);
            else if (key == "also")
                move.also = SituationOf(value);
            else if (key == "view")
                move.view = ReadValue<Vector3>(value);
            else if (key == "attacker")
                move.attacker = ReadLines(value);
            else if (key == "defender")
                move.defender = ReadLines(value);
            else if (key == "failing")
                move.failing = ReadLines(value);
            else if (key == "defending")
                move.defending = ReadLines(value);
            else if (key == "versions")
                for (const auto& version : value)
                    move.versions.push_back({version.IsScalar(), version.IsScalar() ? Lines() : ReadLines(version)});
            else if (key == "ends")
                for (const auto& end : value)
                    move.ends[end.first.Scalar()] = {SituationOf(end.second[0]), ReadValue<int>(end.second[1])};
            else if (key != "from" && key != "to" && key != "under" && key != "turns")
                Refuse(entry.first, "a move has no " + key);
        }
        const auto flag = [&](const char* key) { return node[key] && ReadValue<bool>(node[key]); };
        move.from = {SituationOf(node["from"]), flag("under")};
        // Without `to`, the move ends in the situation where it started. `turns` exchanges the
        // roles relative to the start: with `under` the attacker has role 1, and with `turns` as
        // well he ends in 1 - 1 = 0.
        move.to = {node["to"] ? SituationOf(node["to"]) : move.from.situation,
                   flag("turns") ? 1 - move.from.swap : move.from.swap};
        return move;
    }

    const std::string& file;
    Script& script;
    std::map<std::string, ValuePose> poses;
};

// The same part on the other side.
Pose::Part Other(Pose::Part part) {
    // Exchanges the first letter of the name, l for r or the reverse. If no part has the resulting
    // name, the part is its own counterpart.
    const std::string name(Pose::NameOf(part));
    const bool sided = name[0] == 'l' || name[0] == 'r';
    const auto other = sided ? Pose::Find((name[0] == 'l' ? "r" : "l") + name.substr(1)) : std::nullopt;
    return other.value_or(part);
}

Value Mirrored(Pose::Part part, Value value) {
    if (value.Touches()) {
        char& side = value.place[0];
        // `loin` starts with an l but has no side, so it must keep its name.
        if (value.place != "loin") side = side == 'l' ? 'r' : side == 'r' ? 'l' : side;
        value.beside.x = -value.beside.x;
        return value;
    }
    // The numbers go through a whole pose, so that Pose::Mirrored alone decides how each part is
    // reflected. The result then has to be read from the opposite part.
    Pose pose;
    pose[part] = value.numbers;
    return Value::Of(pose.Mirrored()[Other(part)]);
}

// Hips and feet are the parts that get the forward offset; the other parts stay as they are given.
bool Goes(std::size_t part) {
    return part == Pose::Hips || part == Pose::LeftFoot || part == Pose::RightFoot;
}

}

void Set(Curves& curves, const Lines& lines, const Way& way) {
    // A value that touches names a spot on a body instead of a point, so the forward offset isn't
    // added to it. The offset is taken at the delayed time: a line at 0.2 with a delay of 0.1 uses
    // `ahead(0.3)`.
    const auto put = [&](float time, std::size_t part, Value value) {
        if (Goes(part) && way.ahead && !value.Touches()) value.numbers.z += way.ahead(time);
        curves[part].Set(time, value);
    };
    for (const Line& line : lines) {
        const float time = line.time + way.later;
        for (std::size_t part = 0; line.whole && part < line.whole->size(); ++part)
            put(time, part, (*line.whole)[part]);
        // Changes come after the whole pose, because they replace or remove the keys it has just
        // set at the same time. Removal covers a millisecond on both sides, so that rounding in
        // the time doesn't make it miss the key.
        for (const auto& [part, value] : line.changes) {
            const Pose::Part real = way.mirrored ? Other(part) : part;
            if (!value)
                curves[real].Clear(time - 0.001F, time + 0.001F);
            else
                put(time, real, way.mirrored ? Mirrored(part, *value) : *value);
        }
    }
}

// Role 0 moves forward by `ahead` and role 1 back by the same amount: 0.4 gives +0.4 and -0.4.
// Parts that touch something stay unshifted, as in Set.
ValuePose Situation::PoseOf(int role) const {
    ValuePose pose = poses[std::size_t(role)];
    for (std::size_t part = 0; part < pose.size(); ++part)
        if (Goes(part) && !pose[part].Touches()) pose[part].numbers.z += Ahead(role);
    return pose;
}

// Versions are numbered from 1 in names, and the first has no number: `Jab` with `block` and
// version 1 gives `jab_block_2`, or `jab_far_block` for version 0 from another start.
std::string Wish::Name() const {
    std::string name = Text::ToLower(move->name);
    if (from) name += "_far";
    name += "_" + answer;
    if (version) name += "_" + std::to_string(version + 1);
    return name;
}

Script::Script(const std::string& file) {
    ScriptReader(file, *this).Read();
}

// The wishes point into `moves`, so that vector must not change while they are in use. A name that
// matches nothing adds nothing.
std::vector<Wish> Script::Wishes(const std::vector<std::string>& names) const {
    std::vector<Wish> wishes;
    const auto named = [&](const std::string& name) { return std::ranges::find(names, name) != names.end(); };
    for (const Move& move : moves) {
        std::vector<std::string> all = move.answers;
        if (move.hit > 0) all.emplace_back("out");
        for (const std::string& answer : all) {
            const std::string one = move.name + "/" + answer;
            const bool every = names.empty() || named(move.name) || named(one);
            // A move with a blow also gets the answer `out`, in one version only. With answers
            // `hit` and `block`, one extra version and a blow, there are 2 + 2 + 1 = 5 pairs, and
            // 3 more if the move has `also`.
            const int versions = answer == "out" ? 1 : 1 + int(move.versions.size());
            for (int version = 0; version < versions; ++version)
                if (every || named(one + "/" + std::to_string(version + 1))) wishes.push_back({&move, answer, version});
            // The other start only gets version 0, and a request for a single version such as
            // `Jab/block/2` doesn't include it.
            if (every && move.also) wishes.push_back({&move, answer, 0, move.also});
        }
    }
    return wishes;
}

}
