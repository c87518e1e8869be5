/*
 * Shows the outcome of a boss fight in two steps. Setup fills in what is fixed for one result,
 * such as the boss's name and the group picture, and the observers registered in the constructor
 * handle the values that can change. The kill counter is the only part with state of its own:
 * CountTo starts a tween, the tween calls ShowKills with each step, and shownKills remembers the
 * number on screen, so a later change of Kills counts on from there.
 */
namespace Brindlefog;

/// <summary>After a fight with the guild's boss: a group picture of the boss and the squad, and the number of kills.</summary>
public sealed partial class BossBattleResultUI : View<BossBattleResultUI.VM>
{
    /// <summary>Seconds in which the kills count up.</summary>
    const double CountingTime = 2;

    readonly LightRays rays = new() { Tint = Palette.Gold, Pivot = new(.5f), LayoutScale = 1.3f };
    readonly Ribbon bossName = new() { MinSize = new(700, 0) };
    /// <summary>
    /// Has no size, so the picture's offsets are relative to this one point, where the boss stands.
    /// </summary>
    readonly Node group = new() { Size = Vector2.Zero };
    readonly DynamicFont totalKills = new(FontStyle.Title1) { FontSize = 84, Size = new(1000, 110), Pivot = new(.5f), Horizontal = HorizontalAlignment.Center };
    readonly ProgressBar progress = new() { Size = new(800, 72), TextSize = 42 };
    readonly WatchAdButton watchAd = new() { ButtonSize = new(250, 120), TextSize = 56 };
    readonly FreeAdTimeChip freeAdTime = new();
    Animation? countAnimation;
    int shownKills;

    public BossBattleResultUI()
    {
        Layer = Layers.Popups;
        Children =
        [
            new ModalOverlay(),
            new FixedLayout(1200)
            {
                Children =
                [
                    rays.At(960, 440),
                    group.At(960, 706),
                    new Row { Justify = Alignment.Center, Size = new(1200, 98), Children = [bossName] }.At(360, 48),
                    totalKills.At(960, 778),
                    progress.At(560, 836),
                    new Icon("attack", 108).At(500, 818),
                    new Icon("crown", 108).At(1312, 818),
                    new Row(24)
                    {
                        Justify = Alignment.Center,
                        Size = new(1200, 130),
                        Children =
                        [
                            watchAd,
                            new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_NEXT, () => ViewModel.Close()) { Size = new(340, 120), TextSize = 56 },
                        ],
                    }.At(360, 926),
                ],
            },
            freeAdTime,
        ];
        Observe(vm => ShowProgress(vm.TotalWins));
        Observe(vm => watchAd.Active = vm.IsWatchAdBtnVisible);
        Observe(vm => CountTo(vm.Kills));
        // Without kills there are no rays and the number is drawn in the secondary colour. Null
        // removes that colour again when the view is reused.
        Observe(vm => (rays.Active, totalKills.Color) = (vm.Kills > 0, vm.Kills > 0 ? null : Palette.SecondaryText));
    }

    public override void Setup(VM viewModel)
    {
        // Must come before base.Setup, or the observer of Kills would start counting from the
        // previous result.
        shownKills = 0;
        bossName.Text = viewModel.CurrentBoss.Name;
        watchAd.Setup(viewModel.WatchAdButtonViewModel);
        freeAdTime.Setup(viewModel.FreeAdTimeViewModel);
        // The view can be set up again, and the old picture would otherwise stay behind the new
        // one.
        group.DestroyChildren();
        group.Add(new GroupPicture(viewModel.CurrentBoss, viewModel.Squad));
        base.Setup(viewModel);
    }

    protected override void OnShown()
    {
        Sounds.Play(ViewModel.Kills > 0 ? "Victory" : "Defeat");
    }

    void ShowProgress(int wins)
    {
        var required = ViewModel.CurrentBoss.KillsRequired;
        // The cast keeps the division from being cut to a whole number: 3 wins of 4 give .75.
        progress.Fraction = (float)wins / required;
        progress.Text = $"{wins} / {required}";
    }

    void CountTo(int kills)
    {
        // Sets the text even if there is nothing to count.
        ShowKills(shownKills);
        // Two running tweens would both write shownKills, and the number would jump between them.
        countAnimation?.Stop();
        countAnimation = Tween.To(() => shownKills, ShowKills, kills, CountingTime, Ease.Linear, this);
    }

    void ShowKills(int kills)
    {
        totalKills.Text = $"{Localizer.L(LC.GUILD_BOSS_UI_FIGHT_WINS)} +{kills}";
        // The tween can pass the same number in several frames. Only a new one gets past here, so
        // 3 kills counted from 0 bounce and sound at most three times.
        if (shownKills == kills)
            return;
        shownKills = kills;
        totalKills.PunchScale(.16f, .25);
        Sounds.Play("Hit:Light");
    }
}
