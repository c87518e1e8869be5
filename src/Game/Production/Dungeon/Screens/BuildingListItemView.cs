namespace Brindlefog;

/// <summary>
/// A room with its name and storage, or its closed door. In a narrow window the picture shrinks more than the controls.
/// </summary>
public sealed partial class BuildingListItemView : View<BuildingListItemView.VM>
{
    /// <summary>The scale of the picture in a wide window.</summary>
    public const float PictureScale = .94f;

    const float AlertWidth = 62;

    readonly RoomPicture room = new() { PinnedTo = Anchors.TopLeft, Pivot = new(0, 1) };
    readonly Node clickArea = new();
    readonly RoomSign sign;
    readonly BuildingCollectView collectView = new() { PinnedTo = Anchors.BottomLeft, Position = new(-6, -46), Height = 88 };
    readonly Plate lockedView;
    readonly DynamicFont winsNeededText = new(FontStyle.Description) { FontSize = 30, Horizontal = HorizontalAlignment.Center };
    readonly MapAlert notification = new(84) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-16, -14) };

    bool hasBurst;

    public BuildingListItemView()
    {
        Children =
        [
            room, clickArea,
            (lockedView = new Plate { PinnedTo = Anchors.Bottom, Position = new(0, -40), Children = [winsNeededText] }),
            collectView,
            (sign = new RoomSign(() => ViewModel.ShowDetails()) { PinnedTo = Anchors.TopLeft }),
            notification,
        ];
        // A click on the room does the same as one on its sign.
        clickArea.Fill(0, 70, 0, 60);
        clickArea.Pointer.Click = _ => sign.Click();
        Observe(vm => sign.Text = vm.NameText);
        Observe(vm => winsNeededText.Text = vm.WinsNeededText);
        Observe(vm => notification.SetStatus(vm.IsAlertVisible));
        Observe(vm => room.Workers = vm.Workers);
        Observe(vm => SetUnlocked(vm.IsUnlocked));
    }

    /// <summary>1 in a wide window, less in a narrow one.</summary>
    public float RoomScale
    {
        set
        {
            room.Scale = new(PictureScale * value);
            Size = RoomPicture.DesignSize * PictureScale * value;
            collectView.IsNarrow = value < 1;
            sign.Position = value < 1 ? new(-14, 40) : new(16, 16);
            sign.MaxWidth = Size.X - sign.Position.X - AlertWidth;
            collectView.Width = MathF.Max(Size.X, 420) - 4;
            winsNeededText.MaxSize = new(Size.X - 40, float.PositiveInfinity);
        }
    }

    /// <summary>The distance from the upper edge to the floor on which the minions stand.</summary>
    public static float GetFloorY(float scale) => RoomPicture.FloorY * PictureScale * scale;

    public override void Setup(VM viewModel)
    {
        collectView.Setup(viewModel.CollectViewModel);
        base.Setup(viewModel);
    }

    protected override void OnUpdate()
    {
        // The player sees the unlocked room for the first time.
        if (ViewModel.IsAlertVisible && !hasBurst)
        {
            hasBurst = true;
            room.BurstOpen();
        }
        // Observe doesn't report the fill level, because it belongs to another view model.
        if (ViewModel.IsUnlocked && room.FillLevel != ViewModel.CollectViewModel.FillLevel)
            room.FillLevel = ViewModel.CollectViewModel.FillLevel;
    }

    void SetUnlocked(bool isUnlocked)
    {
        room.Product = isUnlocked ? ViewModel.Product : null;
        collectView.Active = isUnlocked;
        lockedView.Active = !isUnlocked;
        sign.IsEnabled = isUnlocked;
        clickArea.Pointer.Cursor = isUnlocked ? PointerCursor.Hand : PointerCursor.Arrow;
        sign.IsLocked = !isUnlocked;
    }
}
