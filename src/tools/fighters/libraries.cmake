target_link_libraries(fighters-parts PUBLIC engine)
# The fields are computed once per build tree; without optimisation, this would take minutes.
target_compile_options(fighters-parts PUBLIC -O2 -fno-sanitize=all)
