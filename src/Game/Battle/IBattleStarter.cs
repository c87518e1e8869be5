namespace Brindlefog;

public interface IBattleStarter
{
    /// <param name="finish">
    /// Called once with the result, in the last frame of the fight, to pay the reward. The action that it returns opens the
    /// result screen, and is called once the last blow has been shown. Not called if the player leaves before the fight starts.
    /// </param>
    /// <returns>The fight. It may be over already, or not have started yet because the player prepares it first.</returns>
    Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish);
}
