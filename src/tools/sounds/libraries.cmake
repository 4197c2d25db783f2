target_link_libraries(sounds-parts PUBLIC engine)
target_compile_options(sounds-parts PUBLIC -O2 -fno-sanitize=all)
