/*
 * Posts the program's version and device data to the version check page and copies the reply into
 * the app record that CGlobalInfo holds. The loader's callback passes the reply through read,
 * which turns away what can't be used and hands the rest to readService. The caller's function
 * then gets the result, by which time the record is filled. A reply that never arrived, is empty
 * or isn't a filled JSON object leaves the record untouched.
 */
#include "core/VersionCheck.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/WebAnswer.h"

namespace marovell {

void VersionCheck::start(Callback<void(bool)> done) {
    debug("LOG7", "GetAppVersionCheck In");
    const auto& global = CGlobalInfo::getInstance();
    const SAppInfo& app = global.gs_oMobileAppInfo();
    // Cast to milliseconds first, so that count() below yields that unit whatever the loop's date
    // is kept in.
    const auto date = std::chrono::duration_cast<std::chrono::milliseconds>(World::current().loop().date());
    m_loader.load({.method = "POST",
                   .url = global.gs_strVersionCheckURL(),
                   .form = {{"appVersion", app.gs_strAppVersion},
                            {"deviceOS", app.gs_strOS},
                            {"deviceVersion", app.gs_strDeviceVersion},
                            {"marketType", std::to_string(app.gs_iStoreType)},
                            {"udid", app.gs_strUDID},
                            {"date", std::to_string(date.count())}}},
                  {*this, [this, done](const HttpAnswer& answer) { done(read(answer)); }});
}

bool VersionCheck::read(const HttpAnswer& answer) {
    debug("LOG1", answer.status);
    if (!answer.arrived()) {
        debug("ERROR", "CGlobalInfo:OnIOError : ", CGlobalInfo::getInstance().gs_strVersionCheckURL(),
              "Type :ioError, Text : ", answer.error);
        return false;
    }
    if (answer.body.empty()) {
        debug("ERROR", "OnVersionInfoCallback _oEvent.target == null");
        return false;
    }
    debug("LOG7", "OnVersionInfoCallback :", answer.body);
    const WebAnswer service(answer.body);
    // Must come before the first write: a broken body would otherwise store 0 as the error code.
    if (!service) return false;

    SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    // Stored for success and failure alike. A reply without an errorCode stores 0 here and still
    // fails below, since succeeded() wants the text "0" and a missing value gives an empty one.
    app.gs_iErrorCode = service.integer("errorCode");
    if (!service.succeeded()) {
        app.gs_strErrorMsg = service.text("errorMsg");
        debug("ERROR", "OnVersionInfoCallback fail", app.gs_strErrorMsg);
        return false;
    }
    // Error code 0 alone isn't enough: without versionInfo the earlier version and service fields
    // stay as they were.
    if (!service.has("versionInfo")) return false;
    readService(service);
    return true;
}

// Runs only after read has found versionInfo. Each field is overwritten, so a key that the reply
// leaves out becomes empty or 0 and doesn't keep its earlier value.
void VersionCheck::readService(const WebAnswer& answer) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    SAppInfo& app = global.gs_oMobileAppInfo();

    // The version fields lie inside versionInfo, those from serviceZone on at the top level of the
    // reply.
    const WebAnswer version = answer.at("versionInfo");
    app.gs_strDeviceString = version.text("deviceString");
    app.gs_iDeviceType = version.integer("deviceOSType");
    app.gs_strMinAppVersion = version.text("minAppVersion");
    app.gs_strCurrAppVersion = version.text("currAppVersion");
    app.gs_nMinAppVersionNum = version.number("minAppVersionNum");
    app.gs_nCurrAppVersionNum = version.number("currAppVersionNum");

    app.gs_strServiceZone = answer.text("serviceZone");
    global.gs_bDevPage(app.gs_strServiceZone == "DEV");
    app.gs_iServiceStatus = answer.integer("serviceStatus");
    app.gs_iMaintenanceRemainingTime(answer.integer("maintenanceRemainingTime"));
    app.gs_strStoreURL = answer.text("storeURL");
    app.gs_strBaseURL = answer.text("baseUrl");
    app.gs_strSupportURL = answer.text("supportURL");
    app.gs_strHelpURL = answer.text("helpURL");
    app.gs_iMobileResourceVersion = answer.integer("mobileResourceVersion");
    app.gs_strMobileResourceURL = answer.text("mobileResourceUrl");
    app.gs_strGLSServerIP = answer.text("serverIp");
    app.gs_iGLSServerPort = answer.integer("serverPort");
    app.gs_strFBPermision = answer.text("fbScope");
}

}  // namespace marovell
