using System.Globalization;
using BossConfig = Brindlefog.Guilds.BossConfig<Brindlefog.ActionConfig>;

namespace Brindlefog.Balance;

/// <summary>How long each boss lasts against the squads that the road expects, for guilds of different size and activity.</summary>
sealed class BossReport(ConfigData config, Veterans veterans)
{
    static readonly GuildAge[] guilds =
    [
        new("young", Members: 6, Tickets: 3, From: 122, To: 145),
        new("medium", Members: 12, Tickets: 3, From: 130, To: 230),
        new("old", Members: 24, Tickets: 3, From: 180, To: 320),
    ];

    readonly AvatarGenerator generator = new(config.Avatars, new ArtefactGenerator(config.Artefacts));
    readonly ExpectedSquad expectedSquad = new(config, veterans);

    /// <param name="count">Number of simulated fights for each boss and guild.</param>
    public void Print(int count)
    {
        foreach (var guild in guilds)
            Console.WriteLine(Format($"{guild.Name + ':',-10}{guild.Members,3} members, {guild.Tickets} fights a day each, at stages {guild.From} to {guild.To}"));
        Console.WriteLine();
        Console.WriteLine($"{"",-24}{string.Concat(guilds.Select(guild => $"{guild.Name,-32}"))}");
        Console.WriteLine($"{"",-24}{string.Concat(guilds.Select(_ => $"{"kills",-11}{"alive",-7}{"days",-14}"))}");
        foreach (var boss in config.Bosses.Bosses)
        {
            var columns = guilds.Select(guild =>
            {
                var fights = Enumerable.Range(0, count).AsParallel().Select(seed => Fight(boss, guild, seed)).ToList();
                var kills = fights.Select(fight => fight.Kills).Order().ToList();
                var days = boss.KillsRequired / Math.Max(.01, kills.Average() * guild.Members * guild.Tickets);
                // From the weakest to the strongest twentieth.
                var range = $"{kills[count / 20]}-{kills[^(count / 20 + 1)]}";
                return Format($"{kills.Average(),4:0.0} {range,-6}{fights.Average(fight => fight.Survival),-7:P0}{days,-14:0.0}");
            });
            Console.WriteLine($"{boss.Name,-24}{string.Concat(columns)}");
        }
    }

    /// <returns>How often the boss was defeated, and 1 if any of the player's minions survived.</returns>
    (int Kills, double Survival) Fight(BossConfig boss, GuildAge guild, int seed)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squads = new SquadGenerator(generator, ground);
        var stage = ground.Random.Range(guild.From, guild.To);
        var own = expectedSquad.Build(ground, stage, Curve.LevelWithoutHelp(stage));
        var enemies = new BossGenerator(config.Bosses, generator, squads).GenerateSquad(boss, 1);
        var result = Simulation.Run(ground, own, enemies, config.Bosses.FightDuration).BattleResult;
        return (result.BossKills, own.IsDead ? 0 : 1);
    }

    static string Format(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    /// <param name="Tickets">Number of tickets that each member uses in a day.</param>
    /// <param name="From">Stage of the main road that the weakest member has reached.</param>
    /// <param name="To">The same for the strongest member.</param>
    sealed record GuildAge(string Name, int Members, int Tickets, int From, int To);
}
