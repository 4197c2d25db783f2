# Creates a header for each file of assets/texts/en, which code includes as "texts/<file>.h". A new term only recompiles
# the files that include it.
file(GLOB files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/texts/en/*.json)
set(headers)
foreach(file ${files})
  get_filename_component(name ${file} NAME_WE)
  set(header ${CMAKE_BINARY_DIR}/include/texts/${name}.h)
  add_custom_command(OUTPUT ${header}
    COMMAND ${CMAKE_COMMAND} -D TEXTS=${file} -D HEADER=${header} -P ${CMAKE_SOURCE_DIR}/assets/texts/header.cmake
    DEPENDS ${file} ${CMAKE_SOURCE_DIR}/assets/texts/header.cmake
    VERBATIM)
  list(APPEND headers ${header})
endforeach()
add_custom_target(text-headers DEPENDS ${headers})
include_directories(${CMAKE_BINARY_DIR}/include)
