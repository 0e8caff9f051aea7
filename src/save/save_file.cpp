/*
 * Turns a state document into a file and back. Writing makes the text, parses it again as a test,
 * puts aside a file that is unreadable or of another version, and only then replaces it; encoded
 * output carries a checksum inside the Base64. Reading runs the other way: decode, parse, compare
 * the checksum, read the version. When that yields no sound state, the backup is tried and, if it
 * is understood, copied into the file's place.
 */
#include "save/save_file.h"

#include <cstring>
#include <exception>
#include <optional>
#include <stdexcept>
#include <system_error>

#include "engine/base/base64.h"
#include "engine/base/log.h"
#include "engine/base/md5.h"
#include "engine/base/unicode.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "values/lang_utils.h"
#include "values/value_text.h"

namespace Corvane::XmlUtils {

using engine::Log;
namespace fs = std::filesystem;

namespace {

constexpr int DeepestElement = 100;

std::string ReadText(const fs::path& path) { return engine::TextOfFile(engine::ReadFile(path)); }

std::string TextOf(const pugi::xml_document& document, unsigned format) {
  struct : pugi::xml_writer {
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
    std::string text;
  } writer;
  document.save(writer, "  ", format | pugi::format_no_declaration, pugi::encoding_utf8);
  return std::move(writer.text);
}

/// Puts the checksum of all that follows it on the root.
std::string WithChecksum(std::string text) {
  const size_t place = text.find("<root") + std::strlen("<root");
  // The sum covers what follows the tag name, such as version="3" and the rest, before the
  // attribute itself is inserted there.
  const std::string checksum = engine::MD5::Md5Sum(std::string_view(text).substr(place));
  return text.insert(place, " checksum=\"" + checksum + '"');
}

/// Older versions wrote none.
bool FitsChecksum(std::string_view text) {
  constexpr std::string_view start = "<root checksum=\"";
  if (!text.starts_with(start)) return true;
  text.remove_prefix(start.size());
  // What lies behind the closing quote is exactly the part that WithChecksum summed; a missing
  // quote counts as damage.
  const size_t end = text.find('"');
  return end != text.npos && engine::MD5::Md5Sum(text.substr(end + 1)) == text.substr(0, end);
}

struct Reading {
  XmlDocument state;  ///< Null when it is not understood. Any other XML is none of ours.
  bool damaged = false;
};

/// Damaged is an encoded state that does not fit its checksum, and any whose version is no number. Plain XML may have
/// been changed by hand, and its checksum does not count.
Reading Read(std::string_view text, bool tryToDecode) {
  // Text that is no Base64 is parsed as it stands, so a plain XML save also loads.
  const std::optional<std::string> decoded = tryToDecode ? engine::FromBase64(text) : std::nullopt;
  if (tryToDecode && !decoded) Log::Info("Failed to decode save");
  // Only the parser gets the cleaned text; the checksum below is compared with the decoded text as
  // it was read.
  XmlDocument document = TextToXmlDocument(decoded ? engine::CleanUtf8(*decoded) : text);
  if (!document || !document->child("root")) return {};
  // Removed so that a loaded state does not carry an old sum into the next write, which adds its
  // own.
  document->child("root").remove_attribute("checksum");
  const bool damaged = (decoded && !FitsChecksum(*decoded)) || !VersionOf(*document);
  return {std::move(document), damaged};
}

/// The state that a write finds in the file's place; null when it is damaged or not understood.
XmlDocument FormerState(const fs::path& path) {
  try {
    return LoadXmlDocumentFromText(ReadText(path), true);
  } catch (const std::exception&) {
    // A missing file ends here too, so Write asks separately whether the file exists.
    return nullptr;
  }
}

bool SameVersion(const pugi::xml_document& a, const pugi::xml_document& b) {
  // Compared as text: 3 and 03 differ, and two states that name no version are equal.
  auto version = [](const pugi::xml_document& document) { return document.child("root").attribute("version").value(); };
  return std::strcmp(version(a), version(b)) == 0;
}

void Write(const pugi::xml_document& document, const std::string& fileName, bool encrypt, bool withBackup) {
  const fs::path path = XmlDocumentPathFromName(fileName);
  const std::string text = TextOf(document, encrypt ? pugi::format_raw : pugi::format_indent);
  // Tested before any file is touched: a document without a root element, or one nested too
  // deeply, throws here.
  if (!Read(text, false).state) throw std::invalid_argument("the document could not be read again");
  XmlDocument former = FormerState(path);
  if (fs::exists(path) && (!former || !SameVersion(*former, document))) engine::KeepFile(path);
  // A damaged former state is not made the backup, so it cannot push out a good older one.
  const bool keepsFormer = withBackup && former;
  engine::ReplaceFile(path, encrypt ? LangUtils::StringToBase64(WithChecksum(text)) : text,
                      keepsFormer ? XmlDocumentPathFromName(fileName + BackupExt) : fs::path());
}

}  // namespace

fs::path XmlDocumentPathFromName(const std::string& fileName) {
  return engine::Application::Get().DataFolder() / fileName;
}

std::optional<std::string> WriteXmlDocument(const XmlDocument& document, const std::string& fileName, bool encrypt,
                                            bool withBackup) {
  try {
    if (!document) throw std::invalid_argument("there is no document");
    Write(*document, fileName, encrypt, withBackup);
    return std::nullopt;
  } catch (const std::exception& exception) {
    return fmt::format("SaveXmlDocument exception: Name ({0}), Encrypt ({1}), Exception ({2})", fileName,
                       ValueToText(encrypt), exception.what());
  }
}

bool SaveXmlDocument(const XmlDocument& document, const std::string& fileName, bool encrypt, bool withBackup) {
  const std::optional<std::string> fault = WriteXmlDocument(document, fileName, encrypt, withBackup);
  if (fault) Log::Info("{}", *fault);
  return !fault;
}

bool HasSave(const std::string& fileName) {
  return fs::exists(XmlDocumentPathFromName(fileName)) || fs::exists(XmlDocumentPathFromName(fileName + BackupExt));
}

void DeleteSave(const std::string& fileName) {
  // The backup goes first: without the file it would take its place again.
  for (const std::string& name : {fileName + BackupExt, fileName, fileName + ".tmp"})
    engine::Guarded([&] { engine::FileCalls::Get().Remove(XmlDocumentPathFromName(name)); }, [&] { return name; });
}

XmlDocument LoadXmlDocumentFromSave(const std::string& fileName, bool tryToDecode) {
  // A state that is damaged but could be parsed stays here as the last resort, returned when the
  // backup yields nothing either.
  Reading found;
  std::exception_ptr unreadable;
  try {
    found = Read(ReadText(XmlDocumentPathFromName(fileName)), tryToDecode);
    if (found.state && !found.damaged) return std::move(found.state);
    Log::Info("LoadXmlDocumentFromSave backup file used: Name ({0})", fileName);
  } catch (const std::system_error& error) {
    Log::Info("LoadXmlDocumentFromSave backup file used: Name ({0}), Exception ({1})", fileName, error.what());
    // A missing file may simply mean a first start. Any other error, such as refused access, is
    // held back until the backup has been tried.
    if (error.code() != std::errc::no_such_file_or_directory) unreadable = std::current_exception();
  }
  if (XmlDocument backup = LoadXmlDocumentFromBackupSave(fileName, tryToDecode)) return backup;
  // With null instead, GameState would start afresh and later write over a state that is merely
  // out of reach.
  if (unreadable) std::rethrow_exception(unreadable);
  return std::move(found.state);
}

XmlDocument LoadXmlDocumentFromBackupSave(const std::string& fileName, bool tryToDecode) {
  try {
    XmlDocument document = Read(ReadText(XmlDocumentPathFromName(fileName + BackupExt)), tryToDecode).state;
    if (document)
      RestoreSaveFromBackup(fileName);
    else
      KeepSave(fileName + BackupExt);
    return document;
  } catch (const std::exception& exception) {
    Log::Info("LoadXmlDocumentFromBackupSave exception: Name ({0}), Exception ({1})", fileName, exception.what());
    return nullptr;
  }
}

void RestoreSaveFromBackup(const std::string& fileName) {
  try {
    const fs::path path = XmlDocumentPathFromName(fileName);
    // The file in place is put aside before it is replaced. The backup's bytes are then copied
    // without being decoded, so its Base64 and checksum survive.
    if (fs::exists(path)) engine::KeepFile(path);
    engine::ReplaceFile(path, engine::ReadFile(XmlDocumentPathFromName(fileName + BackupExt)));
  } catch (const std::exception& exception) {
    // A failure ends here, so the caller still returns the state it has read, even if the file
    // could not be restored.
    Log::Info("RestoreSaveFromBackup exception: Name ({0}), Exception ({1})", fileName, exception.what());
  }
}

bool KeepSave(const std::string& fileName) {
  return engine::Guarded([&] { engine::KeepFile(XmlDocumentPathFromName(fileName)); }, [&] { return fileName; });
}

XmlDocument LoadXmlDocumentFromText(std::string_view text, bool tryToDecode) {
  Reading found = Read(text, tryToDecode);
  // Stricter than loading from the save: a damaged state is refused outright, which is how
  // FormerState comes to reject one.
  return found.damaged ? nullptr : std::move(found.state);
}

XmlDocument TextToXmlDocument(std::string_view text) {
  auto document = std::make_unique<pugi::xml_document>();
  if (!document->load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8)) return nullptr;
  struct : pugi::xml_tree_walker {
    // The root element has depth 0, so 100 levels pass; a node at depth 100 stops the walk and
    // makes traverse return false.
    bool for_each(pugi::xml_node&) override { return depth() < DeepestElement; }
  } shallow;
  return document->traverse(shallow) ? std::move(document) : nullptr;
}

std::optional<int> VersionOf(const pugi::xml_document& state) {
  const pugi::xml_attribute version = state.child("root").attribute("version");
  int number = 0;
  // No attribute gives 0 and "7" gives 7, while "-1" or text that is no number gives nothing,
  // which Read counts as damage.
  if (version && (!TextToValue(version.value(), number) || number < 0)) return std::nullopt;
  return number;
}

}  // namespace Corvane::XmlUtils
