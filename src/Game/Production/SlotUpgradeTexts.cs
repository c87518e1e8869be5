namespace Brindlefog;

/// <summary>The localization keys for the upgrade of a slot, and its picture.</summary>
/// <param name="CardInfo">Has the slot's limit of shards as {0}.</param>
/// <param name="Picture">Null for the dungeon, which shows a <see cref="HelmetStack"/>.</param>
public sealed record SlotUpgradeTexts(string Title, string Description, string CardInfo, string? Picture = null)
{
    public static SlotUpgradeTexts Dungeon { get; } =
        new(LC.BUILDING_SLOT_BUTTON_UPGRADE, LC.BUILDING_SLOT_UPGRADE_POPUP_DESCRIPTION, LC.BUILDING_SLOT_UPGRADE_CARD_INFO);

    public static SlotUpgradeTexts Replicator { get; } =
        new(LC.REPLICATOR_SLOT_UPGRADE_POPUP_TITLE, LC.REPLICATOR_SLOT_UPGRADE_POPUP_DESCRIPTION, LC.REPLICATOR_SLOT_UPGRADE_CARD_INFO, "replicator/crowded");
}
