# Fighters are made from code: their bodies take half a minute, and so are made anew only when what shapes them changes,
# not with every change of the engine.
file(GLOB moves CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.moves)
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/fighters/*)
list(APPEND makers ${CMAKE_SOURCE_DIR}/src/base/engine/Mesh.cpp ${CMAKE_SOURCE_DIR}/src/base/engine/ArrayFile.cpp)
set(models ${CMAKE_BINARY_DIR}/share/models)
add_custom_command(
  OUTPUT ${models}/Models/Eye.png
  COMMAND fighters bodies ${models}/Models
  DEPENDS ${makers}
  COMMENT "Making the bodies of the fighters"
  VERBATIM)
add_custom_command(
  OUTPUT ${models}/Clips/Fighter/Walk.motion
  COMMAND fighters moves ${models}/Clips/Fighter ${moves}
  DEPENDS ${moves} ${makers}
  VERBATIM)
add_custom_target(fighter-models DEPENDS ${models}/Models/Eye.png ${models}/Clips/Fighter/Walk.motion)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS fighter-models)
