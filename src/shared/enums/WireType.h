#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The type code before each value in a message.
ENUMERATION(WireType, std::uint8_t, Unknown = 0, Null = 42, Dictionary = 68, StringArray = 97, Byte = 98, Custom = 99,
            Double = 100, EventData = 101, Float = 102, Hashtable = 104, Integer = 105, Short = 107, Long = 108,
            IntegerArray = 110, Boolean = 111, OperationResponse = 112, OperationRequest = 113, String = 115,
            Vector = 118, ByteArray = 120, Array = 121, ObjectArray = 122, DateTime = 123);

}
