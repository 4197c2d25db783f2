#include "tools/training/Catalogue.h"

#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Text.h"
#include "tools/furniture/ItemRows.h"
#include "tools/training/Lessons.h"

#include <stdexcept>

namespace tolvex {

namespace fs = std::filesystem;

void WriteCatalogue(const fs::path& data, const fs::path& items, const fs::path& ways, const fs::path& file) {
    std::map<std::string, std::string, std::less<>> types;
    for (const TableRow& row : ReadTable(data / "TrainingTypes.csv"))
        types[row.at("key")] = row.at("LocKey");
    std::map<std::string, std::string> points; // by the name of the lesson
    for (const Lesson& lesson : ReadLessons(ways))
        points[lesson.Name()] = lesson.way.at;

    Json::Object machines;
    for (const TableRow& row : ReadTable(data / "Items.csv")) {
        if (row.at("TrainingTypeIds").empty()) continue;
        const std::string& name = row.at("LocKey");
        const bool isForTwo = ReadMachine(items, name).points.contains("blue");
        Json::Object variations;
        Json::Object places;
        for (const std::string_view type : Text::Split(row.at("TrainingTypeIds"), ',')) {
            if (isForTwo) break;
            const std::string lesson = name + "_" + types.at(std::string(type));
            const auto point = points.find(lesson);
            if (point == points.end()) throw std::runtime_error("nobody was taught " + lesson);
            variations.push_back({std::string(type), Json::Array{lesson}});
            places.push_back({std::string(type), point->second});
        }
        machines.push_back({row.at("key"), Json::Object{{"TrainingTypeVariations", std::move(variations)},
                                                        {"Points", std::move(places)},
                                                        {"IsFightType", isForTwo},
                                                        {"IsDisabled", false}}});
    }
    Json::Object sparring;
    for (const auto& [type, name] : types)
        sparring.push_back({type, Json::Array{}});
    Files::Write(file, Json(Json::Object{{"ItemsTrainingData", std::move(machines)},
                                         {"FightTrainingTypesVariations", std::move(sparring)}})
                           .Dump());
}

}
