/*
 * Joins the tables of items and training types with the exercises read from YAML, and writes one
 * JSON file from them. A name links them: an item's `LocKey`, an underscore and the `LocKey` of a
 * training type must equal the `ClipName()` of an exercise. Machines for two fighters get no such
 * clips; the moves of a fight come from `sparring.yaml` by training type. The file is written at
 * the very end, so an exception before that leaves an existing one as it was.
 */
#include "tools/training/Catalogue.h"

#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Text.h"
#include "tools/Yaml.h"
#include "tools/furniture/ItemRows.h"
#include "tools/training/Exercise.h"

#include <stdexcept>

namespace tolvex {

namespace fs = std::filesystem;

namespace {

// Reads the animation states of the active and the other fighter.
Json ReadPair(std::string move) {
    // `other jab` becomes `jab` with the roles swapped: the attacker gets `jab_defender`, and the
    // defender `jab_attacker`.
    constexpr std::string_view turned = "other ";
    const bool isTurned = move.starts_with(turned);
    if (isTurned) move.erase(0, turned.size());
    return Json::Object{{"AttackerAnimationName", move + (isTurned ? "_defender" : "_attacker")},
                        {"DefenderAnimationName", move + (isTurned ? "_attacker" : "_defender")}};
}

Json::Array ReadSequences(const YAML::Node& training) {
    Json::Array sequences;
    for (const YAML::Node& moves : training) {
        Json::Array pairs;
        for (const YAML::Node& move : moves)
            pairs.push_back(ReadPair(move.as<std::string>()));
        sequences.push_back(Json::Object{{"FightAnimationPairs", std::move(pairs)}});
    }
    return sequences;
}

}

void WriteCatalogue(const fs::path& data, const fs::path& items, const fs::path& training, const fs::path& file) {
    std::map<std::string, std::string, std::less<>> types;
    for (const TableRow& row : ReadTable(data / "TrainingTypes.csv"))
        types[row.at("key")] = row.at("LocKey");
    std::map<std::string, std::string> points;      // by the name of the exercise
    std::multimap<std::string, std::string> breaks; // by the machine where fighters take the break
    for (const Exercise& exercise : ReadExercises(training)) {
        points[exercise.ClipName()] = exercise.at;
        if (exercise.name.starts_with("Rest")) breaks.emplace(exercise.machine, exercise.ClipName());
    }

    Json::Object machines;
    for (const TableRow& row : ReadTable(data / "Items.csv")) {
        if (row.at("TrainingTypeIds").empty()) continue;
        const std::string& name = row.at("LocKey");
        const bool isForTwo = ReadMachine(items, name).points.contains("blue");
        Json::Object variations;
        Json::Object places;
        for (const std::string_view type : Text::Split(row.at("TrainingTypeIds"), ',')) {
            if (isForTwo) break;
            // If type `3` is named `Boxing`, the item `HeavyBag` needs the clip `HeavyBag_Boxing`.
            // `at` throws for a type that the table lacks.
            const std::string exercise = name + "_" + types.at(std::string(type));
            const auto point = points.find(exercise);
            if (point == points.end()) throw std::runtime_error("there is no training clip for " + exercise);
            // The exercise itself comes first, then the breaks at this machine in the order in
            // which they were read, since a multimap keeps equal keys in order of insertion.
            Json::Array states{exercise};
            for (auto [rest, end] = breaks.equal_range(name); rest != end; ++rest)
                states.push_back(rest->second);
            if (point->second == "stand") states.push_back("Bottle_Drink");
            variations.push_back({std::string(type), std::move(states)});
            places.push_back({std::string(type), point->second});
        }
        machines.push_back({row.at("key"), Json::Object{{"TrainingTypeVariations", std::move(variations)},
                                                        {"Points", std::move(places)},
                                                        {"IsFightType", isForTwo},
                                                        {"IsDisabled", false}}});
    }
    const YAML::Node duels = LoadYaml(training / "sparring.yaml");
    Json::Object sparring;
    // Runs over each training type of the table, even one that no item uses, so all of them need
    // an entry.
    for (const auto& [type, name] : types) {
        if (!duels[name]) throw std::runtime_error("sparring.yaml has no entry " + name);
        sparring.push_back({type, ReadSequences(duels[name])});
    }
    Files::Write(file, Json(Json::Object{{"ItemsTrainingData", std::move(machines)},
                                         {"FightTrainingTypesVariations", std::move(sparring)}})
                           .Dump());
}

}
