namespace Brindlefog;

/// <summary>One of several things that are taken together.</summary>
/// <param name="Text">The amount; empty for a single thing.</param>
/// <param name="Currency">The balance to which its coins fly; null if there is none.</param>
/// <param name="Amount">How much of the currency flies.</param>
/// <param name="PlayerPicture">The number of a profile picture, which replaces <paramref name="Picture"/>.</param>
/// <param name="Rarity">Null if the picture shows it, or if it isn't decided yet.</param>
public sealed record RewardItem(
    string Picture, string Text = "", Currency? Currency = null, long Amount = 0, int? PlayerPicture = null, Rarity? Rarity = null)
{
    /// <summary>Replaces the amount of a single thing, so that the player learns what it is.</summary>
    public string Name { get; init; } = "";

    /// <summary>Lists all entries, even if the player will get only one of them.</summary>
    public static IEnumerable<RewardItem> Of(RewardConfig reward) =>
    [
        .. reward.CurrencyBoni.Select(entry => WithAmount("icons/" + Icon.NameOf(entry.Currency), entry.TotalAmount)),
        .. reward.AvatarBoni.Select(entry => WithAmount("icons/shard", entry.Amount, entry.Rarity)),
        .. reward.ArtefactBoni.Select(entry => WithAmount("icons/artefact", entry.Amount, entry.Rarity)),
        .. reward.AdFreeBoni.Select(Of),
        .. reward.ProfileBoni.SelectMany(Of),
        .. reward.PassBoni.SelectMany(Of),
        .. reward.TrapBoni.Select(entry => WithAmount("icons/trap", entry.Amount)),
        .. reward.EvolutionStoneBoni.Select(entry => WithAmount("icons/evolution", entry.Amount)),
    ];

    public static IEnumerable<RewardItem> Of(Chest chest) =>
    [
        .. Of(chest.Money.Aggregate(new CurrencyData(), (sum, money) => sum + money)),
        .. chest.AdFreeTime.Select(Of),
        .. chest.ProfileRewards.SelectMany(Of),
        .. chest.Passes.SelectMany(Of),
    ];

    public static IEnumerable<RewardItem> Of(CurrencyData reward) =>
        from currency in Enum<Currency>.Values
        let amount = reward.GetAmount(currency)
        where amount > 0
        select new RewardItem("icons/" + Icon.NameOf(currency), Stringonicer.MakePreciseNumberString(amount), currency, amount);

    public static RewardItem Of(RewardAdFreeTimeConfig reward) =>
        new("icons/quiet", reward.Amount < 0 ? Localizer.L(LC.ADS_FREE_ALWAYS) : Stringonicer.FormatTime(reward.Amount));

    public static IEnumerable<RewardItem> Of(RewardPassConfig reward) =>
        reward.PassIds.Where(pass => pass != PassType.NONE).Select(pass => new RewardItem("achievements/pass-" + Icon.NameOf(pass)));

    public static IEnumerable<RewardItem> Of(RewardProfileConfig reward) =>
    [
        .. reward.PictureIDs.Select(id => new RewardItem("", PlayerPicture: id) { Name = Localizer.L(LC.REWARD_PROFILE_PICTURE) }),
        .. reward.FrameIDs.Select(id => new RewardItem(Framework.PlayerPicture.NameOfFrame(id)) { Name = Localizer.L(LC.REWARD_PROFILE_FRAME) }),
    ];

    /// <param name="rarity">Several at once stand for a random one of them.</param>
    static RewardItem WithAmount(string picture, long amount, Rarity rarity = default) =>
        new(picture, Stringonicer.MakePreciseNumberString(amount), Rarity: BitOperations.IsPow2((int)rarity) ? rarity : null);
}
