namespace Brindlefog;

/// <summary>What the screens of the guilds get from the game around them.</summary>
public sealed class GuildSurroundings(Features features, IViews views)
{
    public GuildService Guilds => features.Guilds;

    public Currencies Currencies => features.Currencies;

    public Avatars Avatars => features.Avatars;

    public BossesConfig Bosses => features.Config.Bosses;

    public IViews Views => views;

    /// <summary>Where the player chooses who fights.</summary>
    public required Action EditSquad { get; init; }

    /// <summary>Tells more of another player, by his id.</summary>
    public Action<string> ShowPlayer { get; init; } = _ => { };

    /// <summary>Has the player's squad fight the boss of the guild. A ticket is paid already. None while nobody can.</summary>
    public Action<BossFight>? FightBoss { get; init; }
}
