namespace Brindlefog;

/// <summary>Shows rewards above an open chest. When the player takes them, coins fly to his balances.</summary>
public sealed class ChestRewardDialog : RewardDialog<ChestRewardVM>, ICelebration
{
    /// <summary>With more items than this, all are shown smaller.</summary>
    const int MaxItemsAtFullSize = 4;

    /// <summary>Left and right of the items together.</summary>
    const float SpaceBeside = 60;

    /// <summary>
    /// Seconds before a click beside the button takes the reward. Otherwise the second half of a double click would take it
    /// unseen.
    /// </summary>
    const double ClickDelay = .4;

    readonly Image chest = new() { PinnedTo = Anchors.Center, Pivot = new(.5f, 0), Position = DesignToCenter(960, 1070), Size = new(720, 520) };
    readonly Row itemRow = new(16) { PinnedTo = Anchors.Center, Position = DesignToCenter(960, 394), Align = Alignment.Start };
    CurrencyUI? currencyBar;
    double openedAt;

    public ChestRewardDialog() : base(titleDistance: 186)
    {
        Scene.Children = [chest, itemRow];
        TakeButton.Clicked = () => ViewModel.Close();
        Light.Tint = Palette.Gold;
    }

    /// <summary>True after the reward was taken. Its coins still fly until the dialog becomes inactive.</summary>
    public bool IsCelebrating => Visibility == VisibilityState.Invisible;

    public IEnumerable<Node> CelebratedNodes => [];

    public override void Setup(ChestRewardVM viewModel)
    {
        base.Setup(viewModel);
        chest.Picture = Pictures.Get("reward/chest");
        chest.StopAnimations();
        chest.Scale = Vector2.One;
        Title.Active = TakeButton.Active = true;
        itemRow.Children = [];
        foreach (var (index, item) in viewModel.Items.Index())
        {
            if (index > 0)
                itemRow.Add(new Stack(new EdgeInsets(0, 54, 0, 0)) { Children = [new Icon("plus", 76)] });
            itemRow.Add(new ItemNode(item));
        }
        Open();
    }

    /// <summary>Starts the coins here, because every way to take the reward ends in this method.</summary>
    public override void Hide()
    {
        if (Visibility == VisibilityState.Visible && ViewModel.IsTaken)
            EmptyChest();
        base.Hide();
    }

    protected override void Press()
    {
        if (Stage!.Loop.Time - openedAt > ClickDelay)
            ViewModel.Close();
    }

    /// <summary>Shrinks the items if there are many, or if their names are too long for the window.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        var unscaledWidth = itemRow.Measure().X / itemRow.LayoutScale;
        itemRow.LayoutScale = MathF.Min(1, MathF.Min((float)MaxItemsAtFullSize / ViewModel.Items.Count, (Size.X - SpaceBeside) / unscaledWidth));
    }

    protected override void OnActivated()
    {
        currencyBar = Stage!.Root.FindDescendants<CurrencyUI>(onlyActive: true).FirstOrDefault();
        currencyBar?.IsAwaitingCoins = true;
        Open();
    }

    protected override void OnDeactivated() => currencyBar?.IsAwaitingCoins = false;

    /// <summary>The chest opens, and the items pop out of it.</summary>
    void Open()
    {
        if (!IsActiveInTree)
            return;
        openedAt = Stage!.Loop.Time;
        chest.Scale = new(1.06f, .7f);
        chest.ScaleTo(1, .35, Ease.OutBack);
        var delay = .05;
        foreach (var item in itemRow.FindDescendants<ItemNode>())
        {
            item.Scale = Vector2.Zero;
            item.ScaleTo(1, .3, Ease.OutBack).After(delay);
            delay += .07;
        }
    }

    /// <summary>Sends the coins to the balances, removes the items and shuts the chest.</summary>
    void EmptyChest()
    {
        var isFlying = false;
        foreach (var shown in itemRow.FindDescendants<ItemNode>())
            isFlying |= shown.Item.Currency is { } currency && currencyBar is not null && currencyBar.Receive(currency, shown.IconNode, shown.Item.Amount);
        ExitDelay = isFlying ? CurrencyItemUI.ReceivingTime : 0;
        itemRow.DestroyChildren();
        // Title and button would cover the flying coins.
        Title.Active = TakeButton.Active = false;
        chest.StopAnimations();
        chest.Picture = Pictures.Get("reward/chest-shut");
        chest.Scale = new(1.08f, .82f);
        chest.ScaleTo(1, .25, Ease.OutBack);
    }

    /// <summary>An item above the chest.</summary>
    sealed class ItemNode : Column
    {
        public ItemNode(RewardItem item) : base(2)
        {
            Item = item;
            MinSize = new(220, 0);
            Children =
            [
                (IconNode = item.PlayerPicture is { } picture
                    ? new PlayerPicture(184) { PictureIndex = picture }
                    : new Image(item.Picture) { Fit = PictureFit.Within, Size = new(184) }),
                new DynamicFont(FontStyle.Title1)
                {
                    FontSize = item.Text.Length > 0 ? 60 : 44, Color = Palette.Text, Text = item.Text.Length > 0 ? item.Text : item.Name,
                },
            ];
        }

        public RewardItem Item { get; }

        public Node IconNode { get; }
    }
}
