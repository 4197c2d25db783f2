# Fighters are made from code: their bodies and how they move take a minute of all cores, and so are made anew only when
# what shapes them changes, not with every change of the engine.
set(here ${CMAKE_CURRENT_LIST_DIR})
set(models ${CMAKE_BINARY_DIR}/share/models)
file(GLOB moves CONFIGURE_DEPENDS ${here}/*.moves)
file(GLOB_RECURSE makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/fighters/*)
list(APPEND makers ${CMAKE_SOURCE_DIR}/src/base/engine/Mesh.cpp ${CMAKE_SOURCE_DIR}/src/base/engine/ArrayFile.cpp)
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
add_custom_command(
  OUTPUT ${models}/.duels
  COMMAND fighters duels ${models}/Clips/Duels/Men ${here}/Fights.duels
  COMMAND fighters duels ${models}/Clips/Duels/Women ${here}/Fights.duels women
  COMMAND ${CMAKE_COMMAND} -E touch ${models}/.duels
  DEPENDS ${here}/Fights.duels ${makers}
  COMMENT "Solving how fighters strike and hold each other"
  VERBATIM)
add_custom_target(fighter-models DEPENDS ${models}/Models/Eye.png ${models}/Clips/Fighter/Walk.motion ${models}/.duels)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS fighter-models)
