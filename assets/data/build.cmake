# The tables of static data, compiled into the blob that the server sends and the client loads.
file(GLOB tables CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.csv)
file(GLOB_RECURSE texts CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/assets/texts/en/*.json)
set(blob ${CMAKE_BINARY_DIR}/share/data/storage.blob)
add_custom_command(
  OUTPUT ${blob}
  COMMAND datacompiler ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_SOURCE_DIR}/assets/texts/en ${blob}
  DEPENDS datacompiler ${tables} ${texts} ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_SOURCE_DIR}/assets/texts/en
  COMMENT "Compiling the static data"
  VERBATIM)
add_custom_target(static-data ALL DEPENDS ${blob})
