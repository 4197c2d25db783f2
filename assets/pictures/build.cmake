# The pictures that the server hands out: drawn from sheets into share/files, and photographs as they are.
file(GLOB sheets CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.csv ${CMAKE_CURRENT_LIST_DIR}/*.svg
     ${CMAKE_SOURCE_DIR}/assets/cloth/*.svg)
file(GLOB photographs CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/photographs/*)
file(GLOB_RECURSE icons CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/sprites/Signs/*.svg
     ${CMAKE_SOURCE_DIR}/assets/sprites/Currencies/*.svg)
set(folders ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/photographs ${CMAKE_SOURCE_DIR}/assets/cloth
    ${CMAKE_SOURCE_DIR}/assets/sprites/Signs ${CMAKE_SOURCE_DIR}/assets/sprites/Currencies)
set(stamp ${CMAKE_BINARY_DIR}/share/files/.drawn)
add_custom_command(
  OUTPUT ${stamp}
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${CMAKE_BINARY_DIR}/share/files # also removes pictures that are no longer drawn
  COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:pictures> ${CMAKE_CURRENT_LIST_DIR}
          ${CMAKE_SOURCE_DIR}/assets/sprites ${CMAKE_BINARY_DIR}/share/files
  COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_CURRENT_LIST_DIR}/photographs ${CMAKE_BINARY_DIR}/share/files
  COMMAND ${CMAKE_COMMAND} -E touch ${stamp}
  DEPENDS pictures ${sheets} ${photographs} ${icons} ${folders} COMMENT "Drawing the pictures of the catalogue" VERBATIM)
add_custom_target(drawn-pictures DEPENDS ${stamp})
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS drawn-pictures)
