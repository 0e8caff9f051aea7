/*
 * Reads the sheet descriptions in the content and checks that the sprites fit on their pages
 * without overlapping. Each place is widened by its edge of one pixel and compared with those
 * already noted for the same page file.
 */
#include <filesystem>
#include <map>
#include <pugixml.hpp>

namespace {

/// Where a sprite's pixels lie on a page, with the repeated edge around them.
struct Spot {
  std::string sprite;
  int left, top, right, bottom;
};

TEST(Sheets, SpritesLieOnTheirPagesApartFromEachOther) {
  int sheets = 0;
  for (const auto& file : std::filesystem::directory_iterator(HOTEL_CONTENT "/sheets")) {
    if (file.path().extension() != ".xml") continue;
    ++sheets;
    pugi::xml_document document;
    ASSERT_TRUE(document.load_file(file.path().c_str())) << file.path();
    const pugi::xml_node sheet = document.child("sheet");
    // The page number of a place counts within the pages of its own scale, in the order of the
    // document, so they are grouped first.
    std::map<int, std::vector<pugi::xml_node>> pages;
    for (const pugi::xml_node page : sheet.children("page")) pages[page.attribute("scale").as_int()].push_back(page);

    std::map<std::string, std::vector<Spot>> spots;
    for (const pugi::xml_node sprite : sheet.children("sprite")) {
      const std::string name = sprite.attribute("name").value();
      EXPECT_EQ(std::distance(sprite.children("at").begin(), sprite.children("at").end()), 2) << name;
      for (const pugi::xml_node at : sprite.children("at")) {
        // A missing field reads as -1, so a place without x starts at -2 and fails the check of
        // its bounds.
        const auto number = [&](const char* field) { return at.attribute(field).as_int(-1); };
        const int scale = number("scale"), left = number("x"), top = number("y");
        const pugi::xml_node page = pages[scale].at(at.attribute("page").as_uint());
        // Right and bottom lie just outside the spot: x = 1 and w = 10 give 0 to 12, and a
        // neighbour may start at 12.
        const Spot spot{name, left - 1, top - 1, left + number("w") + 1, top + number("h") + 1};
        EXPECT_TRUE(spot.left >= 0 && spot.top >= 0 && spot.right <= page.attribute("width").as_int() &&
                    spot.bottom <= page.attribute("height").as_int())
            << name;
        // The sprite's size is unscaled and may be a fraction: a width of 10.3 at scale 2 gives
        // 20.6, which allows 21 pixels.
        EXPECT_LE(number("trimX") + number("w"), std::ceil(sprite.attribute("width").as_float() * float(scale)));
        EXPECT_LE(number("trimY") + number("h"), std::ceil(sprite.attribute("height").as_float() * float(scale)));
        for (const Spot& other : spots[page.attribute("file").value()])
          EXPECT_TRUE(spot.right <= other.left || other.right <= spot.left || spot.bottom <= other.top ||
                      other.bottom <= spot.top)
              << name << " and " << other.sprite;
        spots[page.attribute("file").value()].push_back(spot);
      }
    }
  }
  EXPECT_GT(sheets, 0);
}

}  // namespace
