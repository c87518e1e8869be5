namespace Brindlefog;

public interface IBattleStarter
{
    /// <summary>Has a fight fought.</summary>
    /// <param name="settings">Who, where and for how long.</param>
    /// <param name="finish">
    /// Told the result once, in the last moment of the fight: the time to pay for it. Never, when the player goes away before it has
    /// begun. What it gives back shows the result, when everybody has seen the last blow.
    /// </param>
    Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish);
}
