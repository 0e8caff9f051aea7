/*
 * Checks that a user id is read exactly, and that malformed or deeply nested replies throw.
 */
#include "services/backend/response_dto.h"

#include <gtest/gtest.h>

#include "services/consent/policy_records.h"

namespace Corvane {

TEST(ResponseDtoTest, UnderstandsOnlyWhatTheBackendMaySay) {
  const auto read = [](const std::string& data) {
    return ResponseDto<ResponseUserDto>::Parse(R"({"data":)" + data + "}").data.id;
  };
  // This is 2^53 + 1, which a double cannot hold: a detour through floating point would give an id
  // that ends in 2.
  EXPECT_EQ(read(R"({"id":9007199254740993,"more":[1]})"), 9007199254740993);
  const std::string deep = R"({"id":1,"more":)" + std::string(100000, '[') + std::string(100000, ']') + "}";
  for (const std::string& wrong :
       {std::string(R"({"id":1e300})"), std::string(R"({"id":"1"})"), std::string("{}"), std::string("[]"), deep})
    EXPECT_THROW(read(wrong), std::exception) << wrong.substr(0, 40);
}

}  // namespace Corvane
