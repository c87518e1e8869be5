namespace Brindlefog;

/// <summary>The scrolling list of guilds, drawn as signs on a post. Shows a note if it couldn't be loaded.</summary>
sealed class GuildScrollList : Node
{
    /// <summary>Space for the owl on the post, above the first sign.</summary>
    const float OwlHeight = 110;

    readonly DynamicScrollList<GuildEntryUI, GuildEntryUI.VM> signs;
    readonly LoadFailedNotice notice;
    bool hasLoadFailed, wasMoving;

    public GuildScrollList(Action tryAgain)
    {
        signs = new(() => new()) { Spacing = 8, PaddingTop = 10, PaddingBottom = 30, LoadingOverlay = new LoadingSpinner { PinnedTo = Anchors.Center } };
        signs.Fill(0, OwlHeight);
        signs.Add(new ScrollBars());
        signs.OnListChanged += UpdateNotice;
        Children =
        [
            new Image("guild/post")
            {
                Fit = PictureFit.Stretch, PinnedTo = Anchors.LeftEdge, SizeDelta = new(82, -OwlHeight), Pivot = new(0, 0), Position = new(54, 0),
            },
            new Image("guild/post_top") { Size = new(150, 132) }.At(20, 0),
            signs,
            (notice = new LoadFailedNotice(tryAgain) { PinnedTo = Anchors.Center, Active = false }),
        ];
    }

    public void Setup(GuildScrollListDataProvider guilds) => signs.Setup(guilds);

    /// <summary>Entries that are already loaded stay visible.</summary>
    public void SetLoadFailed(bool hasLoadFailed)
    {
        this.hasLoadFailed = hasLoadFailed;
        UpdateNotice();
    }

    /// <summary>When scrolling ends, the signs swing for a moment.</summary>
    protected override void OnUpdate()
    {
        if (wasMoving && !signs.IsMoving)
        {
            for (var index = signs.GetFirstVisibleEntryIndex(); signs.GetEntryAt(index) is { } sign; index++)
                sign.Swing();
        }
        wasMoving = signs.IsMoving;
    }

    void UpdateNotice() => notice.Active = hasLoadFailed && signs.Count == 0;
}
