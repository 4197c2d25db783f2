target_link_libraries(describe-parts PUBLIC client)

# An enumeration lists itself where its header is included, so all shared ones are.
file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/shared/enums/*.h)
list(TRANSFORM headers REPLACE "(.+)" "#include \"\\1\"")
list(JOIN headers "\n" headers)
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/generated/Enumerations.cpp CONTENT "${headers}\n")
target_sources(describe PRIVATE ${CMAKE_BINARY_DIR}/generated/Enumerations.cpp)
