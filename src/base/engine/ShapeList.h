#pragma once

#include "base/engine/Mesh.h"

namespace tolvex::ShapeList {

// Makes one mesh of a .shapes file: boxes, balls, tubes, capsules and planes, one a line, and people who watch.
std::shared_ptr<Mesh> Read(const std::string& yaml, Mesh::Detail detail = Mesh::Detail::Fine);

}
