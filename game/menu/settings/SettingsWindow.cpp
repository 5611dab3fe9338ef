/*
 * Keeps the settings screen and the stored settings in step. One table pairs each switch with its
 * getter and setter: ShowOptions reads it to set the switches, and StoreOptions, called when one
 * of them changes, writes back what differs. The tabs pick a page through ShowTab, which slides
 * the old page out and the new one in and tells the menu history; Enabled puts all this back to
 * the first page. The remaining buttons open dialogs or windows, and the support button builds a
 * letter once the push token has come.
 */
#include "game/menu/settings/SettingsWindow.h"

#include "engine/App.h"
#include "engine/net/Url.h"
#include "engine/services/IPhone.h"
#include "engine/services/IPushMessages.h"
#include "engine/ui/ToggleGroup.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/settings/TabSettingsPageBehavior.h"
#include "game/net/NetworkService.h"
#include "game/services/IEnvironmentService.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/theme/ToggleSlider.h"
#include "game/ui/windows/WindowService.h"

#include <date/date.h>

// A switch, and what it stands for.
struct SettingsWindow::Option {
    Ref<ToggleSlider> SettingsWindow::*toggle;
    bool (GeneralData::*is)() const;
    void (GeneralData::*set)(bool);
    bool isOpposite = false;
};

// A new switch needs a row here, which gives it listening, showing and storing, besides its field
// and its entry in Fields. Loose formation is stored as its contrary, the tight line, so its row
// is marked as opposite.
const std::vector<SettingsWindow::Option> SettingsWindow::options = {
    {&SettingsWindow::soundToggle, &GeneralData::IsSoundOn, &GeneralData::SetSoundOn},
    {&SettingsWindow::musicToggle, &GeneralData::IsMusicOn, &GeneralData::SetMusicOn},
    {&SettingsWindow::autoSortToggle, &GeneralData::IsAutoSort, &GeneralData::SetAutoSort},
    {&SettingsWindow::automaticDrawToggle, &GeneralData::IsAutomaticDraw, &GeneralData::SetAutomaticDraw},
    {&SettingsWindow::boardCountToggle, &GeneralData::IsBoardCount, &GeneralData::SetBoardCount},
    {&SettingsWindow::looseFormationToggle, &GeneralData::IsTightLine, &GeneralData::SetTightLine, true},
    {&SettingsWindow::hintsToggle, &GeneralData::IsHints, &GeneralData::SetHints},
};

void SettingsWindow::Page::Fields(FieldList& f) {
    f("type", type);
    f("page", page);
}

void SettingsWindow::Fields(FieldList& f) {
    f("soundToggle", soundToggle);
    f("musicToggle", musicToggle);
    f("autoSortToggle", autoSortToggle);
    f("automaticDrawToggle", automaticDrawToggle);
    f("boardCountToggle", boardCountToggle);
    f("looseFormationToggle", looseFormationToggle);
    f("hintsToggle", hintsToggle);
    f("buildVersion", buildVersion);
    f("language", language);
    f("title", title);
    f("privacyPolicy", privacyPolicy);
    f("termsOfService", termsOfService);
    f("tabs", tabs);
    f("datas", datas);
    f("supportAddress", supportAddress);
    f.Action("ShowTab", &SettingsWindow::ShowTab);
    f.Action("TabButtonPress", &SettingsWindow::TabButtonPress);
    f.Action("StartTutorial", &SettingsWindow::StartTutorial);
    f.Action("PressLanguage", &SettingsWindow::PressLanguage);
    f.Action("ShowPoliciesPage", &SettingsWindow::ShowPoliciesPage);
    f.Action("ShowProblemWindow", &SettingsWindow::ShowProblemWindow);
    f.Action("Logout", &SettingsWindow::Logout);
    f.Action("DeleteAccount", &SettingsWindow::DeleteAccount);
}

void SettingsWindow::Created() {
    dataService = Services::Get<IDataService>();
    // One listener serves every switch: StoreOptions compares them all and needn't know which one
    // changed.
    for (const Option& option : options)
        (this->*option.toggle)->OnToggleChange.Add(this, &SettingsWindow::StoreOptions);
    LocalizationService::I->OnLocalizationUpdate.Add(this, &SettingsWindow::ShowTexts);
}

// It always opens with the switches.
void SettingsWindow::Enabled() {
    if (const Ref<MainMenuManager> menu = MainMenuManager::I) {
        menu->settingsTitle = title;
        menu->menuHistory->SetTitleText(SettingsTabType::Options);
        menu->menuHistory->NullCurrentTab();
    }
    // current goes to 0 before the tabs are reset, so that a ShowTab(0) raised by them returns at
    // once and starts no slide. datas needs at least one page, and the first has to be the
    // switches.
    current = 0;
    for (const Page& each : datas) each.page->Object().SetActive(false);
    datas[current].page->ShowWithoutAnimation();
    if (tabs->Value() > 0) tabs->SetValue(0);
    ShowOptions();
    ShowTexts();
}

// --- The switches

void SettingsWindow::ShowOptions() {
    const GeneralData& settings = dataService->Settings().General;
    // With IsTightLine true and isOpposite true, true != true gives false, so the loose switch is
    // off.
    for (const Option& option : options)
        (this->*option.toggle)->SetValue((settings.*option.is)() != option.isOpposite);
}

void SettingsWindow::StoreOptions(bool) {
    GeneralData& settings = dataService->Settings().General;
    for (const Option& option : options) {
        // The same comparison undoes itself: a loose switch turned on gives true != true, which
        // stores IsTightLine as false.
        const bool isNow = (this->*option.toggle)->IsOn() != option.isOpposite;
        // Setters are called only for real changes, so one flick doesn't store the other settings
        // again.
        if (isNow != (settings.*option.is)()) (settings.*option.set)(isNow);
    }
}

void SettingsWindow::ShowTexts() {
    const AppEnvironment environment = Services::Get<IEnvironmentService>()->CurrentEnvironment();
    buildVersion->Print("{} / Server: {} / Client: {}", EnumNames<AppEnvironment>::Of(environment),
                        dataService->Settings().General.CurrentServerVersion, App::Version());
    language->text = LocalizationService::I->CurrentLocalizationStack().LanguageLocalizedTitle();
    privacyPolicy->GetDown<Text>(true)->text = dataService->RemoteConfig().DocPrivacyPolicy;
    termsOfService->GetDown<Text>(true)->text = dataService->RemoteConfig().DocTermsOfService;
}

// --- The tabs

void SettingsWindow::TabButtonPress(SettingsTabType type) {
    // The place of a page in datas is its tab number. The tabs are moved rather than the page, so
    // that both stay in step; a type without a page is ignored.
    const auto wanted = std::ranges::find(datas, type, &Page::type);
    if (wanted != datas.end()) tabs->SetValue(static_cast<int>(wanted - datas.begin()));
}

// The cross leads back to the switches first.
void SettingsWindow::ShowTab(int index) {
    // A negative index turns into a huge number here and so fails the range check below.
    const auto next = static_cast<std::size_t>(index);
    if (next == current || next >= datas.size()) return;
    // Both pages get the same direction: from tab 2 to tab 0 the old one plays HideNext and the
    // new one ShowPrev.
    const bool isBefore = next < current;
    datas[current].page->Hide(isBefore);
    datas[next].page->Show(isBefore);
    current = next;
    // Without the main menu the pages still switch; only its history is left out.
    if (!MainMenuManager::I) return;
    MenuHistory& history = *MainMenuManager::I->menuHistory;
    history.SetCurrentSettingsTab({datas[next].type});
    if (datas[next].type == SettingsTabType::Options) history.NullCurrentTab();
}

// --- The buttons

void SettingsWindow::StartTutorial() {
    DialogManager::Instance->ShowGamePlayTutorial();
}

void SettingsWindow::PressLanguage() {
    DialogManager::Instance->ShowLanguageSettings();
}

void SettingsWindow::ShowPoliciesPage() {
    Services::Get<WindowService>()->ShowTermsOfServices();
}

void SettingsWindow::Logout() {
    const Ref<MainManager> hub = MainManager::I;
    // Runs later, from the dialog: so it captures the hub and is bound to it, and doesn't need
    // this window to be still there.
    const auto signOut = [hub] {
        hub->networkService->IsGuestLoginNow = false;
        hub->dataService->User().SetFacebookSignIn(false);
        hub->DeleteProgress();
    };
    DialogManager::Instance->ShowLogoutDialog({hub.Get(), signOut}, {});
    dataService->Promotions().SetFirstLaunch();
}

void SettingsWindow::DeleteAccount() {
    DialogManager::Instance->ShowAccountDeleting();
}

// --- The letter to the team

void SettingsWindow::ShowProblemWindow() {
    Start(WriteToSupport());
}

// Who has the token can send messages to this phone, so the log does not tell it.
Routine SettingsWindow::WriteToSupport() {
    const std::string token = co_await Services::Get<IPushMessages>()->Token();
    const std::string subject = LocalizationService::I->GetString("support_header_title");
    // An empty token stays empty here, so the log still tells whether there was one.
    Log::Info("Send e-mail: {} ||| {}", subject, EmailBody(token.empty() ? "" : "***"));
    // The body has line breaks and the texts may hold an ampersand, which would cut the link short
    // if they weren't encoded.
    Services::Get<IPhone>()->OpenLink(fmt::format("mailto:{}?subject={}&body={}", supportAddress,
                                                  Url::Encode(subject), Url::Encode(EmailBody(token))));
}

std::string SettingsWindow::EmailBody(std::string_view token) const {
    const IPhone& phone = *Services::Get<IPhone>();
    const LocalizationService& texts = *LocalizationService::I;
    struct Line {
        std::string_view title;
        std::string value;
    };
    // The token has to stay last, since the loop knows its line by position. The time is cut to
    // whole seconds because %S would print a fraction too.
    const Line lines[] = {
        {"support_message_time",
         date::format("%m/%d/%Y %H:%M:%S", std::chrono::floor<std::chrono::seconds>(Clock::UtcNow()))},
        {"support_message_account_id", SocialWrapperBase::GetUserId()},
        {"support_message_os", phone.System()},
        {"support_message_device_type", phone.Kind()},
        {"support_message_device_model", phone.Model()},
        {"support_message_device_id", phone.AdvertisingId()},
        {"support_message_app_version", std::string(App::Version())},
        {"support_message_token", std::string(token)},
    };
    std::string body = fmt::format("\n------{}------\n", texts.GetString("support_message_title"));
    for (const Line& line : lines) {
        const bool isToken = &line == std::end(lines) - 1;
        // An empty token drops the line with its title, which leaves seven of the eight.
        if (!isToken || !token.empty())
            body += fmt::format("{} {}\n", texts.GetString(line.title), line.value);
    }
    return body + "-------------------------";
}
