namespace Brindlefog;

/// <summary>One entry in the list of a package's content.</summary>
/// <param name="Icon">The name of an icon.</param>
/// <param name="Amount">Empty for a single item.</param>
/// <param name="BonusAmount">The amount that comes on top, such as "+10". Empty if there is none.</param>
/// <param name="Rarity">Only for minions and artefacts.</param>
public sealed record PackageContent(string Icon, string Amount = "", string BonusAmount = "", Rarity Rarity = Rarity.None)
{
    internal const string Green = "#86de4f";

    /// <summary>As markup for one line of text.</summary>
    public override string ToString() =>
        $"{Amount} <sprite name=\"{Icon}\">{(BonusAmount.Length > 0 ? $" <color={Green}>{BonusAmount}</color>" : "")}".TrimStart();

    public static IReadOnlyList<PackageContent> Of(RewardConfig reward) =>
    [
        .. reward.CurrencyBoni.Select(entry => new PackageContent(
            Framework.Icon.NameOf(entry.Currency), Stringonicer.MakeFancyNumberString(entry.Amount, maxValueBeforeShortening: 10_000),
            entry.BonusAmount > 0 ? $"+{Stringonicer.MakeFancyNumberString(entry.BonusAmount, maxValueBeforeShortening: 10_000)}" : "")),
        .. OfMinions(reward.AvatarBoni),
        .. reward.ArtefactBoni.Select(entry => new PackageContent("artefact", entry.Amount > 1 ? $"x{entry.Amount}" : "", Rarity: entry.Rarity)),
        // The colour of the stones is random, so the blue icon stands for all of them.
        .. reward.EvolutionStoneBoni.Select(entry => new PackageContent(Framework.Icon.NameOf(Currency.EvolutionBlue), $"x{entry.Amount}")),
        .. reward.TrapBoni.Count > 0 ? [new PackageContent("trap", $"x{reward.TrapBoni.Sum(entry => entry.Amount)}")] : Array.Empty<PackageContent>(),
        .. reward.ProfileBoni.SelectMany(entry => entry.PictureIDs.Concat(entry.FrameIDs)).Select(_ => new PackageContent("portrait")),
        .. reward.AdFreeBoni.Select(entry => new PackageContent(
            "quiet", entry.Amount < 0 ? Localizer.L(LC.ADS_FREE_ALWAYS) : Stringonicer.FormatTime(entry.Amount))),
    ];

    /// <summary>If entries have a weight, the player gets only one of them, so those that look the same are listed once.</summary>
    static IEnumerable<PackageContent> OfMinions(List<RewardAvatarConfig> entries)
    {
        var all = entries.Select(entry => new PackageContent("shard", $"x{entry.Amount}", Rarity: entry.Rarity));
        return entries.Exists(entry => entry.Weight > 0) ? all.Distinct() : all;
    }
}
