#pragma once

// FOR_EACH(DO, a, b, c) becomes DO(a) DO(b) DO(c), for up to 86 arguments. A macro can't call itself, so FOR_EACH_NEXT
// leaves the call for the next argument unfinished, and FOR_EACH_SCAN reads the text again until all are done.
#define FOR_EACH(DO, ...) __VA_OPT__(FOR_EACH_SCAN(FOR_EACH_NEXT(DO, __VA_ARGS__)))
#define FOR_EACH_NEXT(DO, FIRST, ...) DO(FIRST) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_PARENTHESES(DO, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_NEXT
#define FOR_EACH_PARENTHESES ()
#define FOR_EACH_SCAN(...) FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(__VA_ARGS__))))
#define FOR_EACH_SCAN3(...) FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(__VA_ARGS__))))
#define FOR_EACH_SCAN2(...) FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(__VA_ARGS__))))
#define FOR_EACH_SCAN1(...) __VA_ARGS__
