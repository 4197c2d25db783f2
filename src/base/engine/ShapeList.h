#pragma once

#include "base/engine/Mesh.h"

namespace tolvex::ShapeList {

// Builds a mesh from a .shapes file, which lists boxes, balls, tubes, capsules, planes and spectators, one per line.
std::shared_ptr<Mesh> Read(const std::filesystem::path& file, Mesh::Detail detail = Mesh::Detail::Fine);

}
