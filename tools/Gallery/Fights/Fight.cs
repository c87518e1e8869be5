namespace Gallery;

sealed class Fight() : Entry("Fights")
{
    public override double Ready => 6;

    public override Node Create() => new Arena(SampleFight.Create(7), Backgrounds.FOREST);
}
