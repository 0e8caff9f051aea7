#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterHotelTypes(engine::Types& types);

}  // namespace Corvane
