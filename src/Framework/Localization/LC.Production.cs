/*
 * Names the text keys for what the player's buildings, replicator slots and tavern missions show,
 * and for the reset. It adds to the same partial class as the other LC parts, so callers write
 * LC.TAVERN_TITLE without knowing where the constant is declared. The values are compiled into the
 * assemblies that use them, so those must be rebuilt after a value changes. Within a family the
 * constants are sorted by name, which puts related keys such as a title and its description apart.
 */
namespace Brindlefog.Framework;

// The mines, the replicator, the tavern and the altar.
public static partial class LC
{
    public const string BUILDING_CHANGE_MINION = "building_change_minion";
    public const string BUILDING_DESCRIPTION = "building_description";
    public const string BUILDING_DESCRIPTION_EXTENDED = "building_description_extended";
    /// <summary>
    /// Four units have a key, sorted by name and not by length, and there is none for days. The
    /// value for milliseconds is written with a single l, and code that builds the key from a unit
    /// must do the same.
    /// </summary>
    public const string BUILDING_DESCRIPTION_HOURS = "building_description_hours";
    public const string BUILDING_DESCRIPTION_MILISECONDS = "building_description_miliseconds";
    public const string BUILDING_DESCRIPTION_MINUTES = "building_description_minutes";
    public const string BUILDING_DESCRIPTION_SECONDS = "building_description_seconds";
    public const string BUILDING_LEVEL_UNLOCK_REQUIREMENT = "building_level_unlock_requirement";
    public const string BUILDING_MINION_BONUS = "building_minion_bonus";
    public const string BUILDING_REMOVE_MINION = "building_remove_minion";
    public const string BUILDING_SELECT_MINION = "building_select_minion";
    /// <summary>
    /// The slot keys mirror those of the replicator: upgrade, upgrade_max, card_info and
    /// popup_description exist for both. The popup title exists only as
    /// REPLICATOR_SLOT_UPGRADE_POPUP_TITLE.
    /// </summary>
    public const string BUILDING_SLOT_BUTTON_UPGRADE = "building_slot_button_upgrade";
    public const string BUILDING_SLOT_BUTTON_UPGRADE_MAX = "building_slot_button_upgrade_max";
    public const string BUILDING_SLOT_UPGRADE_CARD_INFO = "building_slot_upgrade_card_info";
    public const string BUILDING_SLOT_UPGRADE_POPUP_DESCRIPTION = "building_slot_upgrade_popup_description";
    /// <summary>
    /// The soul mine's keys start with the singular building_, while the other mines and the trap
    /// chamber start with buildings_. Inserting a name into "buildings_..._title" works for
    /// goldmine, for example, but not for soulmine.
    /// </summary>
    public const string BUILDING_SOULMINE_DESCRIPTION = "building_soulmine_description";
    public const string BUILDING_SOULMINE_TITLE = "building_soulmine_title";

    public const string BUILDINGS_ARTEFACTMINE_DESCRIPTION = "buildings_artefactmine_description";
    public const string BUILDINGS_ARTEFACTMINE_TITLE = "buildings_artefactmine_title";
    public const string BUILDINGS_BUTTON_COLLECT = "buildings_button_collect";
    public const string BUILDINGS_DIAMONDMINE_DESCRIPTION = "buildings_diamondmine_description";
    public const string BUILDINGS_DIAMONDMINE_TITLE = "buildings_diamondmine_title";
    public const string BUILDINGS_GOLDMINE_DESCRIPTION = "buildings_goldmine_description";
    public const string BUILDINGS_GOLDMINE_TITLE = "buildings_goldmine_title";
    public const string BUILDINGS_PORTALMINE_DESCRIPTION = "buildings_portalmine_description";
    public const string BUILDINGS_PORTALMINE_TITLE = "buildings_portalmine_title";
    /// <summary>
    /// Production and storage belong to no single building, unlike the title and description pairs
    /// around them.
    /// </summary>
    public const string BUILDINGS_PRODUCTION = "buildings_production";
    public const string BUILDINGS_STORAGE = "buildings_storage";
    public const string BUILDINGS_TRAPCHAMBER_DESCRIPTION = "buildings_trapchamber_description";
    public const string BUILDINGS_TRAPCHAMBER_TITLE = "buildings_trapchamber_title";
    public const string BUILDINGS_UNLOCK_DESCRIPTION = "buildings_unlock_description";

    public const string DUNGEON_BUILDING_SLOT_SELECTION_TITLE = "dungeon_building_slot_selection_title";

    public const string REPLICATOR_DESCRIPTION = "replicator_description";
    /// <summary>
    /// FINISH_NOW and FINISHED are separate keys. The tavern missions have the same two endings.
    /// </summary>
    public const string REPLICATOR_FINISH_NOW = "replicator_finish_now";
    public const string REPLICATOR_FINISHED = "replicator_finished";
    public const string REPLICATOR_SELECT_CARD = "replicator_select_card";
    public const string REPLICATOR_SLOT_BUTTON_COLLECT = "replicator_slot_button_collect";
    public const string REPLICATOR_SLOT_BUTTON_START = "replicator_slot_button_start";
    public const string REPLICATOR_SLOT_BUTTON_UPGRADE = "replicator_slot_button_upgrade";
    public const string REPLICATOR_SLOT_BUTTON_UPGRADE_MAX = "replicator_slot_button_upgrade_max";
    public const string REPLICATOR_SLOT_UPGRADE_CARD_INFO = "replicator_slot_upgrade_card_info";
    public const string REPLICATOR_SLOT_UPGRADE_POPUP_DESCRIPTION = "replicator_slot_upgrade_popup_description";
    public const string REPLICATOR_SLOT_UPGRADE_POPUP_TITLE = "replicator_slot_upgrade_popup_title";
    public const string REPLICATOR_TITLE = "replicator_title";

    public const string TAVERN_DESCRIPTION = "tavern_description";
    public const string TAVERN_DETAILS_DESCRIPTION = "tavern_details_description";
    public const string TAVERN_DETAILS_MINIONS_AVAILABLE = "tavern_details_minions_available";
    public const string TAVERN_GENERATE_NEW_MISSIONS = "tavern_generate_new_missions";
    /// <summary>
    /// A mission has three button keys: collect, details and start.
    /// </summary>
    public const string TAVERN_MISSION_BUTTON_COLLECT = "tavern_mission_button_collect";
    public const string TAVERN_MISSION_BUTTON_DETAILS = "tavern_mission_button_details";
    public const string TAVERN_MISSION_BUTTON_START = "tavern_mission_button_start";
    public const string TAVERN_MISSION_FINISH_NOW = "tavern_mission_finish_now";
    public const string TAVERN_MISSION_FINISHED = "tavern_mission_finished";
    public const string TAVERN_MISSION_MINIONS_REQUIRED = "tavern_mission_minions_required";
    public const string TAVERN_MISSION_STARTED = "tavern_mission_started";
    public const string TAVERN_NEW_MISSION_DIALOG_DESCRIPTION = "tavern_new_mission_dialog_description";
    public const string TAVERN_NEW_MISSION_DIALOG_TITLE = "tavern_new_mission_dialog_title";
    public const string TAVERN_TITLE = "tavern_title";
    /// <summary>
    /// The value has unasign with one s, so a search for "unassign" doesn't find this pair.
    /// </summary>
    public const string TAVERN_UNASIGN_GROUP_DESCRIPTION = "tavern_unasign_group_description";
    public const string TAVERN_UNASIGN_GROUP_TITLE = "tavern_unasign_group_title";

    /// <summary>
    /// Six missions, numbered from 0 to 5, with a title and a description each. Number 3 gives
    /// mission_3_title and mission_3_description, and a number from 6 on has no constant here.
    /// </summary>
    public const string MISSION_0_DESCRIPTION = "mission_0_description";
    public const string MISSION_0_TITLE = "mission_0_title";
    public const string MISSION_1_DESCRIPTION = "mission_1_description";
    public const string MISSION_1_TITLE = "mission_1_title";
    public const string MISSION_2_DESCRIPTION = "mission_2_description";
    public const string MISSION_2_TITLE = "mission_2_title";
    public const string MISSION_3_DESCRIPTION = "mission_3_description";
    public const string MISSION_3_TITLE = "mission_3_title";
    public const string MISSION_4_DESCRIPTION = "mission_4_description";
    public const string MISSION_4_TITLE = "mission_4_title";
    public const string MISSION_5_DESCRIPTION = "mission_5_description";
    public const string MISSION_5_TITLE = "mission_5_title";

    public const string RESET_BUTTON_RESET = "reset_button_reset";
    public const string RESET_COUNTER = "reset_counter";
    public const string RESET_DESCRIPTION_NO_BUILDINGS = "reset_description_no_buildings";
    public const string RESET_GOLD_BONUS = "reset_gold_bonus";
    /// <summary>
    /// The new record has two keys, this one and one with the ending _long. They are looked up
    /// separately, so a change in wording has to be made in both.
    /// </summary>
    public const string RESET_NEW_RECORD = "reset_new_record";
    public const string RESET_NEW_RECORD_LONG = "reset_new_record_long";
    /// <summary>
    /// This key, RESET_NO_INCREASE and RESET_NO_RAID_STAGES share the reset_no_ prefix. The one for
    /// buildings is RESET_DESCRIPTION_NO_BUILDINGS instead.
    /// </summary>
    public const string RESET_NO_AVATAR_UPGRADES = "reset_no_avatar_upgrades";
    public const string RESET_NO_INCREASE = "reset_no_increase";
    public const string RESET_NO_RAID_STAGES = "reset_no_raid_stages";
    public const string RESET_QUESTION = "reset_question";
    public const string RESET_SOUL_GAIN = "reset_soul_gain";
    public const string RESET_TITLE = "reset_title";
}
