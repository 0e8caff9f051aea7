/*
 * Tints two slots of a figure that has only one of them, and expects a complaint about the missing
 * slot alone.
 */
#include "engine/scene/template.h"
#include "hotel/decorations/tinting_skeleton_slots.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

struct TintedSlots : engine::EngineTest {};

TEST_F(TintedSlots, MustBeThereToBeTinted) {
  engine->types.Add<TintingSkeletonSlots>();
  File("figure.xml", "<rig><bone name='root'/><slot name='hat' bone='root'/></rig>");
  File("guest.xml", R"(<object><RigPlayer rig="figure"/>
    <TintingSkeletonSlots tintedSlots="hat scarf" tintColor="#ff0000"/></object>)");
  engine->assets.Load<engine::Template>("guest")->Copy();
  Frames(2);
  // Kept in a variable because both searches need the same text, and taking the complaints may
  // leave none behind.
  const std::string complaints = TakeComplaints();
  EXPECT_NE(complaints.find("no slot scarf"), std::string::npos);
  EXPECT_EQ(complaints.find("no slot hat"), std::string::npos);
}

}  // namespace
}  // namespace Corvane
