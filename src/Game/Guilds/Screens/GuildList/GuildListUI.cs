namespace Brindlefog;

/// <summary>A screen with the list of guilds, and a side panel for more on its left.</summary>
public abstract class GuildListUI<VM> : View<VM> where VM : GuildListVM
{
    /// <summary>A narrower window shows only the list.</summary>
    const float MinWidthWithSidePanel = 1800;

    readonly GuildScrollList guildList;
    readonly RoundButton report;

    protected GuildListUI(string titleKey)
    {
        Children =
        [
            new Backdrop(GuildsUI.Background) { ColorAbove = Palette.Night },
            SidePanel,
            (guildList = new GuildScrollList(() => ViewModel.Refresh())),
            (report = new RoundButton(ButtonColor.Grey, "report", () => ViewModel.OpenSupport()) { Active = GuildDialogs.HasSupport }),
            new TopBar(titleKey, () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true },
        ];
        Observe(vm => guildList.SetLoadFailed(vm.HasLoadFailed));
    }

    /// <summary>On the left of the list. Hidden in a narrow window.</summary>
    protected Node SidePanel { get; } = new() { Size = new(780, FixedLayout.DesignSize.Y) };

    /// <summary>Requests the long list only now, because players with a guild never see <see cref="GuildOverviewUI"/>.</summary>
    public override void Show()
    {
        if (Visibility == VisibilityState.Visible)
            return;
        base.Show();
        guildList.Setup(ViewModel.Entries);
    }

    protected override void Arrange(Vector2 space)
    {
        SidePanel.Active = space.X >= MinWidthWithSidePanel;
        var left = (space.X - FixedLayout.DesignSize.X) / 2;
        SidePanel.At(left, 0);
        var signsLeft = SidePanel.Active ? left + 796 : (space.X - GuildEntryUI.SignWidth) / 2;
        guildList.Size = new(GuildEntryUI.SignWidth, space.Y - 126);
        guildList.At(signsLeft, 126);
        report.At(signsLeft + GuildEntryUI.SignWidth - 88, 124);
        ArrangeHead(left, signsLeft);
        base.Arrange(space);
    }

    /// <summary>Positions everything above the list.</summary>
    protected virtual void ArrangeHead(float left, float signsLeft) { }
}
