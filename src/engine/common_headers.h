#pragma once

// What nearly every file reads, parsed once for all of them. No file includes this one by itself.

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

#include "engine/describe/operation.h"
