namespace Brindlefog;

/// <summary>What the guild screens need from the rest of the game.</summary>
public sealed class GuildDependencies(Features features, IViews views)
{
    public GuildService Guilds => features.Guilds;

    public Currencies Currencies => features.Currencies;

    public Avatars Avatars => features.Avatars;

    public BossesConfig Bosses => features.Config.Bosses;

    public IViews Views => views;

    /// <summary>Opens the screen where the player chooses the squad.</summary>
    public required Action EditSquad { get; init; }

    /// <summary>Shows the profile of the player with this id.</summary>
    public Action<string> ShowPlayer { get; init; } = _ => { };

    /// <summary>Starts a fight with the guild's boss; the ticket is already paid. Null if there can be no fights.</summary>
    public Action<BossFight>? FightBoss { get; init; }
}
