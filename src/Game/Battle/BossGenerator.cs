namespace Brindlefog;

/// <summary>Creates the bosses that guilds fight.</summary>
public sealed class BossGenerator(BossesConfig config, AvatarGenerator avatarGenerator, SquadGenerator squads)
{
    static readonly StatBonus noBonus = new(1, 1, 1, 1);

    public BossesConfig Config => config;

    /// <summary>A squad with the boss, which summoned minions can join.</summary>
    public ISquad GenerateSquad(BossConfig boss, int fightNr)
    {
        var squad = new Squad(isBossSquad: true);
        squad.Add(new Boss(config, boss, fightNr, squads.Ground, (summoner, shardId, level, position) =>
            squads.Join(squad, summoner, avatarGenerator.GenerateSummon(shardId, evolutionLevel: 0, level, summoner), () => noBonus, position)));
        return squad;
    }
}
