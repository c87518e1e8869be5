/*
 * Names the text keys that belong to no single game feature: loading, popups, settings, language
 * names, dates and units. The popups make up the largest group, and their title, body and button
 * texts are separate keys that the caller has to combine. Nothing here checks that a combination
 * fits or that a text exists for a key. In most cases the value is the name in lower case, but the
 * webgl keys at the end differ from that.
 */
namespace Brindlefog.Framework;

// Start-up, popups and common words.

/// <summary>The keys of all texts in <c>content/texts</c>. Misspelt keys stay, because the texts of all languages use them.</summary>
public static partial class LC
{
    /// <summary>
    /// One title for each of six loading steps. They are sorted by name, so their order here says
    /// nothing about the order in which the steps run.
    /// </summary>
    public const string LOADINGSCREEN_CONFIG_TITLE = "loadingscreen_config_title";
    public const string LOADINGSCREEN_GAMESAVE_TITLE = "loadingscreen_gamesave_title";
    /// <summary>
    /// Loca is short in the value as well, whereas the popup for the same subject spells out
    /// localization.
    /// </summary>
    public const string LOADINGSCREEN_LOCA_TITLE = "loadingscreen_loca_title";
    public const string LOADINGSCREEN_LOGIN_TITLE = "loadingscreen_login_title";
    public const string LOADINGSCREEN_STARTING_TITLE = "loadingscreen_starting_title";
    public const string LOADINGSCREEN_SYNC_TITLE = "loadingscreen_sync_title";

    /// <summary>
    /// A pair of its own, apart from the popup_title_ and popup_body_ scheme below.
    /// CONNECTION_TITLE and CONNECTION_TEXT in the same class are other keys.
    /// </summary>
    public const string CONNECTION_POPUP_DESCRIPTION = "connection_popup_description";
    public const string CONNECTION_POPUP_TITLE = "connection_popup_title";

    public const string LINK_UNOPENED_DESCRIPTION = "link_unopened_description";
    public const string LINK_UNOPENED_TITLE = "link_unopened_title";

    /// <summary>
    /// A body usually goes with the title of the same ending, such as POPUP_TITLE_ACCOUNT_LOST.
    /// Three bodies have no title of that kind: ACCOUNT_UNKNOWN_SAVE, SERVER_SAVE_DAMAGED and
    /// SERVER_VERSION_ERROR. Code that swaps BODY for TITLE in a key would ask for a constant that
    /// doesn't exist in these cases.
    /// </summary>
    public const string POPUP_BODY_ACCOUNT_LOST = "popup_body_account_lost";
    public const string POPUP_BODY_ACCOUNT_UNKNOWN = "popup_body_account_unknown";
    /// <summary>
    /// Extends POPUP_BODY_ACCOUNT_UNKNOWN with _save and has no title under the longer name.
    /// </summary>
    public const string POPUP_BODY_ACCOUNT_UNKNOWN_SAVE = "popup_body_account_unknown_save";
    public const string POPUP_BODY_AD_FAILED_TO_LOAD = "popup_body_ad_failed_to_load";
    public const string POPUP_BODY_ALREADY_RUNNING = "popup_body_already_running";
    public const string POPUP_BODY_ANY_ERROR = "popup_body_any_error";
    /// <summary>
    /// Versions have three error bodies: app, config and server. Only app and config also have a
    /// title.
    /// </summary>
    public const string POPUP_BODY_APP_VERSION_ERROR = "popup_body_app_version_error";
    public const string POPUP_BODY_BAD_ADDRESS = "popup_body_bad_address";
    public const string POPUP_BODY_BANNED = "popup_body_banned";
    /// <summary>
    /// A second body beside POPUP_BODY_BANNED, and it comes with its own title.
    /// </summary>
    public const string POPUP_BODY_BANNED_SOCIAL = "popup_body_banned_social";
    public const string POPUP_BODY_CONFIG_ERROR = "popup_body_config_error";
    public const string POPUP_BODY_CONFIG_VERSION_ERROR = "popup_body_config_version_error";
    public const string POPUP_BODY_CREATE_USER_ERROR = "popup_body_create_user_error";
    public const string POPUP_BODY_FACEBOOK_LOGIN_ERROR = "popup_body_facebook_login_error";
    public const string POPUP_BODY_FILE_IN_USE = "popup_body_file_in_use";
    public const string POPUP_BODY_GOODBYE = "popup_body_goodbye";
    public const string POPUP_BODY_GOOGLE_LOGIN_ERROR = "popup_body_google_login_error";
    public const string POPUP_BODY_IOS_LOGIN_ERROR = "popup_body_ios_login_error";
    public const string POPUP_BODY_LOAD_GAMESAVE_ERROR = "popup_body_load_gamesave_error";
    public const string POPUP_BODY_LOCALIZATION_ERROR = "popup_body_localization_error";
    public const string POPUP_BODY_LOGIN_ERROR = "popup_body_login_error";
    /// <summary>
    /// The spelling availible is part of the value here and in the matching title. Both have to
    /// agree with the texts.
    /// </summary>
    public const string POPUP_BODY_NO_AD_AVAILIBLE = "popup_body_no_ad_availible";
    public const string POPUP_BODY_NO_ENTRY = "popup_body_no_entry";
    public const string POPUP_BODY_NO_ROOM = "popup_body_no_room";
    public const string POPUP_BODY_QUIT = "popup_body_quit";
    /// <summary>
    /// The server's save has a body of its own in POPUP_BODY_SERVER_SAVE_DAMAGED, so the two cases
    /// can be worded differently.
    /// </summary>
    public const string POPUP_BODY_SAVE_DAMAGED = "popup_body_save_damaged";
    public const string POPUP_BODY_SAVE_LOST = "popup_body_save_lost";
    public const string POPUP_BODY_SERVER_SAVE_DAMAGED = "popup_body_server_save_damaged";
    public const string POPUP_BODY_SERVER_VERSION_ERROR = "popup_body_server_version_error";
    public const string POPUP_BODY_SYNC_ERROR = "popup_body_sync_error";
    /// <summary>
    /// The button keys name an answer and not a popup, so several popups can share one. A new
    /// wording for popup_button_yes then shows wherever that key is used. If a single popup needs
    /// other words, give it a key of its own, as the negative diamonds popup has for its shop and
    /// support texts.
    /// </summary>
    public const string POPUP_BUTTON_ACTIVATE = "popup_button_activate";
    public const string POPUP_BUTTON_BACK = "popup_button_back";
    public const string POPUP_BUTTON_CANCEL = "popup_button_cancel";
    public const string POPUP_BUTTON_CONFIRM = "popup_button_confirm";
    public const string POPUP_BUTTON_CONNECT = "popup_button_connect";
    public const string POPUP_BUTTON_EDIT = "popup_button_edit";
    public const string POPUP_BUTTON_NEW_GAME = "popup_button_new_game";
    public const string POPUP_BUTTON_NEXT = "popup_button_next";
    public const string POPUP_BUTTON_NO = "popup_button_no";
    public const string POPUP_BUTTON_OK = "popup_button_ok";
    public const string POPUP_BUTTON_QUIT = "popup_button_quit";
    public const string POPUP_BUTTON_REROLL = "popup_button_reroll";
    public const string POPUP_BUTTON_SHOP = "popup_button_shop";
    public const string POPUP_BUTTON_SHOW_ME = "popup_button_show_me";
    public const string POPUP_BUTTON_STAY = "popup_button_stay";
    /// <summary>
    /// Take and take_along are two different answers, and the first is the start of the second.
    /// Compare whole keys, not prefixes.
    /// </summary>
    public const string POPUP_BUTTON_TAKE = "popup_button_take";
    public const string POPUP_BUTTON_TAKE_ALONG = "popup_button_take_along";
    public const string POPUP_BUTTON_TRY_AGAIN = "popup_button_try_again";
    public const string POPUP_BUTTON_YES = "popup_button_yes";
    /// <summary>
    /// These two stand outside the popup_body_ group, although their titles are
    /// POPUP_TITLE_DELETE_ACCOUNT and POPUP_TITLE_DELETE_ACCOUNT_ERROR. They are the only two
    /// titles without a body of the same ending.
    /// </summary>
    public const string POPUP_DELETE_ACCOUNT = "popup_delete_account";
    public const string POPUP_DELETE_ACCOUNT_ERROR = "popup_delete_account_error";
    /// <summary>
    /// This popup keeps its four texts under one prefix, with the title and description at the end
    /// of the name instead of in the middle.
    /// </summary>
    public const string POPUP_NEGATIVE_DIAMONDS_DESCRIPTION = "popup_negative_diamonds_description";
    public const string POPUP_NEGATIVE_DIAMONDS_SHOP = "popup_negative_diamonds_shop";
    public const string POPUP_NEGATIVE_DIAMONDS_SUPPORT = "popup_negative_diamonds_support";
    public const string POPUP_NEGATIVE_DIAMONDS_TITLE = "popup_negative_diamonds_title";
    /// <summary>
    /// The title and description frame three more keys: game, local and remote. Local and remote
    /// name opposite sides, and mixing them up would still compile.
    /// </summary>
    public const string POPUP_SAVE_DIFFERENCE_DESCRIPTION = "popup_save_difference_description";
    public const string POPUP_SAVE_DIFFERENCE_GAME = "popup_save_difference_game";
    public const string POPUP_SAVE_DIFFERENCE_LOCAL = "popup_save_difference_local";
    public const string POPUP_SAVE_DIFFERENCE_REMOTE = "popup_save_difference_remote";
    public const string POPUP_SAVE_DIFFERENCE_TITLE = "popup_save_difference_title";
    /// <summary>
    /// The buttons of the settings popup carry its full prefix, in contrast to the shared
    /// popup_button_ keys above.
    /// </summary>
    public const string POPUP_SETTINGS_BUTTON_COUPONS = "popup_settings_button_coupons";
    public const string POPUP_SETTINGS_BUTTON_CREDITS = "popup_settings_button_credits";
    public const string POPUP_SETTINGS_BUTTON_DATA_PRIVACY = "popup_settings_button_data_privacy";
    public const string POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT = "popup_settings_button_delete_account";
    public const string POPUP_SETTINGS_BUTTON_GOOGLE_PLAY = "popup_settings_button_google_play";
    public const string POPUP_SETTINGS_BUTTON_IMPRINT = "popup_settings_button_imprint";
    public const string POPUP_SETTINGS_BUTTON_IOS = "popup_settings_button_ios";
    public const string POPUP_SETTINGS_BUTTON_PROFILE = "popup_settings_button_profile";
    public const string POPUP_SETTINGS_BUTTON_TOS = "popup_settings_button_tos";
    public const string POPUP_SETTINGS_CHANGE_LANGUAGE_DESCRIPTION = "popup_settings_change_language_description";
    public const string POPUP_SETTINGS_CHANGE_LANGUAGE_TITLE = "popup_settings_change_language_title";
    /// <summary>
    /// The four LINK keys in this group (data privacy, imprint, support and terms) have to be
    /// resolved like any other text. The constant itself can't be opened as an address.
    /// </summary>
    public const string POPUP_SETTINGS_DATA_PRIVACY_LINK = "popup_settings_data_privacy_link";
    public const string POPUP_SETTINGS_IMPRINT_LINK = "popup_settings_imprint_link";
    /// <summary>
    /// One key for each of four screen modes, with the mode's name run together. Windowed is also
    /// the start of windowedfullscreen, so a mode must be matched by its whole name.
    /// </summary>
    public const string POPUP_SETTINGS_SCREENMODE_EXCLUSIVEFULLSCREEN = "popup_settings_screenmode_exclusivefullscreen";
    public const string POPUP_SETTINGS_SCREENMODE_MAXIMIZEDWINDOW = "popup_settings_screenmode_maximizedwindow";
    public const string POPUP_SETTINGS_SCREENMODE_WINDOWED = "popup_settings_screenmode_windowed";
    public const string POPUP_SETTINGS_SCREENMODE_WINDOWEDFULLSCREEN = "popup_settings_screenmode_windowedfullscreen";
    public const string POPUP_SETTINGS_SETTING_LANGUAGE = "popup_settings_setting_language";
    public const string POPUP_SETTINGS_SETTING_MUSIC = "popup_settings_setting_music";
    /// <summary>
    /// The singular and the plural are two separate keys that differ by one letter. Check which of
    /// them a screen uses before you change a text.
    /// </summary>
    public const string POPUP_SETTINGS_SETTING_NOTIFICATION = "popup_settings_setting_notification";
    public const string POPUP_SETTINGS_SETTING_NOTIFICATIONS = "popup_settings_setting_notifications";
    public const string POPUP_SETTINGS_SETTING_RESOLUTION = "popup_settings_setting_resolution";
    public const string POPUP_SETTINGS_SETTING_SCREENMODE = "popup_settings_setting_screenmode";
    public const string POPUP_SETTINGS_SETTING_SOUND = "popup_settings_setting_sound";
    /// <summary>
    /// Support has no BUTTON in its name, unlike the data privacy, imprint and terms keys, which
    /// exist both as BUTTON and as LINK.
    /// </summary>
    public const string POPUP_SETTINGS_SUPPORT = "popup_settings_support";
    public const string POPUP_SETTINGS_SUPPORT_LINK = "popup_settings_support_link";
    public const string POPUP_SETTINGS_TITLE = "popup_settings_title";
    public const string POPUP_SETTINGS_TOS_LINK = "popup_settings_tos_link";
    /// <summary>
    /// The titles repeat the endings of the bodies above, and a new popup normally needs a constant
    /// in both groups.
    /// </summary>
    public const string POPUP_TITLE_ACCOUNT_LOST = "popup_title_account_lost";
    public const string POPUP_TITLE_ACCOUNT_UNKNOWN = "popup_title_account_unknown";
    public const string POPUP_TITLE_AD_FAILED_TO_LOAD = "popup_title_ad_failed_to_load";
    public const string POPUP_TITLE_ALREADY_RUNNING = "popup_title_already_running";
    public const string POPUP_TITLE_ANY_ERROR = "popup_title_any_error";
    public const string POPUP_TITLE_APP_VERSION_ERROR = "popup_title_app_version_error";
    public const string POPUP_TITLE_BAD_ADDRESS = "popup_title_bad_address";
    public const string POPUP_TITLE_BANNED = "popup_title_banned";
    public const string POPUP_TITLE_BANNED_SOCIAL = "popup_title_banned_social";
    public const string POPUP_TITLE_CONFIG_ERROR = "popup_title_config_error";
    public const string POPUP_TITLE_CONFIG_VERSION_ERROR = "popup_title_config_version_error";
    public const string POPUP_TITLE_CREATE_USER_ERROR = "popup_title_create_user_error";
    public const string POPUP_TITLE_DELETE_ACCOUNT = "popup_title_delete_account";
    public const string POPUP_TITLE_DELETE_ACCOUNT_ERROR = "popup_title_delete_account_error";
    public const string POPUP_TITLE_FACEBOOK_LOGIN_ERROR = "popup_title_facebook_login_error";
    public const string POPUP_TITLE_FILE_IN_USE = "popup_title_file_in_use";
    public const string POPUP_TITLE_GOODBYE = "popup_title_goodbye";
    public const string POPUP_TITLE_GOOGLE_LOGIN_ERROR = "popup_title_google_login_error";
    public const string POPUP_TITLE_IOS_LOGIN_ERROR = "popup_title_ios_login_error";
    public const string POPUP_TITLE_LOAD_GAMESAVE_ERROR = "popup_title_load_gamesave_error";
    public const string POPUP_TITLE_LOCALIZATION_ERROR = "popup_title_localization_error";
    public const string POPUP_TITLE_LOGIN_ERROR = "popup_title_login_error";
    public const string POPUP_TITLE_NO_AD_AVAILIBLE = "popup_title_no_ad_availible";
    public const string POPUP_TITLE_NO_ENTRY = "popup_title_no_entry";
    public const string POPUP_TITLE_NO_ROOM = "popup_title_no_room";
    public const string POPUP_TITLE_QUIT = "popup_title_quit";
    public const string POPUP_TITLE_SAVE_DAMAGED = "popup_title_save_damaged";
    public const string POPUP_TITLE_SAVE_LOST = "popup_title_save_lost";
    public const string POPUP_TITLE_SYNC_ERROR = "popup_title_sync_error";

    /// <summary>
    /// One name for each of seven languages. The ending is not always the ISO 639-1 code: Czech is
    /// cz here but cs in that standard, so a culture's two-letter code doesn't always lead to the
    /// key. The languages with lighter weights in FontSelector have no name here.
    /// </summary>
    public const string LOCALIZED_LANGUAGE_CZ = "localized_language_cz";
    public const string LOCALIZED_LANGUAGE_DE = "localized_language_de";
    public const string LOCALIZED_LANGUAGE_EN = "localized_language_en";
    public const string LOCALIZED_LANGUAGE_ES = "localized_language_es";
    public const string LOCALIZED_LANGUAGE_FR = "localized_language_fr";
    public const string LOCALIZED_LANGUAGE_PL = "localized_language_pl";
    public const string LOCALIZED_LANGUAGE_TR = "localized_language_tr";

    /// <summary>
    /// This is the key of a format and not the format itself. Passed straight to a date's ToString,
    /// its letters would be read as format specifiers.
    /// </summary>
    public const string DATE_FORMAT = "date_format";

    public const string PERCENT = "percent";

    /// <summary>
    /// Days, hours, minutes and seconds each have a full and a _SHORT key. TIME_FORMAT stands among
    /// them because of the sorting and is not a unit. Milliseconds appear only in the
    /// building_description_ group.
    /// </summary>
    public const string TIME_DAYS = "time_days";
    public const string TIME_DAYS_SHORT = "time_days_short";
    public const string TIME_FORMAT = "time_format";
    public const string TIME_HOURS = "time_hours";
    public const string TIME_HOURS_SHORT = "time_hours_short";
    public const string TIME_MINUTES = "time_minutes";
    public const string TIME_MINUTES_SHORT = "time_minutes_short";
    public const string TIME_SECONDS = "time_seconds";
    public const string TIME_SECONDS_SHORT = "time_seconds_short";

    public const string ADD_SLOT = "add_slot";

    public const string LEVEL_SHORT = "level_short";
    /// <summary>
    /// One of the few keys without a prefix, along with PERCENT. Such a text has no context of its
    /// own, so a change affects each place that uses it.
    /// </summary>
    public const string MAX = "max";

    /// <summary>
    /// The webgl values keep hyphens and capital letters that the names can't show.
    /// WEBGL_SIDEBARIMPRINT in lower case gives webgl_sidebarimprint, but its value is
    /// webgl_sidebarImprint, which is a different string. Copy these values exactly and don't
    /// derive them from the names.
    /// </summary>
    public const string WEBGL_PAGE_TITLE = "webgl_page-title";
    public const string WEBGL_SIDEBARIMPRINT = "webgl_sidebarImprint";
    public const string WEBGL_SIDEBARLOGOUT = "webgl_sidebarLogout";
    public const string WEBGL_SIDEBARPRIVACY = "webgl_sidebarPrivacy";
    public const string WEBGL_SIDEBARSUPPORT = "webgl_sidebarSupport";
    public const string WEBGL_SIDEBARTERMS = "webgl_sidebarTerms";
    /// <summary>
    /// Here and in the page title and user name keys, a hyphen takes the place of the last
    /// underscore in the name.
    /// </summary>
    public const string WEBGL_USERID_LABEL = "webgl_userid-label";
    public const string WEBGL_USERNAME_LABEL = "webgl_username-label";
}
