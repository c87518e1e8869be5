/*
 * Gives compile-time names to text keys, so that a mistyped name fails the build instead of a
 * lookup. A constant holds the key and not the text, and is meant to be passed on as the key of a
 * localized text such as DynamicFont. The class is partial and shares its names with the other
 * parts, so a name can be declared only once across them. Here each name is its value in upper
 * case, and there is no state and no order of use.
 */
namespace Brindlefog.Framework;

// Profile, settings, coupons, rating and notifications.
public static partial class LC
{
    /// <summary>
    /// The word after player_overview_ gives the block: arena, general or fluff_dude.
    /// PLAYER_OVERVIEW_NOGUILD stands apart from these.
    /// </summary>
    public const string PLAYER_OVERVIEW_ARENA_TITLE = "player_overview_arena_title";
    public const string PLAYER_OVERVIEW_ARENA_WINS = "player_overview_arena_wins";
    /// <summary>
    /// Eight variants, numbered from 0 to 7. The number is only part of the string and no constant
    /// holds the count, so code that picks one by number has to keep to that range itself. A ninth
    /// needs a constant here and a text under its key.
    /// </summary>
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_0 = "player_overview_fluff_dude_0";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_1 = "player_overview_fluff_dude_1";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_2 = "player_overview_fluff_dude_2";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_3 = "player_overview_fluff_dude_3";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_4 = "player_overview_fluff_dude_4";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_5 = "player_overview_fluff_dude_5";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_6 = "player_overview_fluff_dude_6";
    public const string PLAYER_OVERVIEW_FLUFF_DUDE_7 = "player_overview_fluff_dude_7";
    public const string PLAYER_OVERVIEW_GENERAL_FIGHTS = "player_overview_general_fights";
    public const string PLAYER_OVERVIEW_GENERAL_KILLS = "player_overview_general_kills";
    /// <summary>
    /// The value has maxstage as one word. Underscores don't mark every word in these keys, so copy
    /// a value instead of deriving it from how the words would normally be split.
    /// </summary>
    public const string PLAYER_OVERVIEW_GENERAL_MAXSTAGE = "player_overview_general_maxstage";
    public const string PLAYER_OVERVIEW_GENERAL_MINIONS = "player_overview_general_minions";
    public const string PLAYER_OVERVIEW_GENERAL_TITLE = "player_overview_general_title";
    public const string PLAYER_OVERVIEW_NOGUILD = "player_overview_noguild";

    /// <summary>
    /// The settings divide into frame, roll, social and transfer, and each of these has a title and
    /// a description of its own. PROFILE_SETTINGS_TITLE and PROFILE_SETTINGS_DESCRIPTION carry no
    /// such word.
    /// </summary>
    public const string PROFILE_SETTINGS_DESCRIPTION = "profile_settings_description";
    public const string PROFILE_SETTINGS_FRAME_DESCRIPTION = "profile_settings_frame_description";
    public const string PROFILE_SETTINGS_FRAME_TITLE = "profile_settings_frame_title";
    public const string PROFILE_SETTINGS_ROLL_DESCRIPTION = "profile_settings_roll_description";
    public const string PROFILE_SETTINGS_ROLL_TITLE = "profile_settings_roll_title";
    /// <summary>
    /// Six keys share this spelling of the middle word, so a search for "connected" doesn't find
    /// them. Three end in a provider and the others in connect, load and title.
    /// </summary>
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_CONNECT = "profile_settings_social_alreadyconncted_connect";
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_FACEBOOK = "profile_settings_social_alreadyconncted_facebook";
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_GOOGLE = "profile_settings_social_alreadyconncted_google";
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_IOS = "profile_settings_social_alreadyconncted_ios";
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_LOAD = "profile_settings_social_alreadyconncted_load";
    public const string PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_TITLE = "profile_settings_social_alreadyconncted_title";
    /// <summary>
    /// Facebook, Google and iOS have a failure key each but share one title. Another provider would
    /// need a key here and one in the group above.
    /// </summary>
    public const string PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_FACEBOOK = "profile_settings_social_connection_failed_facebook";
    public const string PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_GOOGLE = "profile_settings_social_connection_failed_google";
    public const string PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_IOS = "profile_settings_social_connection_failed_ios";
    public const string PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_TITLE = "profile_settings_social_connection_failed_title";
    public const string PROFILE_SETTINGS_SOCIAL_DESCRIPTION = "profile_settings_social_description";
    /// <summary>
    /// Facebook and iOS have their own description, while Google has no key of this form. The key
    /// therefore can't be built for all three by adding the provider's name to
    /// PROFILE_SETTINGS_SOCIAL_DESCRIPTION.
    /// </summary>
    public const string PROFILE_SETTINGS_SOCIAL_DESCRIPTION_FACEBOOK = "profile_settings_social_description_facebook";
    public const string PROFILE_SETTINGS_SOCIAL_DESCRIPTION_IOS = "profile_settings_social_description_ios";
    public const string PROFILE_SETTINGS_SOCIAL_FACEBOOK = "profile_settings_social_facebook";
    public const string PROFILE_SETTINGS_SOCIAL_GOOGLE = "profile_settings_social_google";
    /// <summary>
    /// A different key from PROFILE_SETTINGS_SOCIAL_GOOGLE, with two letters in another order. The
    /// two strings are looked up separately, so changing the text of one leaves the other as it
    /// was.
    /// </summary>
    public const string PROFILE_SETTINGS_SOCIAL_GOOLGE = "profile_settings_social_goolge";
    public const string PROFILE_SETTINGS_SOCIAL_IOS = "profile_settings_social_ios";
    public const string PROFILE_SETTINGS_SOCIAL_LOGOUT = "profile_settings_social_logout";
    public const string PROFILE_SETTINGS_SOCIAL_TITLE = "profile_settings_social_title";
    public const string PROFILE_SETTINGS_TITLE = "profile_settings_title";
    /// <summary>
    /// Three pairs of title and description are mixed here: the transfer itself, its dialog and its
    /// failure. The constants are sorted by name, so the halves of a pair are not next to each
    /// other.
    /// </summary>
    public const string PROFILE_SETTINGS_TRANSFER_DESCRIPTION = "profile_settings_transfer_description";
    public const string PROFILE_SETTINGS_TRANSFER_DIALOG_DESCRIPTION = "profile_settings_transfer_dialog_description";
    public const string PROFILE_SETTINGS_TRANSFER_DIALOG_SWITCH = "profile_settings_transfer_dialog_switch";
    public const string PROFILE_SETTINGS_TRANSFER_DIALOG_TITLE = "profile_settings_transfer_dialog_title";
    public const string PROFILE_SETTINGS_TRANSFER_FAILED_DESCRIPTION = "profile_settings_transfer_failed_description";
    public const string PROFILE_SETTINGS_TRANSFER_FAILED_TITLE = "profile_settings_transfer_failed_title";
    public const string PROFILE_SETTINGS_TRANSFER_ID = "profile_settings_transfer_id";
    public const string PROFILE_SETTINGS_TRANSFER_PIN = "profile_settings_transfer_pin";
    public const string PROFILE_SETTINGS_TRANSFER_TITLE = "profile_settings_transfer_title";
    /// <summary>
    /// Has no title of its own and lies outside the FAILED pair, although it starts with the same
    /// prefix.
    /// </summary>
    public const string PROFILE_SETTINGS_TRANSFER_TOO_MANY = "profile_settings_transfer_too_many";

    /// <summary>
    /// Not the same key as POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT, which has popup_ in front. Each
    /// has its own entry in the texts.
    /// </summary>
    public const string SETTINGS_BUTTON_DELETE_ACCOUNT = "settings_button_delete_account";

    /// <summary>
    /// Coupons and promocodes are two separate families with some overlap. COUPONS_USED and
    /// PROMOCODES_ERROR_ALREADY_USED, for example, are two keys, so a new wording for one doesn't
    /// reach the other.
    /// </summary>
    public const string COUPONS_CHECKING = "coupons_checking";
    public const string COUPONS_ENTER = "coupons_enter";
    public const string COUPONS_NO_ANSWER = "coupons_no_answer";
    public const string COUPONS_REFUSED = "coupons_refused";
    public const string COUPONS_SUPPORT = "coupons_support";
    public const string COUPONS_SUPPORT_YES = "coupons_support_yes";
    public const string COUPONS_UNKNOWN = "coupons_unknown";
    public const string COUPONS_USED = "coupons_used";
    public const string PROMOCODES_BOTTOM_DESCRIPTION = "promocodes_bottom_description";
    /// <summary>
    /// The error keys cover three reasons: already used, expired and not found. Another reason
    /// needs a key of its own or has to be mapped to one of these.
    /// </summary>
    public const string PROMOCODES_ERROR_ALREADY_USED = "promocodes_error_already_used";
    public const string PROMOCODES_ERROR_EXPIRED = "promocodes_error_expired";
    public const string PROMOCODES_ERROR_NOT_FOUND = "promocodes_error_not_found";
    public const string PROMOCODES_HEADER = "promocodes_header";
    public const string PROMOCODES_REDEEM = "promocodes_redeem";
    public const string PROMOCODES_SPEECHBUBBLE = "promocodes_speechbubble";
    public const string PROMOCODES_TOP_DESCRIPTION = "promocodes_top_description";

    public const string RATING_BUTTON_NEVER = "rating_button_never";
    public const string RATING_BUTTON_RATE = "rating_button_rate";
    public const string RATING_DESCRIPTION = "rating_description";
    /// <summary>
    /// Ratings and promocodes call their heading HEADER, where the other families here use TITLE.
    /// Don't assume the ending when you look for a key.
    /// </summary>
    public const string RATING_HEADER = "rating_header";

    public const string CREDITS_DESCRIPTION = "credits_description";
    public const string CREDITS_PUBLISHER = "credits_publisher";
    /// <summary>
    /// Like the other constants, this is a key and not an address. It has to be resolved through
    /// the texts before anything can be opened.
    /// </summary>
    public const string CREDITS_PUBLISHER_LINK = "credits_publisher_link";
    public const string CREDITS_STUDIO = "credits_studio";
    public const string CREDITS_STUDIO_LINK = "credits_studio_link";
    public const string CREDITS_TITLE = "credits_title";

    public const string APP_PRIVACY = "app_privacy";

    public const string CONSENT_ACCEPT = "consent_accept";
    public const string CONSENT_ADS = "consent_ads";
    /// <summary>
    /// Age takes up three keys: this one, CONSENT_ENTER_AGE and CONSENT_TOO_YOUNG. Check them
    /// together when the wording changes.
    /// </summary>
    public const string CONSENT_AGE = "consent_age";
    public const string CONSENT_CONFIGURE = "consent_configure";
    public const string CONSENT_DATA = "consent_data";
    public const string CONSENT_ENTER_AGE = "consent_enter_age";
    public const string CONSENT_HIGHLIGHT = "consent_highlight";
    public const string CONSENT_INFO = "consent_info";
    public const string CONSENT_INIT_TITLE = "consent_init_title";
    public const string CONSENT_SELECT_ALL = "consent_select_all";
    /// <summary>
    /// One key for each service, with the service's name in lower case and run together at the end,
    /// as in googlefirebase. A key that is built from a name must have exactly this form. Another
    /// service needs a constant here and a matching text.
    /// </summary>
    public const string CONSENT_SERVICE_ADVERTSDK = "consent_service_advertsdk";
    public const string CONSENT_SERVICE_ATTRIBUTIONSDK = "consent_service_attributionsdk";
    public const string CONSENT_SERVICE_ENGINEADS = "consent_service_engineads";
    public const string CONSENT_SERVICE_ENGINEANALYTICS = "consent_service_engineanalytics";
    public const string CONSENT_SERVICE_GOOGLEFIREBASE = "consent_service_googlefirebase";
    public const string CONSENT_SERVICE_GOOGLEPLAYGAMESSDK = "consent_service_googleplaygamessdk";
    public const string CONSENT_TEXT = "consent_text";
    public const string CONSENT_TOO_YOUNG = "consent_too_young";

    /// <summary>
    /// A separate pair from CONNECTION_POPUP_TITLE and CONNECTION_POPUP_DESCRIPTION in the same
    /// class. This one ends in TEXT where the other ends in DESCRIPTION.
    /// </summary>
    public const string CONNECTION_TEXT = "connection_text";
    public const string CONNECTION_TITLE = "connection_title";

    /// <summary>
    /// Seventeen notifications follow, each with a DESCRIPTION and a TITLE on the same stem. Add
    /// both when you add a notification, because nothing in the code ties the two halves together.
    /// </summary>
    public const string NOTIFICATION_ADS_BOOST_DESCRIPTION = "notification_ads_boost_description";
    public const string NOTIFICATION_ADS_BOOST_TITLE = "notification_ads_boost_title";
    public const string NOTIFICATION_ADS_FREE_DESCRIPTION = "notification_ads_free_description";
    public const string NOTIFICATION_ADS_FREE_TITLE = "notification_ads_free_title";
    public const string NOTIFICATION_ARENA_NEAR_END_DESCRIPTION = "notification_arena_near_end_description";
    public const string NOTIFICATION_ARENA_NEAR_END_TITLE = "notification_arena_near_end_title";
    public const string NOTIFICATION_ARENA_SEASON_DESCRIPTION = "notification_arena_season_description";
    public const string NOTIFICATION_ARENA_SEASON_TITLE = "notification_arena_season_title";
    public const string NOTIFICATION_BUILDING_STORAGE_DESCRIPTION = "notification_building_storage_description";
    public const string NOTIFICATION_BUILDING_STORAGE_TITLE = "notification_building_storage_title";
    /// <summary>
    /// The near_end pair stands between the two halves of the plain daily quest pair because of the
    /// sorting. The plain stem is also the start of the longer one, so matching by prefix would
    /// find both notifications.
    /// </summary>
    public const string NOTIFICATION_DAILYQUEST_DESCRIPTION = "notification_dailyquest_description";
    public const string NOTIFICATION_DAILYQUEST_NEAR_END_DESCRIPTION = "notification_dailyquest_near_end_description";
    public const string NOTIFICATION_DAILYQUEST_NEAR_END_TITLE = "notification_dailyquest_near_end_title";
    public const string NOTIFICATION_DAILYQUEST_TITLE = "notification_dailyquest_title";
    /// <summary>
    /// Guild quest is two words here, while dailyquest and weeklyquest are one.
    /// </summary>
    public const string NOTIFICATION_GUILD_QUEST_NEAR_END_DESCRIPTION = "notification_guild_quest_near_end_description";
    public const string NOTIFICATION_GUILD_QUEST_NEAR_END_TITLE = "notification_guild_quest_near_end_title";
    /// <summary>
    /// Reset and restart are two different notifications whose names are easily mixed up. Both are
    /// plain strings, so the compiler accepts either one.
    /// </summary>
    public const string NOTIFICATION_RAID_RESET_DESCRIPTION = "notification_raid_reset_description";
    public const string NOTIFICATION_RAID_RESET_TITLE = "notification_raid_reset_title";
    public const string NOTIFICATION_RAID_RESTART_DESCRIPTION = "notification_raid_restart_description";
    public const string NOTIFICATION_RAID_RESTART_TITLE = "notification_raid_restart_title";
    public const string NOTIFICATION_REMINDER_DESCRIPTION = "notification_reminder_description";
    public const string NOTIFICATION_REMINDER_TITLE = "notification_reminder_title";
    public const string NOTIFICATION_SPIN_DESCRIPTION = "notification_spin_description";
    public const string NOTIFICATION_SPIN_TITLE = "notification_spin_title";
    /// <summary>
    /// TAVERN_DESCRIPTION and TAVERN_TITLE exist without the notification prefix and belong to
    /// another family. The longer TAVERN_MISSION pair below is a notification of its own.
    /// </summary>
    public const string NOTIFICATION_TAVERN_DESCRIPTION = "notification_tavern_description";
    public const string NOTIFICATION_TAVERN_MISSION_DESCRIPTION = "notification_tavern_mission_description";
    public const string NOTIFICATION_TAVERN_MISSION_TITLE = "notification_tavern_mission_title";
    public const string NOTIFICATION_TAVERN_TITLE = "notification_tavern_title";
    public const string NOTIFICATION_TUTORIAL_DESCRIPTION = "notification_tutorial_description";
    public const string NOTIFICATION_TUTORIAL_TITLE = "notification_tutorial_title";
    /// <summary>
    /// The weekly quest has a new and an over notification, but no plain pair and no near_end pair
    /// as the daily quest has.
    /// </summary>
    public const string NOTIFICATION_WEEKLYQUEST_NEW_DESCRIPTION = "notification_weeklyquest_new_description";
    public const string NOTIFICATION_WEEKLYQUEST_NEW_TITLE = "notification_weeklyquest_new_title";
    public const string NOTIFICATION_WEEKLYQUEST_OVER_DESCRIPTION = "notification_weeklyquest_over_description";
    public const string NOTIFICATION_WEEKLYQUEST_OVER_TITLE = "notification_weeklyquest_over_title";

    /// <summary>
    /// These two start with the singular reward_, while the general keys below start with the
    /// plural rewards_.
    /// </summary>
    public const string REWARD_PROFILE_FRAME = "reward_profile_frame";
    public const string REWARD_PROFILE_PICTURE = "reward_profile_picture";

    public const string REWARDS_NEW = "rewards_new";
    public const string REWARDS_TITLE = "rewards_title";
}
