# The items of gyms, generated from the descriptions in `things`; see docs/rooms.md. An item is only generated again
# when its description or the tool changes, not with every change of the engine.
set(here ${CMAKE_CURRENT_LIST_DIR})
set(items ${CMAKE_BINARY_DIR}/share/items)
add_custom_command(
  OUTPUT ${items}/Items/Prints.png
  COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:pictures> ${here} ${here} ${items}/Items
  DEPENDS pictures ${here}/Prints.svg ${here}/Prints.csv VERBATIM)
set(made ${items}/Items/Prints.png)
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/furniture/*)
list(APPEND makers ${CMAKE_SOURCE_DIR}/src/base/engine/Mesh.cpp ${CMAKE_SOURCE_DIR}/src/base/engine/ArrayFile.cpp)
file(GLOB things CONFIGURE_DEPENDS ${here}/things/*.yaml)
foreach(thing ${things})
  get_filename_component(name ${thing} NAME_WE)
  add_custom_command(
    OUTPUT ${items}/Items/${name}.yaml
    COMMAND furniture ${here} ${items} ${name}
    DEPENDS ${makers} ${thing} ${here}/finishes.yaml ${here}/parts.yaml ${here}/prints.yaml
    COMMENT "Building ${name}" VERBATIM)
  list(APPEND made ${items}/Items/${name}.yaml)
endforeach()
set(table ${CMAKE_SOURCE_DIR}/assets/data/Items.csv)
add_custom_command(
  OUTPUT ${items}/Items/0.yaml
  COMMAND furniture ${here} ${items} rows ${table}
  DEPENDS furniture ${table} ${things} ${here}/things
  COMMENT "Numbering the items" VERBATIM)
list(APPEND made ${items}/Items/0.yaml)
add_custom_target(furniture-meshes DEPENDS ${made})
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS furniture-meshes)
