#include "tools/fighters/duel/Script.h"

#include "base/core/ValueText.h"

#include <algorithm>
#include <sstream>

namespace tolvex {

Script::Script(const std::string& file) : root(YAML::LoadFile(file)) {
    for (const auto& entry : root["poses"])
        poses[entry.first.Scalar()] = PoseOf(entry.second);
}

std::vector<Wish> Script::Wishes(const std::vector<std::string>& names) const {
    std::vector<Wish> wishes;
    for (const auto& move : root["moves"]) {
        const std::string name = move.first.Scalar();
        std::vector<std::string> answers;
        for (const auto& answer : move.second["answers"])
            answers.push_back(answer.Scalar());
        if (move.second["hit"] && root["falls"]) answers.emplace_back("out");
        const YAML::Node more = move.second["versions"];
        const int versions = more ? 1 + int(more.size()) : 1;
        const auto named = [&](const std::string& n) { return std::ranges::find(names, n) != names.end(); };
        for (const std::string& answer : answers) {
            const std::string one = name + "/" + answer;
            const bool all = names.empty() || named(name) || named(one);
            for (int version = 0; version < (answer == "out" ? 1 : versions); ++version)
                if (all || named(one + "/" + std::to_string(version + 1))) wishes.push_back({name, answer, version});
            if (all && move.second["also"]) wishes.push_back({name, answer, 0, move.second["also"].Scalar()});
        }
    }
    return wishes;
}

Value Script::Read(const YAML::Node& node) {
    if (const auto numbers = ReadText<Vector3>(node.Scalar())) return Value::Of(*numbers);
    Value value;
    std::istringstream(node.Scalar()) >> value.weapon >> value.place >> value.beside.x >> value.beside.y >>
        value.beside.z;
    return value;
}

Pose::Part Script::PartOf(const YAML::Node& name) {
    const auto part = Pose::Find(name.Scalar());
    if (!part) throw std::runtime_error("Line " + std::to_string(name.Mark().line + 1) + ": no part " + name.Scalar());
    return *part;
}

ValuePose Script::PoseOf(const YAML::Node& node) const {
    if (node.IsScalar()) {
        const auto found = poses.find(node.Scalar());
        if (found == poses.end()) throw std::runtime_error("There is no pose " + node.Scalar());
        return found->second;
    }
    ValuePose pose = node["like"] ? PoseOf(node["like"]) : ValuePose{};
    for (const auto& entry : node)
        if (entry.first.Scalar() != "like") pose[PartOf(entry.first)] = Read(entry.second);
    return pose;
}

void Script::Set(Curves& curves, const YAML::Node& keys, const Way& way) const {
    const auto put = [&](float time, std::size_t part, Value value) {
        const bool goes = part == Pose::Hips || part == Pose::LeftFoot || part == Pose::RightFoot;
        if (goes && way.ahead && !value.Touches()) value.numbers.z += way.ahead(time);
        curves[part].Set(time, value);
    };
    for (const auto& key : keys) {
        const float time = key.first.as<float>() + way.later;
        const bool whole = key.second.IsScalar();
        if (whole || key.second["like"]) {
            const ValuePose all = PoseOf(whole ? key.second : key.second["like"]);
            for (std::size_t part = 0; part < all.size(); ++part)
                put(time, part, all[part]);
        }
        if (whole) continue;
        for (const auto& entry : key.second) {
            if (entry.first.Scalar() == "like") continue;
            const Pose::Part part = PartOf(entry.first);
            const Pose::Part real = way.mirrored ? Other(part) : part;
            if (entry.second.IsNull())
                curves[real].Clear(time - 0.001F, time + 0.001F);
            else
                put(time, real, way.mirrored ? Mirrored(part, Read(entry.second)) : Read(entry.second));
        }
    }
}

Pose::Part Script::Other(Pose::Part part) {
    const std::string name(Pose::NameOf(part));
    const bool sided = name[0] == 'l' || name[0] == 'r';
    const auto other = sided ? Pose::Find((name[0] == 'l' ? "r" : "l") + name.substr(1)) : std::nullopt;
    return other.value_or(part);
}

Value Script::Mirrored(Pose::Part part, Value value) {
    if (value.Touches()) {
        char& side = value.place[0];
        if (value.place != "loin") side = side == 'l' ? 'r' : side == 'r' ? 'l' : side;
        value.beside.x = -value.beside.x;
        return value;
    }
    Pose pose;
    pose[part] = value.numbers;
    return Value::Of(pose.Mirrored()[Other(part)]);
}

}
