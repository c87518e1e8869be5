namespace Gallery;

/// <summary>Right after a click on "Evolve". The animation is best seen as a strip.</summary>
sealed class MinionEvolving() : Entry("Screens")
{
    public override double ScreenshotDelay => 2.05;

    public override Node Create() => MinionDetail.Show(avatar => avatar.CanEvolve && avatar.EvolutionLevel == 1);

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        stage.Click(shown.FindDescendants<UpgradeButton>(onlyActive: true).First());
    }
}
