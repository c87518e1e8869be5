namespace Brindlefog;

public interface IBattleStarter
{
    /// <summary>
    /// Has a fight fought. Its result is told once, at its end; never, when the player goes away before it has begun.
    /// </summary>
    Battle StartBattle(IBattleSettings settings, Action<Battle.Result> finished);
}
