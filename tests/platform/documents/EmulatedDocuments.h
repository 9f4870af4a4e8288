#pragma once

#include <cstdlib>
#include <string>

#include "platform/auth/AccountEmulator.h"
#include "platform/documents/FirestoreClient.h"

// The hosted service as tools/emulators starts it. It takes a caller's word for who they are.
class EmulatedDocuments : public engine::FirestoreClient {
public:
    // "http://127.0.0.1:8080"; empty while there is no emulator.
    static std::string Url() {
        const char* host = std::getenv("FIRESTORE_EMULATOR_HOST");
        return host ? "http://" + std::string(host) : "";
    }

    // Each project has documents of its own.
    explicit EmulatedDocuments(const std::string& url = Url(), const std::string& project = "demo-orvanthal")
        : FirestoreClient(url, project) {}

    engine::Task<engine::VersionedDocument> Get(engine::DocumentCaller caller, engine::DocumentPath path,
                                                engine::FieldNames fields = {}) override {
        return FirestoreClient::Get(Named(caller), std::move(path), std::move(fields));
    }
    engine::Task<std::vector<engine::Document>> Find(engine::DocumentCaller caller,
                                                     engine::DocumentQuery query) override {
        return FirestoreClient::Find(Named(caller), std::move(query));
    }
    engine::Task<int> Count(engine::DocumentCaller caller, engine::DocumentQuery query) override {
        return FirestoreClient::Count(Named(caller), std::move(query));
    }
    engine::Task<Changed> Commit(engine::DocumentCaller caller, std::vector<engine::DocumentVersion> reads,
                                 std::vector<engine::DocumentWrite> writes) override {
        return FirestoreClient::Commit(Named(caller), std::move(reads), std::move(writes));
    }

private:
    static engine::DocumentCaller Named(engine::DocumentCaller caller) {
        caller.idToken = caller.uid.empty() ? "" : unsignedToken(R"({"sub":")" + caller.uid + "\"}");
        if (caller.isStudio) caller.idToken = "owner";
        return caller;
    }
};
