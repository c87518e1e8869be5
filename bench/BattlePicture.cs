/*
 * Plays the busiest battle and lets BareCalls.Compare divide the time of each update and drawing
 * by that of replaying its drawing calls.
 */
namespace Brindlefog.Bench;

sealed class BattlePicture : IBenchmark
{
    public string Text => "time to update and draw a frame of the busiest battle, as a multiple of the bare drawing calls";

    public double Limit => .9;

    public double Measure()
    {
        using var battle = new BattleScene();
        return BareCalls.Compare(battle.Stage, () =>
        {
            battle.Update();
            battle.Stage.Stage.RunFrame(Array.Empty<InputEvent>(), 1 / 60d);
        });
    }
}
