#pragma once

// What nearly every test reads, parsed once for all of them. No file includes this one by itself.

#include <gtest/gtest.h>

#include "engine/engine.h"
