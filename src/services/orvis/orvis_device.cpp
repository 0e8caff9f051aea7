/*
 * Turns language names into codes by searching a fixed text table, and asks the Android device for
 * its identifier. The identifier arrives through a Java callback and is handed on by the main
 * thread.
 */
#include "engine/base/text.h"
#include "services/orvis/orvis_device_android.h"

namespace Orvis {

/// Some of these codes are older than today's.
static constexpr std::string_view Languages =
    "Afrikaans=af Arabic=ar Basque=eu Belarusian=be Bulgarian=bg Catalan=ca Chinese=zh Czech=cs Danish=da "
    "Dutch=nl English=en Estonian=et Faroese=fo Finnish=fi French=fr German=de Greek=el Hebrew=iw "
    "Hungarian=hu Icelandic=is Indonesian=in Italian=it Japanese=ja Korean=ko Latvian=lv Lithuanian=lt "
    "Norwegian=no Polish=pl Portuguese=pt Romanian=ro Russian=ru SerboCroatian=sh Slovak=sk Slovenian=sl "
    "Spanish=es Swedish=sv Thai=th Turkish=tr Ukrainian=uk Vietnamese=vi ChineseSimplified=zh-CN "
    "ChineseTraditional=zh-TW";

// For "German" the entry "German=de" splits at position 6, which gives "de". The whole name must
// match, case included, so "Chinese" finds "zh" and not the entry for "ChineseSimplified".
std::string OrvisDevice::SystemLanguageToISO(std::string_view language) {
  for (const std::string_view known : engine::Split(Languages, ' '))
    if (const size_t end = known.find('='); known.substr(0, end) == language) return std::string(known.substr(end + 1));
  return "";
}

void OrvisDeviceAndroid::getOpenUDID(OrvisCompletion<std::string> onOpenUDIDReceived) {
  const auto answer = [tell = std::move(onOpenUDIDReceived)](const auto& given) {
    // The text is read from the Java value before posting, so the task carries a plain string and
    // its own copy of the completion.
    OrvisDoOnMainThread::Execute([tell, id = JavaTextOf(given.at(0))] { tell(id); });
  };
  Device().Call("getOpenUDID", OnceProxy({{"result", answer}}));
}

}  // namespace Orvis
