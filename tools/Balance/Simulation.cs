namespace Brindlefog.Balance;

/// <summary>Fights to the end without a screen, in the same steps for every report, so that their results can be compared.</summary>
static class Simulation
{
    const float FrameTime = 1 / 15f;

    /// <param name="prepare">Lays traps.</param>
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
