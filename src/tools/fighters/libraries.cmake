target_link_libraries(fighters PRIVATE engine)
# The fields are computed once in each build tree; checks would make that a matter of minutes.
target_compile_options(fighters PRIVATE -O2 -fno-sanitize=all)
