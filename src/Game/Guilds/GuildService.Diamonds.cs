namespace Brindlefog;

/// <summary>The guild's diamonds: donations, and the improvements that they pay for.</summary>
public sealed partial class GuildService
{
    public event Action? OnGuildDonation;

    /// <summary>Raised with improvement and level, such as "ImprovementMemberCount_2".</summary>
    public event Action<string>? OnGuildImprovementPurchase;

    public bool HasMadeAnyDonations => UserAsGuildMember?.Donations.Count > 0;

    public async Task<GuildResult> PayForDonationAsync(int diamonds)
    {
        if (isBanned() || MyGuild is not { } guild || diamonds <= 0)
            return GuildResult.Refused;
        var result = await PayFor(PalomirBackend.AddDonation(guild.Id, diamonds, new CurrencyData(Currency.Diamond, diamonds)));
        if (result == GuildResult.Done)
            SafeInvoker.Run(OnGuildDonation, nameof(OnGuildDonation));
        return result;
    }

    /// <summary>Only for the admin. The guild pays.</summary>
    public async Task<GuildResult> BuyImprovementLevelAsync(GuildImprovementLevel level)
    {
        if (isBanned() || !IsUserAdminOfOwnGuild)
            return GuildResult.Refused;
        var result = await Apply(backend.BuyFeature(MyGuild!.Id, level.FeatureID));
        if (result != GuildResult.Done)
            return result;
        OnGuildImprovementPurchase?.Invoke(level.FeatureID);
        await UnlockBossFights();
        return result;
    }
}
