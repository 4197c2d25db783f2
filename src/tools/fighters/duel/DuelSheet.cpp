/*
 * Solves the chosen pairs, prints their worst errors as a table and, if there are columns, draws
 * them in a grid of pictures. Moments picks the time for each column, Duel::At the frame closest
 * to it, and ViewOf a view centred between the fighters. The table prints its heading when it is
 * created and its totals when Draw ends, so its lifetime must enclose all measuring.
 */
#include "tools/fighters/duel/DuelSheet.h"

#include "tools/fighters/duel/Duels.h"
#include "tools/fighters/duel/Measure.h"
#include "tools/fighters/duel/Sheet.h"

#include <cmath>
#include <cstdio>

namespace tolvex {

namespace {

constexpr int pairsInRow = 13; // with one picture each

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

// The frames of a duel to draw: one shows the blow, and those after it are closer together.
struct Moments {
    int columns;

    // With 8 columns, the blow is in column 3, leaving 3 pictures before it and 4 after it. With 2
    // or more columns, it is at least column 1, so the division for earlier columns is never by
    // zero.
    int Blow() const { return columns == 1 ? 0 : std::max(1, columns / 2 - 1); }
    float TimeOf(const Duel& duel, int column) const {
        if (column == Blow()) return duel.hit;
        if (column < Blow()) return duel.hit * float(column) / float(Blow());
        // For 8 columns, a blow at 0.8 s and a length of 2 s, columns 4 to 7 show about 0.93,
        // 1.15, 1.45 and 1.8 s. The power of 1.5 puts the first of them closest together.
        const float after = std::pow(float(column - Blow()) / float(columns - 1 - Blow()), 1.5F);
        return duel.hit + (duel.length * 0.9F - duel.hit) * after;
    }
};

View ViewOf(const Duel& duel, const Duel::Frame& frame) {
    const Vector3 told = duel.wish.move->view;
    const auto hips = std::size_t(duel.pair[0].body->pelvis);
    const Vector3 middle = (frame[0].placed.places[hips] + frame[1].placed.places[hips]) * 0.5F;
    // The height of the centre depends on the move's view and not on the hips, so a falling pair
    // sinks within the picture instead of taking the view along.
    return {told.x, told.y, {middle.x, told.z * 0.42F, middle.z}, told.z};
}

// One line per pair, and the number of pairs above each limit.
class Table {
public:
    Table() { std::printf("%-34s   aim depth slide floor  jump loose\n", "worst in cm"); }
    ~Table() {
        std::printf("%-34s", ("beyond the limit, of " + std::to_string(count)).c_str());
        for (const int n : beyond)
            std::printf(" %4d ", n);
        std::printf("\n");
    }
    // A copy would print the totals a second time when it is destroyed.
    Table(const Table&) = delete;
    Table& operator=(const Table&) = delete;

    void Add(const Duel& duel, const Faults& faults) {
        std::printf("%-34s", duel.wish.Name().c_str());
        std::string places;
        for (std::size_t i = 0; i < FaultCount; ++i) {
            // A value exactly at the limit still passes: a slide of 1.5 is fine, 1.6 is printed
            // with an exclamation mark and counted.
            const bool bad = faults.worst[i] > limits[i];
            std::printf(" %4.1f%c", double(faults.worst[i]), bad ? '!' : ' ');
            beyond[i] += bad;
            if (bad) places += " " + faults.where[i];
        }
        std::printf(" %s\n", places.c_str());
        ++count;
    }

private:
    // In centimetres and in the order of the heading, which must also be the order of the faults.
    // These limits are stricter than those that make DuelMaking fail.
    static constexpr std::array<float, FaultCount> limits{5, 10, 1.5F, 2.5F, 12, 5};
    int count = 0;
    std::array<int, FaultCount> beyond{};
};

}

void DuelSheet::Draw(const std::string& file, const std::filesystem::path& picture) const {
    const Script script(file);
    const Body body({.woman = women});
    const auto duels = SolveAll(script, body, script.Wishes(moves));
    const Ruler ruler(body);
    Table table;
    for (const auto& duel : duels)
        table.Add(*duel, ruler.Measure(*duel));
    // Without columns, the table is the whole result, and no meshes are loaded.
    if (columns == 0) return;

    const std::array suits{Dress(*this, true), Dress(*this, false)};
    const Moments moments{columns};
    const int views = front ? 2 : 1;
    const int rows = int(duels.size()) * views;
    const bool blowsAlone = columns == 1;
    // The number of grid rows is rounded up: 30 pictures of blows need (30 + 12) / 13 = 3 rows.
    Sheet sheet(blowsAlone ? pairsInRow : columns, blowsAlone ? (rows + pairsInRow - 1) / pairsInRow : rows, size,
                size);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // With a second side, rows 0 and 1 belong to the first duel, rows 2 and 3 to the next,
            // and odd rows are turned.
            const Duel& duel = *duels[std::size_t(row / views)];
            const float time = moments.TimeOf(duel, column);
            const Duel::Frame& frame = duel.At(time);
            View view = ViewOf(duel, frame);
            if (row % views == 1) view.yaw -= 62;
            if (blowsAlone)
                sheet.Begin(row % pairsInRow, row / pairsInRow, view);
            else
                sheet.Begin(column, row, view);
            for (std::size_t who = 0; who < 2; ++who)
                for (const Suit& suit : suits[who])
                    sheet.Draw(suit, body.anatomy, frame[who].placed);
            // The bar shows the requested time, which can differ from that of the drawn frame,
            // since At picks the closest one.
            sheet.Bar(time / duel.length,
                      column == moments.Blow() ? Color(1, 0.1F, 0.1F, 1) : Color(0.1F, 0.1F, 0.1F, 1));
        }
    sheet.Save(picture.string());
}

}
