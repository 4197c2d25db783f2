# The managers' faces, "avatar_with_bg_<id>", drawn like the portraits that the server hands out.
set(sheets ${CMAKE_BINARY_DIR}/avatar-sheets)
set(portrait ${CMAKE_SOURCE_DIR}/assets/pictures/portrait.svg)
set(stamp ${CMAKE_BINARY_DIR}/share/avatars/.drawn)
add_custom_command(
  OUTPUT ${stamp}
  COMMAND ${CMAKE_COMMAND} -E make_directory ${sheets}
  COMMAND ${CMAKE_COMMAND} -E copy ${portrait} ${sheets}/avatars.svg
  COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_CURRENT_LIST_DIR}/avatars.csv ${sheets}/avatars.csv
  COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:pictures> ${sheets}
          ${CMAKE_SOURCE_DIR}/assets/sprites ${CMAKE_BINARY_DIR}/share/avatars
  COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
  DEPENDS pictures ${portrait} ${CMAKE_CURRENT_LIST_DIR}/avatars.csv COMMENT "Drawing the managers' faces" VERBATIM)
add_custom_target(avatars DEPENDS ${stamp})
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS avatars)
