/*
 * Lines up both squads and updates a Battle in a loop with a fixed time step until it is over,
 * then settles the result before returning the fight.
 */
namespace Brindlefog;

/// <summary>Runs fights to their end at once, without a screen and without sounds.</summary>
public sealed class HeadlessBattleStarter(Battleground ground) : IBattleStarter
{
    const float FrameTime = 1 / 30f;

    public Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish)
    {
        settings.Ticket?.Use();
        Battleground.LineUp(settings.OwnSquad, isPlayer: true);
        Battleground.LineUp(settings.EnemySquad, isPlayer: false);
        var battle = new Battle(ground, settings.OwnSquad, settings.EnemySquad, settings.DurationInSeconds);
        var soundPlayer = Sounds.Player;
        // The player is shared by the whole game, so the finally block restores it even if an
        // update throws.
        Sounds.Player = null;
        try
        {
            battle.Start();
            while (!battle.IsOver)
                battle.Update(FrameTime);
        }
        finally
        {
            Sounds.Player = soundPlayer;
        }
        // Calls finish and, at once, the action it returns, as there is no last blow to show.
        finish(battle.BattleResult)();
        return battle;
    }
}
