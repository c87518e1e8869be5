/*
 * Shows the home map of a whole sample game, with alerts and detail texts set on its buildings.
 * WholeMapEast reuses this map and only adds key input.
 */
namespace Gallery;

/// <summary>Everything is unlocked, and the buildings show alerts.</summary>
class WholeMap() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(isWhole: true, server: new() { HoursToBoss = -5 });
        var home = shell.Home();
        var screen = shell.Show(home);
        foreach (var house in home.Buildings.Values)
            house.HasAlert = true;
        home.Buildings[MapBuilding.DailySpin].Detail = Localizer.L(LC.MAP_LABEL_COLLECT_SPINS);
        home.Buildings[MapBuilding.DailyQuest].Detail = home.Buildings[MapBuilding.WeeklyQuest].Detail = Stringonicer.FormatTimerUnit(18_720);
        return screen;
    }
}

/// <summary>The right end of the valley.</summary>
sealed class WholeMapEast : WholeMap
{
    public override double ScreenshotDelay => 3;

    public override void Use(TestStage stage, Node shown)
    {
        // No key-up follows, so the key counts as held during the wait and the map can scroll on.
        stage.SendInput(new KeyDown(Key.Right));
        stage.Wait(2.5);
    }
}
