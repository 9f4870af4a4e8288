#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "TemporaryFolder.h"
#include "platform/documents/EmbeddedDocumentService.h"
#include "platform/documents/EmulatedDocuments.h"
#include "platform/files/Files.h"

// What holds for every document service is tried with each: "embedded", and "emulator" inside
// tools/emulators.
class DocumentServiceTest : public testing::TestWithParam<std::string> {
protected:
    DocumentServiceTest() { engine::Files::SetDataFolder(folder.path / "data"); }
    void SetUp() override {
        if (IsEmulated() && EmulatedDocuments::Url().empty()) GTEST_SKIP() << "this needs tools/emulators";
    }

    static bool IsEmulated() { return GetParam() == "emulator"; }
    static std::unique_ptr<engine::DocumentService> MakeService() {
        if (IsEmulated()) return std::make_unique<EmulatedDocuments>();
        return std::make_unique<engine::EmbeddedDocumentService>();
    }

    TemporaryFolder folder;
};

inline std::string nameOfService(const testing::TestParamInfo<std::string>& service) { return service.param; }
