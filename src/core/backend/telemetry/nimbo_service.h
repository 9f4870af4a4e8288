#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "player/store/Record.h"

namespace orvanthal {

struct Stage;

// One gain or loss: "type", "value", "delta", "before", "after", "source" and extras.
using Event_log_record = Record;

// The event log: a record for everything that players gain and spend. This build sends none of it; the form
// in which records would travel is kept here, so that a log server can be joined in one place.
class nimbo_service {
public:
    using Records = std::vector<Event_log_record>;
    using Fields = std::vector<std::pair<std::string, std::string>>;  // in the order of sending

    static void Track(const Records& records);
    static void Track_stage(const Stage& stage, int seconds);  // a cleared one

    static Fields Get_convertedData(const Record& record);
    // Add the record's extra of that key, when it has one; a list goes as one text.
    static void Get_convertedStringExtraData(Fields& extras, const Record& record, std::string_view key);
    static void Get_convertedListExtraData(Fields& extras, const Record& record, std::string_view key);
    static std::string Get_sourceCode(std::string_view source);  // three letters; empty for an unknown one
    static std::string EncodeLogs(const std::vector<Fields>& records);
    static std::string Base64Encoding(std::string_view text);

    // --- Nothing in the game calls these. ---
    // One record as single fields, several as one packed field.
    static Fields Get_form(const Records& records);
    static void Track_ad(const std::string& code, const std::string& from);
    static void Track_purchase(const std::string& code, int amount, const std::string& from, int before,
                               int after, std::string extra, int step);
    static void Track_purchase_inapp(const std::string& value, const Record& data);

    // What a log server would learn of the device, and of a purchase in the store.
    static void NBUserCheck_legacy();
    static void NBInappPurchase(const std::string& receipt);
    static void Purchase(const std::string& receipt) { NBInappPurchase(receipt); }
    static void Send(const Fields& form, std::string_view type);
};

}  // namespace orvanthal
