#pragma once

#include "Finish.h"
#include "Piece.h"
#include "base/core/RandomGenerator.h"

#include <filesystem>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Builds objects from their descriptions; see docs/rooms.md for the format.
class Workshop {
public:
    // Reads finishes, parts and the positions of prints.
    explicit Workshop(const std::filesystem::path& folder);

    enum class Detail : bool { Full, Coarse };
    Mesh Make(const YAML::Node& thing, int tier, Detail detail = Detail::Full);
    // Sets the colours and tier for Finishes().
    void Begin(const YAML::Node& thing, int tier);
    const Finish& Finishes() const { return finish; }

private:
    Piece MakeAll(const YAML::Node& shapes);
    Piece MakeOne(const YAML::Node& shape);
    Piece MakeUsed(const YAML::Node& shape);
    Piece MakeSpray(const YAML::Node& shape);
    void AddCushion(Piece& piece, const YAML::Node& shape);
    void AddPrint(Piece& piece, const YAML::Node& shape);
    bool IsInTier(const YAML::Node& shape) const;
    // Adds tape to torn surfaces.
    void AddTape(Piece& piece, Vector3 size);

    Finish finish;
    bool coarse = false;
    YAML::Node parts;
    std::map<std::string, Rect> prints;
    RandomGenerator dice{7};
};

}
