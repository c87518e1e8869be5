namespace Gallery;

/// <summary>The player has come further than ever before.</summary>
sealed class ResetRecord() : Entry("Screens")
{
    public override Node Create() => Show(new SampleShell());

    public static Node Show(SampleShell shell) => shell.Show(shell.Home(), new ResetUI.VM(shell.Features.Reset, shell.Views));
}

/// <summary>Right after a reset there is nothing to lose and nothing to gain.</summary>
sealed class ResetNothing() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Reset.Perform();
        return ResetRecord.Show(shell);
    }
}

sealed class ResetQuestion() : Entry("Screens")
{
    public override Node Create() => ResetRecord.Show(new SampleShell());

    public override void Use(TestStage stage, Node shown) => Press(stage, shown);

    public static void Press(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        stage.Click(shown.FindDescendants<ResetUI>().Single().FindDescendants<TextButton>().Last());
        stage.Wait(.5);
    }
}

/// <summary>Right after the player has confirmed the reset. The animation is best seen as a strip.</summary>
sealed class ResetMoment() : Entry("Screens")
{
    public override double ScreenshotDelay => .6;

    public override Node Create() => ResetRecord.Show(new SampleShell());

    public override void Use(TestStage stage, Node shown)
    {
        ResetQuestion.Press(stage, shown);
        stage.Click(shown.FindDescendants<PopupButtonUI>().Last());
    }
}
