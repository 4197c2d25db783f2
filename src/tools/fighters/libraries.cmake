target_link_libraries(fighters-parts PUBLIC engine)
# The fields are computed once in each build tree; checks would make that a matter of minutes.
target_compile_options(fighters-parts PUBLIC -O2 -fno-sanitize=all)
