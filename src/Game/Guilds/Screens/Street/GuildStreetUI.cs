namespace Brindlefog;

/// <summary>The street at night: the signs of all guilds, and something beside them.</summary>
public abstract class GuildStreetUI<VM> : View<VM> where VM : GuildListVM
{
    /// <summary>A narrower window has the signs alone.</summary>
    const float RoomForMore = 1800;

    readonly GuildSignpost signs;
    readonly RoundButton report;

    protected GuildStreetUI(string titleKey)
    {
        Children =
        [
            new Backdrop(GuildsUI.Street) { Above = Palette.Night },
            Beside,
            (signs = new GuildSignpost(() => ViewModel.Refresh())),
            (report = new RoundButton(PillowColor.Grey, "report", () => ViewModel.OpenSupport()) { Active = GuildDialogs.HasSupport }),
            new TopBar(titleKey, () => ViewModel.Close()) { PinnedTo = Anchors.WholeTop, HasLantern = false, IsBelowPurse = true },
        ];
        Follow(vm => signs.ShowAnswer(vm.IsUnanswered));
    }

    /// <summary>On the left of the signs.</summary>
    protected Node Beside { get; } = new() { Size = new(780, Sheet.Whole.Y) };

    /// <summary>The list is long, and who has a guild never comes here: nobody is asked for it before it is seen.</summary>
    public override void Show()
    {
        if (Visibility == VisibilityState.Visible)
            return;
        base.Show();
        signs.Setup(ViewModel.Entries);
    }

    protected override void Arrange(Vector2 room)
    {
        Beside.Active = room.X >= RoomForMore;
        var left = (room.X - Sheet.Whole.X) / 2;
        Beside.At(left, 0);
        var signsLeft = Beside.Active ? left + 796 : (room.X - GuildEntryUI.SignWidth) / 2;
        signs.Size = new(GuildEntryUI.SignWidth, room.Y - 126);
        signs.At(signsLeft, 126);
        report.At(signsLeft + GuildEntryUI.SignWidth - 88, 124);
        ArrangeHead(left, signsLeft);
        base.Arrange(room);
    }

    /// <summary>Puts in its place what hangs above the signs.</summary>
    protected virtual void ArrangeHead(float left, float signsLeft) { }
}
