#include "platform/adverts/RewardedAdvert.h"

#include "platform/adverts/AdvertServer.h"
#include "platform/adverts/EmbeddedAdvert.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/json/Json.h"
#include "platform/tasks/WorkQueue.h"

// The embedded advert network: it shows the studio's friends' games from hosted/server/adverts.json.
namespace engine {
namespace {

std::string ownAppId;
bool hasAdverts = true;
size_t loads = 0;  // the adverts take turns

EmbeddedAdvert::Content choose(const std::string& appId, const std::string& unitId, size_t turn) {
    const Json shelves = Hosted::ServerFile("adverts.json");
    for (const Json& unit : shelves.at("units")) {
        if (unit.at("app") != appId || unit.at("id") != unitId) continue;
        const Json& all = shelves.at("adverts");
        if (all.empty()) throw AdvertError("no fill");
        const Json& advert = all.at(turn % all.size());
        return {advert.at("title"), advert.at("text"),  advert.at("picture"),
                advert.at("color"), unit.at("seconds"), unit.at("amount"),
                unit.at("reward"),  unit.at("value"),   unit.at("currency")};
    }
    throw AdvertError("the app \"" + appId + "\" has no advert unit \"" + unitId + "\"");
}

}  // namespace

void AdvertServer::SetHasAdverts(bool has) { hasAdverts = has; }

void RewardedAdvert::Begin(std::string appId) { ownAppId = std::move(appId); }

Task<std::shared_ptr<RewardedAdvert>> RewardedAdvert::Load(std::string unitId) {
    const auto line = co_await ServiceLine::Reach("adverts");
    if (line != ServiceLine::Result::Reached) throw AdvertError("the advert network can't be reached");
    if (!hasAdverts) throw AdvertError("no fill");
    const auto step = [appId = ownAppId, unitId, turn = loads++] { return choose(appId, unitId, turn); };
    try {
        const EmbeddedAdvert::Content content = co_await WorkQueue::Shared().Run(step);
        co_return std::make_shared<EmbeddedAdvert>(content);
    } catch (const std::exception& error) {
        throw AdvertError(error.what());
    }
}

}  // namespace engine
