namespace Brindlefog.Bench;

sealed class BattlePicture : IBenchmark
{
    public string Text => "the busiest battle picture, moved and drawn, against its bare drawing calls";

    public double Limit => .9;

    public double Measure()
    {
        using var battle = new BattleScene();
        return BareCalls.Compare(battle.Stage, () =>
        {
            battle.Move();
            battle.Stage.Stage.RunFrame(Array.Empty<InputEvent>(), 1 / 60d);
        });
    }
}
