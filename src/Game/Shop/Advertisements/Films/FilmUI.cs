namespace Brindlefog;

/// <summary>Shows a film in the frame of an old television that fills the window.</summary>
public sealed partial class FilmUI : View<FilmUI.VM>
{
    static readonly EdgeInsets frame = new(150, 150, 320, 150);

    readonly FilmStage stage = new();
    readonly FilmCountdown dial = new();
    readonly RoundButton early, done;

    public FilmUI()
    {
        Layer = Layers.Films;
        var screen = new Node { Children = [stage] };
        var telly = new Image("shop/telly-frame") { Slices = frame };
        Children =
        [
            // After the end, a click anywhere closes the film.
            new ModalOverlay(() =>
            {
                if (ViewModel.IsWatched)
                    ViewModel.Close();
            }),
            new Node
            {
                PinnedTo = Anchors.Fill,
                Children =
                [
                    new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 },
                    // Fills the space beside the stage in a wide window.
                    new NightSky { BlocksPointer = false },
                    screen,
                    telly,
                    dial,
                    (early = new RoundButton(ButtonColor.Grey, "close", () => ViewModel.Close(), 116) { Sound = ButtonSFX.SoundType.Close }),
                    (done = new RoundButton(ButtonColor.Gold, "close", () => ViewModel.Close(), 150) { Sound = ButtonSFX.SoundType.Ok, IsDefault = true }),
                ],
            },
        ];
        screen.Fill(56, 44, 236, 44);
        telly.Fill();
        foreach (var button in (RoundButton[])[early, done])
        {
            button.PinnedTo = Anchors.TopRight;
            button.Pivot = new(.5f);
            button.Position = new(-118, -590);
        }
        Observe(vm => stage.Play(vm.Scene));
        Observe(vm => dial.Seconds = vm.SecondsLeft);
        Observe(vm => ShowEnd(vm.IsWatched));
    }

    protected override void OnUpdate()
    {
        if (Visibility != VisibilityState.Visible)
            return;
        ViewModel.Watch(Stage!.Loop.DeltaTime);
        dial.Amount = ViewModel.Progress;
    }

    void ShowEnd(bool isWatched)
    {
        (early.Active, done.Active) = (!isWatched, isWatched);
        dial.IsDone = isWatched;
        if (!isWatched)
            return;
        Sounds.Play("Reward");
        done.PunchScale(.2f, .4);
    }
}
