#include "base/engine/animation/AnimationClip.h"
#include "tools/fighters/duel/Sheet.h"
#include "tools/training/Session.h"

#include <algorithm>
#include <iostream>
#include <optional>
#include <set>

namespace fs = std::filesystem;

namespace {

using namespace tolvex;

constexpr std::string_view help = R"(training clips ITEMS WAYS FOLDER
training strips ITEMS WAYS SHARE PICTURE [NAME | women | turned=-80 | columns=8 | across=1 | size=200 | high=2.3 | tier=4] ...
Makes the motions of those who train, and of their machines; or shows them, drawn with the meshes in SHARE.
)";

// Who misses by more has been told to do what he cannot.
constexpr float farthest = 0.07F;

struct Lesson {
    Way way;
    std::string machine;
    std::string Name() const { return machine + "_" + way.name; }
};

// Everything that can be done at the machines, each file named after its machine.
std::vector<Lesson> ReadLessons(const fs::path& ways) {
    std::vector<Lesson> lessons;
    Trainer trainer(ways);
    std::set<fs::path> files(fs::directory_iterator(ways / "machines"), fs::directory_iterator{});
    for (const fs::path& file : files)
        for (Way& way : trainer.Read(file)) {
            const std::string on = way.on.empty() ? file.stem().string() : way.on;
            lessons.push_back({std::move(way), on});
        }
    return lessons;
}

Machine ReadMachine(const fs::path& items, const std::string& name) {
    const fs::path file = items / "things" / (name + ".yaml");
    return fs::exists(file) ? Machine(YAML::LoadFile(file.string())) : Machine();
}

// The clip moves bones by their names; what never moves needs one value.
void AddTrack(AnimationClip& clip, const std::string& bone, AnimationClip::Property property,
              std::vector<AnimationClip::Value> values, AnimationClip::Curve curve = AnimationClip::Curve::Linear) {
    if (std::ranges::all_of(values, [&](const auto& value) { return value == values[0]; })) values.resize(1);
    clip.tracks.push_back({bone, property, "", curve, {}, std::move(values)});
}

void SaveHis(const Session& session, const Body& body, const Way& way, const fs::path& file) {
    AnimationClip clip;
    clip.length = session.length;
    clip.loops = true;
    clip.travel = way.travel * (session.length / way.round);
    for (std::size_t i = 0; i < body.anatomy.bones.size(); ++i) {
        if (body.anatomy.bones[i].parent < 0) continue;
        std::vector<AnimationClip::Value> values;
        for (const Session::Frame& frame : session.frames) {
            const Quaternion& q = frame.stand.turns[i];
            values.push_back({q.w, q.x, q.y, q.z});
        }
        AddTrack(clip, body.anatomy.bones[i].name, AnimationClip::Property::Rotation, std::move(values));
    }
    std::vector<AnimationClip::Value> values;
    for (const Session::Frame& frame : session.frames)
        values.push_back({frame.stand.pelvis.x, frame.stand.pelvis.y, frame.stand.pelvis.z});
    AddTrack(clip, "Pelvis", AnimationClip::Property::Position, std::move(values));
    clip.Save(file);
}

void SaveIts(const Session& session, const Machine& machine, const Way& way, const fs::path& file) {
    AnimationClip clip;
    clip.length = session.length;
    clip.loops = true;
    for (const auto& [joint, rest] : machine.joints) {
        std::vector<AnimationClip::Value> places;
        std::vector<AnimationClip::Value> turns;
        for (const Session::Frame& frame : session.frames) {
            const auto& [place, turn] = frame.joints.at(joint);
            places.push_back({place.x, place.y, place.z});
            turns.push_back({turn.w, turn.x, turn.y, turn.z});
        }
        // Marks of a belt jump back, and are not seen on their way.
        const bool jumps = std::ranges::any_of(way.movers, [&](const Way::Mover& mover) {
            return mover.part == joint && !mover.words.empty() && mover.words[0] == "runs";
        });
        AddTrack(clip, joint, AnimationClip::Property::Position, std::move(places),
                 jumps ? AnimationClip::Curve::Step : AnimationClip::Curve::Linear);
        AddTrack(clip, joint, AnimationClip::Property::Rotation, std::move(turns));
    }
    clip.Save(file);
}

void MakeClips(const fs::path& items, const fs::path& ways, const fs::path& folder) {
    for (const char* who : {"Man", "Woman", "Machine"})
        fs::create_directories(folder / who);
    const std::array bodies{Body({false, 0}), Body({true, 0})};
    for (const Lesson& lesson : ReadLessons(ways)) {
        const Machine machine = ReadMachine(items, lesson.machine);
        for (const Body& body : bodies) {
            const Session session(body, machine, lesson.way);
            const bool woman = body.anatomy.build.woman;
            if (session.worst.missed > farthest)
                throw std::runtime_error(lesson.Name() + ": " + session.worst.what + " is " +
                                         std::to_string(std::lround(session.worst.missed * 100)) +
                                         " cm from what it touches");
            SaveHis(session, body, lesson.way, folder / (woman ? "Woman" : "Man") / (lesson.Name() + ".motion"));
            // Her hands hold things a little elsewhere.
            const std::string its = lesson.Name() + (woman ? "_Woman" : "") + ".motion";
            if (!machine.joints.empty()) SaveIts(session, machine, lesson.way, folder / "Machine" / its);
        }
    }
}

// A sheet with a strip for each way, seen from the side.
class Strips {
public:
    Strips(const std::vector<std::string>& words) {
        for (const std::string& word : words)
            if (const auto equals = word.find('='); equals != std::string::npos)
                numbers[word.substr(0, equals)] = std::stof(word.substr(equals + 1));
            else if (word == "women")
                women = true;
            else
                wanted.push_back(word);
    }

    void Draw(const fs::path& items, const fs::path& ways, const fs::path& share, const fs::path& picture) const {
        std::vector<Lesson> lessons = ReadLessons(ways);
        std::erase_if(lessons, [&](const Lesson& lesson) {
            return !wanted.empty() && std::ranges::none_of(wanted, [&](const std::string& name) {
                return lesson.Name().find(name) != std::string::npos;
            });
        });
        if (lessons.empty()) throw std::runtime_error("There is no such way.");
        const Body body({women, 0});
        const std::vector<Suit> suits = Dress(share);
        const int columns = int(numbers.at("columns"));
        const int size = int(numbers.at("size"));
        const int across = int(numbers.at("across"));
        const int rows = (int(lessons.size()) + across - 1) / across;
        Sheet sheet(columns * across, rows, size, size);
        for (int strip = 0; strip < int(lessons.size()); ++strip) {
            const Lesson& lesson = lessons[std::size_t(strip)];
            const Machine machine = ReadMachine(items, lesson.machine);
            const Session session(body, machine, lesson.way);
            std::printf("%-32s %4.1f s, misses by %4.1f cm (%s), slides %4.2f m/s, jumps %4.2f m/s\n",
                        lesson.Name().c_str(), double(session.length), double(session.worst.missed * 100),
                        session.worst.what.c_str(), double(session.worst.slid), double(session.worst.jump));
            const fs::path mesh =
                share / "items/Items" / (lesson.machine + std::to_string(int(numbers.at("tier"))) + ".mesh");
            const auto thing = fs::exists(mesh) ? Mesh::Load({"", mesh}) : nullptr;
            for (int column = 0; column < columns; ++column) {
                const float time = TimeOf(column, columns, lesson.way);
                const auto frame = std::size_t(std::lround(time * rate)) % session.frames.size();
                const Vector3 hips = session.root * session.frames[frame].places[std::size_t(body.pelvis)];
                const View view{session.root.turn.ToEuler().y + numbers.at("turned"), 9,
                                Vector3(hips.x, 0.95F, hips.z) * 0.6F + Vector3(0, 0.38F, 0), numbers.at("high")};
                sheet.Begin(strip / rows * columns + column, strip % rows, view);
                if (thing) sheet.Draw(*thing, BonesOf(*thing, session.frames[frame]));
                Placed placed;
                for (std::size_t i = 0; i < body.anatomy.bones.size(); ++i) {
                    placed.turns.push_back(session.root.turn * session.frames[frame].turns[i]);
                    placed.places.push_back(session.root * session.frames[frame].places[i]);
                }
                for (const Suit& suit : suits)
                    sheet.Draw(suit, body.anatomy, placed);
                sheet.Bar(time / lesson.way.round, Color(0.1F, 0.1F, 0.1F, 1));
            }
        }
        sheet.Save(picture.string());
    }

private:
    // Evenly, but a blow is always seen.
    static float TimeOf(int column, int columns, const Way& way) {
        const float each = way.round / float(columns);
        const float time = each * float(column);
        for (const Way::Blow& blow : way.blows)
            if (std::lround(blow.time / each) == column) return blow.time;
        return time;
    }

    static std::vector<Rows> BonesOf(const Mesh& mesh, const Session::Frame& frame) {
        std::vector<Rows> bones;
        for (std::size_t i = 0; i < mesh.bones.size(); ++i) {
            const Rows& into = mesh.intoBones[i];
            const Vector3 rest(-into[3], -into[7], -into[11]);
            const auto joint = frame.joints.find(mesh.bones[i]);
            const Place place = joint == frame.joints.end() ? Place{rest, {}} : joint->second;
            const Vector3 x = place.turn * Vector3(1, 0, 0);
            const Vector3 y = place.turn * Vector3(0, 1, 0);
            const Vector3 z = place.turn * Vector3(0, 0, 1);
            const Vector3 to = place.position - place.turn * rest;
            bones.push_back({x.x, y.x, z.x, to.x, x.y, y.y, z.y, to.y, x.z, y.z, z.z, to.z});
        }
        return bones;
    }

    std::vector<Suit> Dress(const fs::path& share) const {
        const std::string body = women ? "Woman" : "Man";
        const auto load = [&](const std::string& what) {
            return Mesh::Load({what, share / "models/Models" / (body + what + ".mesh")});
        };
        const Color white(0.92F, 0.92F, 0.92F, 1);
        const Color cloth = Color::FromBytes(36, 74, 170);
        std::vector<Suit> suits{{load(""), {Color::FromBytes(214, 160, 126), white}},
                                {load("Shorts"), {cloth, white}},
                                {load("Gloves"), {cloth, white}},
                                {load(women ? "HairPonytail" : "HairShort"), {Color(0.15F, 0.1F, 0.08F, 1)}}};
        if (women) suits.push_back({load("Top"), {cloth}});
        return suits;
    }

    std::vector<std::string> wanted;
    std::map<std::string, float> numbers{{"columns", 8}, {"size", 200}, {"turned", -80},
                                         {"high", 2.3F}, {"across", 1}, {"tier", 4}};
    bool women = false;
};

}

int main(int count, char** words) {
    const std::vector<std::string> all(words + 1, words + count);
    const std::string what = all.empty() ? "" : all[0];
    try {
        if (what == "clips" && all.size() == 4) {
            MakeClips(all[1], all[2], all[3]);
        } else if (what == "strips" && all.size() >= 5) {
            Strips({all.begin() + 5, all.end()}).Draw(all[1], all[2], all[3], all[4]);
        } else {
            std::cerr << help;
            return 2;
        }
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
