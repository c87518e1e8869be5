/*
 * Runs the sample fight in the forest and takes its picture after six seconds.
 */
namespace Gallery;

sealed class Fight() : Entry("Fights")
{
    public override double ScreenshotDelay => 6;

    public override Node Create() => new BattleNode(SampleFight.Create(7), Backgrounds.FOREST);
}
