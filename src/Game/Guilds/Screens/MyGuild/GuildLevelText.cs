namespace Brindlefog;

/// <summary>A guild's level and XP as texts, and its XP as a fraction of what the next level requires.</summary>
/// <param name="Guild">Null while the player has no guild.</param>
public readonly record struct GuildLevelText(Guild? Guild)
{
    const string MaxText = "MAX";

    public string Level => Localizer.LocalizeFormatted(LC.GUILD_LEVEL, Guild is null ? "?" : Guild.CurrentLevel + 1);

    public string XP => Guild is null ? ""
        : Guild.IsMaxLevel ? MaxText
        : $"{Stringonicer.FormatNumberWithoutUnits(Guild.CurrentXP)} / {Stringonicer.FormatNumberWithoutUnits(Guild.RequiredXP)}";

    public float Progress => Guild is null ? 0 : Guild.IsMaxLevel ? 1 : (float)Guild.CurrentXP / Guild.RequiredXP;
}
