/*
 * Shows the outcome of a fight and lets the player continue or go back. The constructor builds the
 * node tree once and binds the reward properties; Setup then fills it from the view model and
 * sizes the panel to the parts that are active. OnShown decides whether this is the first showing,
 * and only then plays the sound, drops the emblem and counts up the amounts that Setup stored in
 * the plates. If the player takes the advertisement offer, the view model's property changes reach
 * PlayUpgrade and the plates through the bindings. Subclasses supply the emblem and sound and can
 * extend the celebration.
 */
namespace Brindlefog;

/// <summary>The screen after a fight: an emblem for victory or defeat, the rewards, and buttons to continue.</summary>
public abstract class BattleResultUI<TVM> : View<TVM>, ICelebration where TVM : BattleResultUIVM
{
    /// <summary>Seconds until the emblem is at rest and all rewards are counted up.</summary>
    const double RevealTime = 1.5;

    /// <summary>
    /// Panel widths without the opponent column, which FitPanel adds on top. The card is the one
    /// for shards.
    /// </summary>
    const float WidthWithCard = 1120, WidthWithCardAndOneReward = 900, WidthWithoutCard = 800;

    /// <summary>The width that must be visible. With a notice next to the result it is the whole design width.</summary>
    const float MinWidth = 1200;

    const float NoticeWidth = 330, OpponentWidth = 230, SectionGap = 40;

    readonly string sound;
    readonly FixedLayout layout = new(MinWidth);
    readonly Node result = new();
    readonly Panel panel = new() { PinnedTo = Anchors.Bottom };
    readonly Node emblem;
    readonly Ribbon ribbon;
    readonly DynamicFont stageText = new(FontStyle.SubTitle);
    readonly PublicProfileDisplay opponentDisplay;
    readonly Column opponent;
    readonly RewardPlate main = new(Palette.Gold), extra = new(Palette.Text);
    readonly WatchAdButton upgradeButton = new() { ButtonSize = new(440, 124), TextSize = 36 };
    readonly Row shards = new() { Width = 300 };
    readonly FreeAdTimeChip freeAdTime = new();
    readonly TextButton backButton, nextButton;
    readonly UnlockNotificationPopup notice = new() { Active = false };
    /// <summary>
    /// True from the first showing until RevealTime has passed. OnShown sets it, and IsCelebrating
    /// reports it.
    /// </summary>
    bool isNew;

    /// <param name="titleKey">The text on the ribbon.</param>
    /// <param name="emblem">Shown above the ribbon.</param>
    /// <param name="sound">Played when the result is shown for the first time.</param>
    /// <param name="light">Shown behind everything else.</param>
    protected BattleResultUI(string titleKey, Node emblem, string sound, Node? light = null)
    {
        (this.emblem, this.sound) = (emblem, sound);
        Layer = Layers.BelowPopups;
        panel.Padding = new(56, 96, 56, 110);
        // This one text node is both handed to the profile display, which writes the name, and
        // placed in the column, which lays it out.
        var name = new DynamicFont(FontStyle.Value) { FontSize = 32, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Center };
        opponent = new Column(0) { Width = OpponentWidth, Children = [opponentDisplay = new PublicProfileDisplay(190) { PlayerNameText = name }, name] };
        panel.Add(new Row(SectionGap)
        {
            Children = [opponent, new Column(18) { Grow = 1, Children = [stageText, new Row(20) { Children = [main, extra] }, upgradeButton] }, shards],
        });
        upgradeButton.Add(new DashedFrame());
        // Overrides any anchor and pivot the subclass gave the emblem, because the drop in OnShown
        // moves it relative to the panel's top.
        emblem.PinnedTo = Anchors.Top;
        emblem.Pivot = new(.5f, 0);
        // The button handlers read ViewModel only when clicked, as Setup supplies it after
        // construction.
        panel.Add(
        [
            emblem,
            (ribbon = new Ribbon(titleKey, 60) { PinnedTo = Anchors.Top, Position = new(0, 42), MinSize = new(520, 0) }),
            new Row(24)
            {
                PinnedTo = Anchors.Bottom,
                Position = new(0, -62),
                Children =
                [
                    (backButton = new TextButton(ButtonColor.Grey, LC.POPUP_BUTTON_BACK, () => ViewModel.Close())
                    {
                        MinSize = new(196, 0), Sound = ButtonSFX.SoundType.Close,
                    }),
                    (nextButton = new TextButton(ButtonColor.Gold, clicked: () => ViewModel.Continue())
                    {
                        Height = 132, MinSize = new(396, 0), TextSize = 60, IsDefault = true,
                    }),
                ],
            },
        ]);
        result.Size = new(WidthWithCard, FixedLayout.DesignSize.Y);
        result.Add([light, panel, new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 }]);
        layout.Children = [result, notice.At(1250, 196)];
        Children = [new ModalOverlay(), layout, freeAdTime];
        // PlayUpgrade doesn't look at the new value, so while this view is bound the property may
        // only change from true to false. The offer must therefore be made before Setup.
        Binding.Register(nameof(BattleResultUIVM.IsWatchAdBtnVisible), PlayUpgrade)
            .Register(nameof(BattleResultUIVM.MainRewardViewModel), () => main.UpdateAmount(ViewModel.MainRewardViewModel))
            .Register(nameof(BattleResultUIVM.ExtraCurrencyRewardViewModel), () => extra.UpdateAmount(ViewModel.ExtraCurrencyRewardViewModel));
    }

    public virtual bool IsCelebrating => isNew;

    public IEnumerable<Node> CelebratedNodes => [emblem, ribbon, main, extra, shards];

    public override void Setup(TVM viewModel)
    {
        base.Setup(viewModel);
        stageText.Text = viewModel.StageText;
        stageText.Active = viewModel.StageText.Length > 0;
        opponent.Active = viewModel.OpponentProfile is not null;
        opponentDisplay.Show(viewModel.OpponentProfile);
        main.Show(viewModel.MainRewardViewModel);
        extra.Show(viewModel.ExtraCurrencyRewardViewModel);
        upgradeButton.Active = viewModel.IsWatchAdBtnVisible;
        if (viewModel.WatchAdButtonVM is { } watchAd)
            upgradeButton.Setup(watchAd);
        freeAdTime.Active = viewModel.FreeAdTimeViewModel is not null;
        if (viewModel.FreeAdTimeViewModel is { } freeTime)
            freeAdTime.Setup(freeTime);
        ShowShards(viewModel.ShardViewModel);
        // Must follow the lines that set Active on the opponent, extra plate, upgrade button and
        // shards, because the size is derived from those flags.
        FitPanel();
        nextButton.Text = viewModel.NextButtonText;
        nextButton.Active = viewModel.CanContinue;
        // Without a next fight, the back button takes over the gold colour and the role of default
        // button from the hidden next button.
        backButton.Color = viewModel.CanContinue ? ButtonColor.Grey : ButtonColor.Gold;
        backButton.IsDefault = !viewModel.CanContinue;

        var hasNotice = viewModel.UnlockNotificationVM is not null;
        layout.MinVisibleWidth = hasNotice ? FixedLayout.DesignSize.X : MinWidth;
        // Moves the result left by the notice's width to make room for it on the right.
        result.Position = new(hasNotice ? -NoticeWidth : 0, 0);
        // Stays hidden even if there is a notice; OnShown reveals it one second into the first
        // showing.
        notice.Active = false;
        if (viewModel.UnlockNotificationVM is { } unlocked)
            notice.Setup(unlocked);
    }

    /// <summary>Called after the player has taken the additional reward.</summary>
    void PlayUpgrade()
    {
        // The panel isn't fitted again, so it keeps the height that Setup chose while the button
        // was visible.
        upgradeButton.Active = false;
        main.Add(new ParticleNode("upgrade") { PinnedTo = Anchors.Center });
        Sounds.Play("Evolve");
    }

    protected override void OnShown()
    {
        // The view model answers false once it has been paused, so returning from a screen above
        // doesn't repeat the celebration.
        isNew = ViewModel.IsFirstTimeEntering;
        if (!isNew)
            return;
        Sounds.Play(sound);
        emblem.Position = new(0, 300);
        emblem.MoveTo(new(0, -52), .45, Ease.OutBounce).InRealTime();
        main.CountUp();
        extra.CountUp();
        // If the player leaves earlier, Later skips this, and isNew keeps its value until the next
        // OnShown assigns it.
        Later(RevealTime, () => isNew = false);
        Celebrate();
        if (ViewModel.UnlockNotificationVM is not null)
            Later(1, () => notice.Active = true);
    }

    /// <summary>Called when the result is shown for the first time.</summary>
    protected virtual void Celebrate() { }

    /// <summary>Does nothing if the player has left the screen by then, because the action would otherwise affect the next result.</summary>
    protected void Later(double seconds, Action action) => this.After(seconds, () =>
    {
        if (Visibility == VisibilityState.Visible)
            action();
    });

    void ShowShards(RevealedShardView.VM? wonShards)
    {
        shards.Active = wonShards is not null;
        // Comes before the null check so that a card from an earlier Setup is removed even when no
        // shards were won.
        shards.DestroyChildren();
        if (wonShards is null)
            return;
        var card = new RevealedShardView { LayoutScale = .6f };
        card.Setup(wonShards);
        shards.Add(card);
    }

    /// <summary>Fits the panel to its visible parts.</summary>
    void FitPanel()
    {
        var isTall = shards.Active || upgradeButton.Active;
        // The extra plate only matters next to a card: without shards the width is 800 for one or
        // two rewards. With shards, an extra reward and an opponent, the panel becomes 1120 + 230
        // + 40 = 1390 wide.
        var width = !shards.Active ? WidthWithoutCard : extra.Active ? WidthWithCard : WidthWithCardAndOneReward;
        panel.Size = new(opponent.Active ? width + OpponentWidth + SectionGap : width, isTall ? 566 : 440);
        panel.Position = new(0, isTall ? 114 : 150);
    }

    /// <summary>One kind of reward with its amount.</summary>
    sealed class RewardPlate : Plate
    {
        readonly Icon icon = new("", 92);
        readonly CountingNumber amount;
        /// <summary>
        /// The amount the plate should end up showing, even while the number is still counting.
        /// </summary>
        long value;

        public RewardPlate(SKColor color) : base(0)
        {
            Size = new(260, 178);
            Justify = Alignment.Center;
            Add(new Column(0) { Children = [icon, amount = new CountingNumber(FontStyle.Digits) { Color = color, FontSize = 46 }] });
        }

        public void Show(RewardView.VM? reward)
        {
            Active = reward is not null;
            if (reward is null)
                return;
            value = reward.Value;
            icon.IconName = reward.IconName;
            amount.Format = reward.Format;
            amount.Reset(value);
        }

        public void UpdateAmount(RewardView.VM? reward)
        {
            // An upgrade creates new reward objects for both plates, so this comparison keeps a
            // plate with an unchanged amount from punching. Icon, format and visibility remain as
            // Show set them.
            if (reward is null || reward.Value == value)
                return;
            amount.Number = value = reward.Value;
            this.PunchScale(.12f, .4);
        }

        public void CountUp()
        {
            // Needs a prior Show, which stores the value. The delayed action reads the field when
            // it runs, so an amount updated within those .3 seconds isn't overwritten by the old
            // one.
            amount.Reset(0);
            this.After(.3, () => amount.Number = value);
        }
    }
}
