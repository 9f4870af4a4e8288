#pragma once

#include <algorithm>
#include <cstdlib>
#include <string>

#include "platform/codec/Base64.h"
#include "platform/documents/FirestoreClient.h"

// The hosted service as tools/emulators starts it. It takes a caller's word for who they are.
class EmulatedDocuments : public engine::FirestoreClient {
public:
    // "127.0.0.1:8080"; empty while there is no emulator.
    static std::string Host() {
        const char* host = std::getenv("FIRESTORE_EMULATOR_HOST");
        return host ? host : "";
    }

    explicit EmulatedDocuments(const std::string& host = Host())
        : FirestoreClient("http://" + host, "demo-orvanthal") {}

    engine::Task<engine::VersionedDocument> Get(engine::DocumentCaller caller,
                                                engine::DocumentPath path) override {
        return FirestoreClient::Get(Named(caller), std::move(path));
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
        const std::string user = R"({"sub":")" + caller.uid + R"("})";
        caller.idToken = caller.uid.empty() ? "" : Encoded(R"({"alg":"none"})") + "." + Encoded(user) + ".";
        if (caller.isStudio) caller.idToken = "owner";
        return caller;
    }
    static std::string Encoded(const std::string& text) {
        std::string code = engine::Base64::Encode(text);
        std::ranges::replace(code, '+', '-');
        std::ranges::replace(code, '/', '_');
        return code.substr(0, code.find('='));
    }
};
