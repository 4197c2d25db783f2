target_link_libraries(furniture-parts PUBLIC engine)
target_compile_options(furniture-parts PUBLIC -O2 -fno-sanitize=all)
