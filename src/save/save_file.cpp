#include "save/save_file.h"

#include <cstring>
#include <exception>
#include <optional>
#include <stdexcept>
#include <system_error>

#include "engine/base/base64.h"
#include "engine/base/log.h"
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

/// Any other XML is none of ours.
XmlDocument OnlyState(XmlDocument document) {
  return document && document->child("root") ? std::move(document) : nullptr;
}

/// The state that a write finds in the file's place; null when it is not understood.
XmlDocument FormerState(const fs::path& path) {
  try {
    const std::string text = ReadText(path);
    const std::optional<std::string> decoded = engine::FromBase64(text);
    return OnlyState(TextToXmlDocument(decoded ? *decoded : text));
  } catch (const std::exception&) {
    return nullptr;
  }
}

bool SameVersion(const pugi::xml_document& a, const pugi::xml_document& b) {
  auto version = [](const pugi::xml_document& document) { return document.child("root").attribute("version").value(); };
  return std::strcmp(version(a), version(b)) == 0;
}

void Write(const pugi::xml_document& document, const std::string& fileName, bool encrypt, bool withBackup) {
  const fs::path path = XmlDocumentPathFromName(fileName);
  const std::string text = TextOf(document, encrypt ? pugi::format_raw : pugi::format_indent);
  if (!OnlyState(TextToXmlDocument(text))) throw std::invalid_argument("the document could not be read again");
  XmlDocument former = FormerState(path);
  if (fs::exists(path) && (!former || !SameVersion(*former, document))) engine::KeepFile(path);
  const bool keepsFormer = withBackup && former;
  engine::ReplaceFile(path, encrypt ? LangUtils::StringToBase64(text) : text,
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

XmlDocument LoadXmlDocumentFromSave(const std::string& fileName, bool tryToDecode) {
  XmlDocument damaged;
  std::exception_ptr unreadable;
  try {
    const std::string text = ReadText(XmlDocumentPathFromName(fileName));
    XmlDocument document = OnlyState(LoadXmlDocumentFromText(text, tryToDecode));
    if (document && VersionOf(*document)) return document;
    damaged = std::move(document);
    Log::Info("LoadXmlDocumentFromSave backup file used: Name ({0})", fileName);
  } catch (const std::system_error& error) {
    Log::Info("LoadXmlDocumentFromSave backup file used: Name ({0}), Exception ({1})", fileName, error.what());
    if (error.code() != std::errc::no_such_file_or_directory) unreadable = std::current_exception();
  }
  if (XmlDocument backup = LoadXmlDocumentFromBackupSave(fileName, tryToDecode)) return backup;
  if (unreadable) std::rethrow_exception(unreadable);
  return damaged;
}

XmlDocument LoadXmlDocumentFromBackupSave(const std::string& fileName, bool tryToDecode) {
  try {
    const std::string text = ReadText(XmlDocumentPathFromName(fileName + BackupExt));
    XmlDocument document = OnlyState(LoadXmlDocumentFromText(text, tryToDecode));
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
    if (fs::exists(path)) engine::KeepFile(path);
    engine::ReplaceFile(path, engine::ReadFile(XmlDocumentPathFromName(fileName + BackupExt)));
  } catch (const std::exception& exception) {
    Log::Info("RestoreSaveFromBackup exception: Name ({0}), Exception ({1})", fileName, exception.what());
  }
}

bool KeepSave(const std::string& fileName) {
  return engine::Guarded([&] { engine::KeepFile(XmlDocumentPathFromName(fileName)); }, [&] { return fileName; });
}

XmlDocument LoadXmlDocumentFromText(std::string_view text, bool tryToDecode) {
  if (tryToDecode) {
    try {
      return TextToXmlDocument(LangUtils::StringFromBase64(text));
    } catch (const std::invalid_argument&) {
      Log::Info("Failed to decode save");
    }
  }
  return TextToXmlDocument(text);
}

XmlDocument TextToXmlDocument(std::string_view text) {
  auto document = std::make_unique<pugi::xml_document>();
  if (!document->load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8)) return nullptr;
  struct : pugi::xml_tree_walker {
    bool for_each(pugi::xml_node&) override { return depth() < DeepestElement; }
  } shallow;
  return document->traverse(shallow) ? std::move(document) : nullptr;
}

std::optional<int> VersionOf(const pugi::xml_document& state) {
  const pugi::xml_attribute version = state.child("root").attribute("version");
  int number = 0;
  if (version && (!TextToValue(version.value(), number) || number < 0)) return std::nullopt;
  return number;
}

}  // namespace Corvane::XmlUtils
