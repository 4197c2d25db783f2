target_link_libraries(photographs-parts PUBLIC engine)
target_link_libraries(photographs PRIVATE client)
