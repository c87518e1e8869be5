namespace Brindlefog.Bench;

/// <summary>A fight that goes on must not feed the garbage collector.</summary>
sealed class SteadyFrames : IPromise
{
    const int Frames = 200;

    public string Text => "bytes that a frame of the busiest battle allocates";

    public double Limit => 0;

    public double Measure()
    {
        using var battle = new BattleScene();
        var events = Array.Empty<InputEvent>();
        RunAll();
        return (double)Garbage.LeftBy(RunAll) / Frames;

        void RunAll()
        {
            for (var frame = 0; frame < Frames; frame++)
                Run(frame);
        }

        void Run(int frame)
        {
            battle.Move(frame);
            battle.Stage.Stage.RunFrame(events, 1 / 60d);
        }
    }
}
