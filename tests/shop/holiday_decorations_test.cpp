/*
 * Checks which decoration a hotel gets from its template list while a holiday is or is not going.
 * Each test sets the holiday flag in the manager and loads a small hotel, whose selector puts the
 * matching template in as a child. The flag has to be set before the hotel is loaded, since the
 * choice is made then.
 */
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/holidays/holidays_manager.h"
#include "shop/holidays/holidays_templates_selector.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

struct HolidayDecorations : engine::EngineTest {
  HolidayDecorations() {
    engine->types.Add<HolidaysTemplatesSelector>();
    engine->services.Bind<HolidaysManager>([] { return std::make_shared<HolidaysManager>(); });
    File("pumpkins.xml", "<object name='Pumpkins'/>");
    File("shells.xml", "<object name='Shells'/>");
  }
  // Without an entry for ordinary days in the second argument, the hotel knows halloween alone.
  // The two frames give the selector time to add its child.
  engine::SceneObject& Hotel(const std::string& name, const std::string& ordinary) {
    File(name + ".xml", "<object><HolidaysTemplatesSelector><templates><entry key='halloween' value='pumpkins'/>" +
                            ordinary + "</templates></HolidaysTemplatesSelector></object>");
    engine::SceneObject& hotel = engine->assets.Load<engine::Template>(name)->Copy();
    Frames(2);
    return hotel;
  }
  static std::string Shown(const engine::SceneObject& hotel) {
    return hotel.Children().empty() ? "" : hotel.Child(0).Name();
  }
  // Null means that no holiday is going.
  static void Celebrate(const HolidayInfo* holiday) {
    engine::Services::Get().Find<HolidaysManager>().SetHolidayEventFlag({holiday != nullptr, holiday});
  }
  static constexpr const char* Ordinary = "<entry key='none' value='shells'/>";
  const HolidayInfo halloween{.name = "halloween", .lockedUntil = {}}, easter{.name = "easter", .lockedUntil = {}};
};

TEST_F(HolidayDecorations, BelongToTheHolidayThatIsGoing) {
  EXPECT_EQ(Shown(Hotel("a", Ordinary)), "Shells");
  Celebrate(&halloween);
  EXPECT_EQ(Shown(Hotel("b", Ordinary)), "Pumpkins");
  // Easter has no entry of its own, so the selector falls back to the one under "none".
  Celebrate(&easter);
  EXPECT_EQ(Shown(Hotel("c", Ordinary)), "Shells") << "nothing was made for that one";
  // With neither a holiday entry nor "none" the hotel stays bare, and the selector complains.
  EXPECT_EQ(Shown(Hotel("d", "")), "");
  EXPECT_NE(TakeComplaints().find("holydays none not found"), std::string::npos);
}

TEST_F(HolidayDecorations, StayUntilTheHotelIsLoadedAgain) {
  engine::SceneObject& hotel = Hotel("a", Ordinary);
  Celebrate(&halloween);
  Frames(2);
  EXPECT_EQ(Shown(hotel), "Shells");
  // The count shows that pumpkins were not added beside the shells either.
  EXPECT_EQ(hotel.Children().size(), 1u);
}

}  // namespace
}  // namespace Corvane
