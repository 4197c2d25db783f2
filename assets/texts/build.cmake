# The texts of each language, joined from all its files and checked against the English ones.
file(GLOB_RECURSE texts CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_CURRENT_LIST_DIR}/*.json)
set(joined ${CMAKE_BINARY_DIR}/share/texts)
add_custom_command(
  OUTPUT ${joined}/LocKitLanguages.json
  COMMAND texts join ${CMAKE_CURRENT_LIST_DIR} ${joined}
  DEPENDS texts ${texts} ${CMAKE_CURRENT_LIST_DIR}
  VERBATIM)
add_custom_target(joined-texts DEPENDS ${joined}/LocKitLanguages.json)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS joined-texts)
