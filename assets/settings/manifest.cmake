# Writes which commit is being built. The file stays as it is while that does not change.
execute_process(COMMAND git -C ${SOURCE} rev-parse HEAD OUTPUT_VARIABLE commit OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
execute_process(COMMAND git -C ${SOURCE} branch --show-current OUTPUT_VARIABLE branch OUTPUT_STRIP_TRAILING_WHITESPACE
                ERROR_QUIET)
if(EXISTS ${MANIFEST})
  file(READ ${MANIFEST} before)
  if(before MATCHES "\"Commit\": \"${commit}\"" AND before MATCHES "\"Branch\": \"${branch}\"")
    return()
  endif()
endif()
string(TIMESTAMP now "%s" UTC)
file(WRITE ${MANIFEST} "{
  \"BuildId\": \"${now}\",
  \"Branch\": \"${branch}\",
  \"Commit\": \"${commit}\",
  \"EngineVersion\": \"${VERSION}\"
}
")
