namespace Brindlefog;

public sealed partial class GuildImprovementItemUI
{
    /// <summary>The next level of an improvement.</summary>
    /// <param name="diamonds">The player's own.</param>
    public sealed class VM(GuildImprovementLevel level, Guild guild, long diamonds, GuildService guilds, ExclusiveOperation operation) : ViewModel
    {
        readonly GuildProgressionConfig.GuildImprovementConfig improvement = guilds.Progression.Find(level.ID.Value)!;

        public string Icon => level.ID.Value switch
        {
            GuildImprovements.MemberCount => "longertable",
            GuildImprovements.QuestRewards => "bargaining",
            GuildImprovements.Emblem1 => "paintandthread",
            GuildImprovements.Emblem2 => "goldthread",
            _ => "biggerdoor",
        };

        public string TitleLabelText => Localizer.L(level.Title);

        /// <summary>Empty if the improvement has only one level.</summary>
        public string TitleValueText => improvement.Levels.Count == 1 ? "" : Localizer.LocalizeFormatted(LC.GUILD_LEVEL_SHORT, level.ID.Level + 1);

        public string DescriptionText => Localizer.L(level.Description);

        public string EffectDescriptionText => Localizer.LocalizeFormatted(level.BuyDescription, Effect.ToString("0.##", Localizer.Culture));

        public float FillValue => (float)Reached / level.Cost;

        public string FillText => $"{FormatAmount(Reached)}/{FormatAmount(level.Cost)}";

        public string CostText => FormatAmount(level.Cost);

        public string MissingAmountText => FormatAmount(Missing);

        public bool IsNotFilledVisible => Missing > 0;

        /// <summary>What a click is for, and what it costs.</summary>
        public (string Level, int Price) Offer => (level.FeatureID, IsNotFilledVisible ? Missing : level.Cost);

        /// <summary>Whether the player has fewer diamonds than are missing. The button then leads to the shop.</summary>
        public bool IsTooExpensive => Missing > diamonds;

        public bool IsFilledAdminVisible => !IsNotFilledVisible && guilds.IsUserAdminOfOwnGuild;

        public bool IsFilledMemberVisible => !IsNotFilledVisible && !guilds.IsUserAdminOfOwnGuild;

        int Missing => level.Cost - guild.CurrentBalance;

        int Reached => Math.Min(level.Cost, guild.CurrentBalance);

        /// <summary>For member slots the increase over the previous level, for everything else the total.</summary>
        float Effect => level.ID is { Value: GuildImprovements.MemberCount, Level: > 0 and var next }
            ? level.EffectValue - improvement.EffectAt(next - 1)
            : level.EffectValue;

        public void DonateMissingAmount() => operation.Run(() => guilds.PayForDonationAsync(Missing)).Forget();

        public void Purchase() => operation.Run(() => guilds.BuyImprovementLevelAsync(level)).Forget();

        static string FormatAmount(int amount) => Stringonicer.MakeFancyNumberString(amount);
    }
}
