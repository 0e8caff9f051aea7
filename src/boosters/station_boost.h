#pragma once

namespace Corvane {

/// How long a station takes for what otherwise lasts so many seconds: less while the booster for stations is on.
float BoostedStationTime(float seconds);

}  // namespace Corvane
