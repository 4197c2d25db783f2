#pragma once

#include <string>
#include <typeinfo>

namespace tolvex {

// The name of a class for logs, scene objects and keys: without namespaces, "Outer.Inner", "Grid<Row>".
std::string TypeName(const std::type_info& type);
template<class T>
const std::string& TypeName() {
    static const std::string name = TypeName(typeid(T));
    return name;
}

// With its namespaces: "tolvex.common.Fighter".
std::string QualifiedTypeName(const std::type_info& type);

}
