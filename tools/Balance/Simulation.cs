namespace Brindlefog.Balance;

/// <summary>Runs fights without a screen, in the same steps for every report, so that results can be compared.</summary>
static class Simulation
{
    const float FrameTime = 1 / 15f;

    /// <param name="prepare">For example to lay traps.</param>
    public static Battle Run(Battleground ground, ISquad own, ISquad enemies, float duration, Action<Battle>? prepare = null)
    {
        Battleground.LineUp(own, true);
        Battleground.LineUp(enemies, false);
        var fight = new Battle(ground, own, enemies, duration);
        prepare?.Invoke(fight);
        fight.Start();
        while (!fight.IsOver)
            fight.Update(FrameTime);
        return fight;
    }
}
