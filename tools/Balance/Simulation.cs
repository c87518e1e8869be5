namespace Brindlefog.Balance;

/// <summary>Runs fights without a screen. All reports use the same frame time, so that their results can be compared.</summary>
static class Simulation
{
    const float FrameTime = 1 / 15f;

    /// <param name="prepare">Called before the fight starts, for example to place traps.</param>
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
