namespace Brindlefog;

/// <summary>One thing among those that are collected together.</summary>
/// <param name="Picture">The name of its picture.</param>
/// <param name="Text">How much of it; empty for a single thing.</param>
/// <param name="Currency">Where it flies to, if anywhere.</param>
/// <param name="Amount">How much flies.</param>
/// <param name="PlayerPicture">In place of the other picture: the number of one that players choose for themselves.</param>
public sealed record RewardItem(string Picture, string Text = "", Currency? Currency = null, long Amount = 0, int? PlayerPicture = null)
{
    public static IEnumerable<RewardItem> Of(CurrencyData reward) =>
        from currency in Enum<Currency>.Values
        let amount = reward.GetAmount(currency)
        where amount > 0
        select new RewardItem("icons/" + Icon.NameOf(currency), Stringonicer.MakeFancyNumberString(amount), currency, amount);

    public static RewardItem Of(RewardAdFreeTimeConfig reward) =>
        new("icons/quiet", reward.Amount < 0 ? Localizer.L(LC.ADS_FREE_ALWAYS) : Stringonicer.FormatTime(reward.Amount));

    public static IEnumerable<RewardItem> Of(RewardPassConfig reward) =>
        reward.PassIds.Where(pass => pass != PassType.NONE).Select(pass => new RewardItem("achievements/pass-" + Icon.NameOf(pass)));

    /// <summary>Frames have no looks yet.</summary>
    public static IEnumerable<RewardItem> Of(RewardProfileConfig reward) =>
    [
        .. reward.PictureIDs.Select(id => new RewardItem("", PlayerPicture: id)),
        .. reward.FrameIDs.Select(_ => new RewardItem("icons/gift")),
    ];
}
