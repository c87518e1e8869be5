namespace Brindlefog;

/// <summary>The post with the signs of all guilds. When nobody brings them, it says so.</summary>
sealed class GuildSignpost : Node
{
    /// <summary>How far the owl on the post looks out over the first sign.</summary>
    const float Owl = 110;

    readonly DynamicScrollList<GuildEntryUI, GuildEntryUI.VM> signs;
    readonly NoAnswer noAnswer;
    bool isUnanswered, wasMoving;

    /// <param name="tryAgain">The player wants the list once more.</param>
    public GuildSignpost(Action tryAgain)
    {
        signs = new(() => new()) { Spacing = 8, PaddingTop = 10, PaddingBottom = 30, LoadingOverlay = new Cog { PinnedTo = Anchors.Center } };
        signs.Fill(0, Owl);
        signs.Add(new ScrollThumb());
        signs.OnListChanged += ShowWhatIsMissing;
        Children =
        [
            new Image("guild/post") { Fit = PictureFit.Stretch, PinnedTo = Anchors.WholeLeft, SizeDelta = new(82, -Owl), Pivot = new(0, 0), Position = new(54, 0) },
            new Image("guild/post_top") { Size = new(150, 132) }.At(20, 0),
            signs,
            (noAnswer = new NoAnswer(tryAgain) { PinnedTo = Anchors.Center, Active = false }),
        ];
    }

    public void Setup(GuildScrollListDataProvider guilds) => signs.Setup(guilds);

    /// <summary>Signs that hang already stay in sight.</summary>
    public void ShowAnswer(bool isUnanswered)
    {
        this.isUnanswered = isUnanswered;
        ShowWhatIsMissing();
    }

    /// <summary>When the list comes to rest, its signs swing on.</summary>
    protected override void OnUpdate()
    {
        if (wasMoving && !signs.IsMoving)
        {
            for (var index = signs.GetFirstVisibleEntryIndex(); signs.GetEntryAt(index) is { } sign; index++)
                sign.Swing();
        }
        wasMoving = signs.IsMoving;
    }

    void ShowWhatIsMissing() => noAnswer.Active = isUnanswered && signs.Count == 0;
}
