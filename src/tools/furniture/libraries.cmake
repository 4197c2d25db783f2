target_link_libraries(furniture PRIVATE engine)
target_compile_options(furniture PRIVATE -O2 -fno-sanitize=all)
