# Fighters are made from code: their bodies and how they move take a minute of all cores, and so are made anew only when
# what shapes them changes, not with every change of the engine.
set(here ${CMAKE_CURRENT_LIST_DIR})
set(models ${CMAKE_BINARY_DIR}/share/models)
file(GLOB moves CONFIGURE_DEPENDS ${here}/*.moves)
set(situations ${CMAKE_SOURCE_DIR}/assets/data/Situations.csv)
# Whoever changes how they move does not wait for their bodies.
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/fighters/*)
file(GLOB solvers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/fighters/duel/*)
set(movers ${makers})
list(FILTER makers EXCLUDE REGEX "/(Pose|Moves?|Motion)[.]")
list(FILTER movers INCLUDE REGEX "/(Pose|Moves?|Motion|Anatomy|Body|Head|Field)[.]")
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
  DEPENDS ${moves} ${movers}
  VERBATIM)
add_custom_command(
  OUTPUT ${models}/Animators/FightMoveDataContainer.txt
  COMMAND fighters duels ${models} ${here}/Fights.duels ${situations}
  DEPENDS ${here}/Fights.duels ${situations} ${movers} ${solvers}
  COMMENT "Solving how fighters strike and hold each other"
  VERBATIM)
add_custom_target(fighter-models DEPENDS ${models}/Models/Eye.png ${models}/Clips/Fighter/Walk.motion
                                         ${models}/Animators/FightMoveDataContainer.txt)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS fighter-models)
