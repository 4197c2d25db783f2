target_link_libraries(sounds PRIVATE engine)
target_compile_options(sounds PRIVATE -O2 -fno-sanitize=all)
