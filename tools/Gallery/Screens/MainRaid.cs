/*
 * Shows the main raid twice from the same set-up: as it opens, and after a click on the first
 * pillow button, which has to exist.
 */
namespace Gallery;

sealed class MainRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(new MainRaidVM(shell.Raids()));
    }
}

/// <summary>Somebody has just fought there.</summary>
sealed class FoughtRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(new MainRaidVM(shell.Raids()));
    }

    public override void Use(TestStage stage, Node shown) => stage.Click(shown.FindBelow<PillowButton>().First());
}
