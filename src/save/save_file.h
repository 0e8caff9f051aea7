#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace Corvane {

/// An XML document; null when there is none.
using XmlDocument = std::unique_ptr<pugi::xml_document>;

/// The player's state is one XML document, kept as "save.xml" with the former one as "save.xml.bac". Whatever happens,
/// the last or the previous state can be read at the next start. A file that is not understood, or that another version
/// wrote, stays as "save.xml.kept-1", "-2" … when its place is taken.
namespace XmlUtils {

inline constexpr const char* BackupExt = ".bac";

std::filesystem::path XmlDocumentPathFromName(const std::string& fileName);

/// Writes Base64 when `encrypt` is set, else indented XML. What went wrong, if anything did; the files are then as they
/// were.
std::optional<std::string> WriteXmlDocument(const XmlDocument& document, const std::string& fileName, bool encrypt,
                                            bool withBackup);
/// The same; false when it failed, which is logged.
bool SaveXmlDocument(const XmlDocument& document, const std::string& fileName, bool encrypt, bool withBackup);

/// Whether anything was ever saved, readable or not.
bool HasSave(const std::string& fileName);
/// Also the backup. What fails is logged.
void DeleteSave(const std::string& fileName);
/// Falls back to the backup, which then takes the file's place again. Null when there is no state. Throws when there is
/// one, but this machine does not let it be read.
XmlDocument LoadXmlDocumentFromSave(const std::string& fileName, bool tryToDecode);
XmlDocument LoadXmlDocumentFromBackupSave(const std::string& fileName, bool tryToDecode);
void RestoreSaveFromBackup(const std::string& fileName);
/// To be called before the next write when part of a file that was read is not understood. False when it failed, which
/// is logged.
bool KeepSave(const std::string& fileName);

/// Null when the state is damaged or not understood.
XmlDocument LoadXmlDocumentFromText(std::string_view text, bool tryToDecode);
/// Null also for what is nested so deeply that nobody can have meant it.
XmlDocument TextToXmlDocument(std::string_view text);

/// The version that a state names, 0 when it names none, and nothing when that is damaged.
std::optional<int> VersionOf(const pugi::xml_document& state);

}  // namespace XmlUtils
}  // namespace Corvane
