#include "tools/fighters/duel/Duels.h"

#include "base/core/ValueText.h"
#include "tools/fighters/Motion.h"
#include "tools/fighters/duel/Measure.h"
#include "tools/fighters/duel/Sheet.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <future>
#include <thread>

namespace tolvex {

namespace {

constexpr int pairsInRow = 13; // if each has one picture

// All pairs at once, each on a core of its own. Throws what was wrong with any.
std::vector<std::unique_ptr<Scene>> Solve(const Script& script, const Body& body, const std::vector<Wish>& wishes) {
    const Rests rests(script, body);
    std::vector<std::unique_ptr<Scene>> scenes(wishes.size());
    std::atomic<std::size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::max(1U, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async, [&] {
            for (std::size_t at = next++; at < wishes.size(); at = next++)
                try {
                    scenes[at] = std::make_unique<Scene>(script, body, rests, wishes[at]);
                } catch (const std::exception& error) {
                    throw std::runtime_error(wishes[at].Name() + ": " + error.what());
                }
        }));
    for (auto& worker : workers)
        worker.wait();
    for (auto& worker : workers)
        worker.get();
    return scenes;
}

void Save(const Scene& scene, const std::filesystem::path& folder) {
    for (std::size_t who = 0; who < 2; ++who) {
        Fighter posed = scene.pair[who];
        std::vector<Stand> stands;
        for (const Scene::Frame& frame : scene.frames) {
            posed.now = frame[who];
            stands.push_back(posed.Turned());
        }
        AnimationClip clip;
        clip.length = scene.length;
        if (who == 0 && scene.Strikes()) clip.calls.push_back({scene.hit, "Impact", ""});
        AddMotion(clip, posed.body->anatomy, stands);
        clip.Save(folder / (scene.wish.Name() + (who ? "_defender" : "_attacker") + ".motion"));
    }
}

std::vector<Suit> Dress(const DuelSheet& sheet, bool red) {
    const std::string body = (sheet.models / (sheet.women ? "Woman" : "Man")).string();
    const auto load = [&](const std::string& name) { return Mesh::Load({name, body + name + ".mesh"}); };
    const Color skin = red ? Color::FromBytes(214, 160, 126) : Color::FromBytes(128, 84, 62);
    const Color cloth = red ? Color::FromBytes(190, 40, 34) : Color::FromBytes(36, 74, 170);
    const Color white(0.92F, 0.92F, 0.92F, 1);
    std::vector<Suit> suits{{load(""), {skin, white}},
                            {load("Shorts"), {cloth, white}},
                            {load("Gloves"), {cloth, white}},
                            {load(sheet.women ? "HairPonytail" : "HairShort"), {Color(0.15F, 0.1F, 0.08F, 1)}}};
    if (sheet.women) suits.push_back({load("Top"), {cloth}});
    return suits;
}

View ViewOf(const Scene& scene) {
    if (!scene.move["view"]) return {};
    const Vector3 v = *ReadText<Vector3>(scene.move["view"].Scalar());
    return {v.x, v.y, {0, v.z * 0.42F, 0}, v.z};
}

// One of the pictures shows the blow itself; those after it are closer together.
float TimeOf(const Scene& scene, int column, int columns, int blow) {
    if (columns == 1) return scene.hit;
    if (column <= blow) return scene.hit * float(column) / float(blow);
    const float after = std::pow(float(column - blow) / float(columns - 1 - blow), 1.5F);
    return scene.hit + (scene.length * 0.9F - scene.hit) * after;
}

// One line for each pair, and how many are beyond each limit.
class Table {
public:
    Table() {
        std::printf("%-34s %5s %5s %5s %5s %5s %5s  deepest, lowest, most abrupt, loosest\n", "", "aim", "depth",
                    "slide", "floor", "jump", "grip");
    }
    ~Table() {
        std::printf("%-34s", ("beyond the limit, of " + std::to_string(count)).c_str());
        for (const int n : beyond)
            std::printf(" %4d ", n);
        std::printf("\n");
    }
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    void Add(const Scene& scene, const Faults& faults) {
        std::printf("%-34s", scene.wish.Name().c_str());
        const auto all = faults.All();
        for (std::size_t i = 0; i < all.size(); ++i) {
            const bool bad = all[i] > Faults::Limits[i];
            std::printf(" %4.1f%c", double(all[i]), bad ? '!' : ' ');
            beyond[i] += bad;
        }
        std::printf("  %s, %s, %s, %s\n", faults.deepest.c_str(), faults.lowest.c_str(), faults.abrupt.c_str(),
                    faults.loosest.c_str());
        ++count;
    }

private:
    int count = 0;
    std::array<int, 6> beyond{};
};

}

void MakeDuels(const std::string& file, const std::filesystem::path& folder, bool women) {
    const Script script(file);
    const Body body({.woman = women});
    std::filesystem::create_directories(folder);
    for (const auto& scene : Solve(script, body, script.Wishes({})))
        Save(*scene, folder);
}

void DuelSheet::Draw(const std::string& file, const std::filesystem::path& picture) const {
    const Script script(file);
    const Body body({.woman = women});
    const auto scenes = Solve(script, body, script.Wishes(moves));
    const std::array suits{Dress(*this, true), Dress(*this, false)};
    Table table;
    for (const auto& scene : scenes)
        table.Add(*scene, Measure(*scene, *suits[0][0].mesh));

    const int views = front ? 2 : 1;
    const int rows = int(scenes.size()) * views;
    const bool blowsAlone = columns == 1;
    const int blow = std::max(1, columns / 2 - 1);
    Sheet sheet(blowsAlone ? pairsInRow : columns, blowsAlone ? (rows + pairsInRow - 1) / pairsInRow : rows, size,
                size);
    for (int i = 0; i < rows; ++i) {
        const Scene& scene = *scenes[std::size_t(i / views)];
        for (int column = 0; column < columns; ++column) {
            const Scene::Frame& frame = scene.At(TimeOf(scene, column, columns, blow));
            const auto hips = std::size_t(body.pelvis);
            const Vector3 middle = (frame[0].placed.places[hips] + frame[1].placed.places[hips]) * 0.5F;
            View view = ViewOf(scene);
            if (i % views == 1) view.yaw -= 62;
            view.middle.x = middle.x;
            view.middle.z = middle.z;
            if (blowsAlone)
                sheet.Begin(i % pairsInRow, i / pairsInRow, view);
            else
                sheet.Begin(column, i, view);
            for (std::size_t who = 0; who < 2; ++who)
                for (const Suit& suit : suits[who])
                    sheet.Draw(suit, body.anatomy, frame[who].placed);
            const bool isBlow = blowsAlone || column == blow;
            sheet.Bar(TimeOf(scene, column, columns, blow) / scene.length,
                      isBlow ? Color(1, 0.1F, 0.1F, 1) : Color(0.1F, 0.1F, 0.1F, 1));
        }
    }
    sheet.Save(picture.string());
}

}
