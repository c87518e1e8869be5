/*
 * Shows the main raid in three situations: as the sample game has it, after a click on its first
 * text button, and with the last stage completed.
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

sealed class FoughtRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(new MainRaidVM(shell.Raids()));
    }

    public override void Use(TestStage stage, Node shown) => stage.Click(shown.FindDescendants<TextButton>().First());
}

/// <summary>All stages are won.</summary>
sealed class FinishedRaid() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var raid = shell.Features.Raids.MainRaid;
        // Stages count from 0, so this is the last one; Complete then acts on it as the current
        // stage.
        raid.SkipTo(raid.StageCount - 1);
        raid.CurrentStage.Complete();
        return shell.Show(new MainRaidVM(shell.Raids()));
    }
}
