namespace Brindlefog.Tests;

/// <summary>Fights that end at once, with the result that a test sets.</summary>
sealed class FakeBattleStarter : IBattleStarter
{
    public bool IsWon { get; set; } = true;

    public int TrapUses { get; init; }

    /// <summary>Called while the squads fight.</summary>
    public Action? Meanwhile { get; set; }

    public List<IBattleSettings> Fought { get; } = [];

    public Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish)
    {
        Fought.Add(settings);
        settings.Ticket?.Use();
        Meanwhile?.Invoke();
        finish(new(settings.OwnSquad, settings.EnemySquad, TrapUses, isTimeout: !IsWon))();
        return new(new Battleground(new(1)), settings.OwnSquad, settings.EnemySquad, duration: 0);
    }
}
