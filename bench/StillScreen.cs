/*
 * Builds a small idle screen on a test stage and counts the frames its window still shows.
 */
namespace Brindlefog.Bench;

sealed class StillScreen : IBenchmark
{
    public string Text => "frames drawn, out of 1,000, while nothing on the screen moves";

    public double Limit => 0;

    public double Measure()
    {
        using var stage = new TestStage();
        stage.Show(new ScrollArea { Size = new(600, 400), Content = new Column { Children = [new Label("Nobody is awake at the mill."), new TextInput()] } });
        // Showing the new controls takes frames too, so these steps pass before counting starts.
        stage.Step(10);
        var before = stage.Window.ShownFrames;
        stage.Step(1000);
        return stage.Window.ShownFrames - before;
    }
}
