target_link_libraries(surfaces PRIVATE engine)
target_compile_options(surfaces PRIVATE -O2 -fno-sanitize=all)
