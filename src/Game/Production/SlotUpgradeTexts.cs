namespace Brindlefog;

/// <summary>How a place of work asks for more room. All but the picture are keys of texts.</summary>
/// <param name="CardInfo">Takes the number of cards.</param>
/// <param name="Picture">None where helmets pile up with the levels.</param>
public sealed record SlotUpgradeTexts(string Title, string Description, string CardInfo, string? Picture = null)
{
    public static SlotUpgradeTexts Mine { get; } =
        new(LC.BUILDING_SLOT_BUTTON_UPGRADE, LC.BUILDING_SLOT_UPGRADE_POPUP_DESCRIPTION, LC.BUILDING_SLOT_UPGRADE_CARD_INFO);

    public static SlotUpgradeTexts Replicator { get; } =
        new(LC.REPLICATOR_SLOT_UPGRADE_POPUP_TITLE, LC.REPLICATOR_SLOT_UPGRADE_POPUP_DESCRIPTION, LC.REPLICATOR_SLOT_UPGRADE_CARD_INFO, "replicator/crowded");
}
