/*
 * Runs a film from the frame loop. OnUpdate passes the elapsed time to the view model, which picks
 * the scene, counts the seconds down and notes when the film has been watched to its end. The
 * observers set up in the constructor hand these values on to the stage, the countdown and the
 * buttons, so the view keeps no clock of its own.
 */
namespace Brindlefog;

/// <summary>Shows a film in the frame of an old television that fills the window.</summary>
public sealed partial class FilmUI : View<FilmUI.VM>
{
    static readonly EdgeInsets frame = new(150, 150, 320, 150);

    readonly FilmStage filmStage = new();
    readonly FilmCountdown countdown = new();
    readonly RoundButton cancelButton, closeButton;

    public FilmUI()
    {
        Layer = Layers.Films;
        var screen = new Node { Children = [filmStage] };
        var television = new Image("shop/telly-frame") { Slices = frame };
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
                    television,
                    countdown,
                    (cancelButton = new RoundButton(ButtonColor.Grey, "close", () => ViewModel.Close(), 116) { Sound = ButtonSFX.SoundType.Close }),
                    (closeButton = new RoundButton(ButtonColor.Gold, "close", () => ViewModel.Close(), 150) { Sound = ButtonSFX.SoundType.Ok, IsDefault = true }),
                ],
            },
        ];
        screen.Fill(56, 44, 236, 44);
        television.Fill();
        // Both buttons share one place, which works because ShowEnd activates one and deactivates
        // the other.
        foreach (var button in (RoundButton[])[cancelButton, closeButton])
        {
            button.PinnedTo = Anchors.TopRight;
            button.Pivot = new(.5f);
            button.Position = new(-118, -590);
        }
        Observe(vm => filmStage.Play(vm.Scene));
        Observe(vm => countdown.Seconds = vm.SecondsLeft);
        Observe(vm => ShowEnd(vm.IsWatched));
    }

    protected override void OnUpdate()
    {
        // The film stands still unless the view is fully visible, so its time counts only while it
        // can be seen.
        if (Visibility != VisibilityState.Visible)
            return;
        // Progress raises no change notification, unlike the observed properties, so it is read
        // again after each step.
        ViewModel.Watch(Stage!.Loop.DeltaTime);
        countdown.Progress = ViewModel.Progress;
    }

    /// <summary>
    /// IsWatched can also fall back to false, when the film is removed with other screens. The
    /// buttons and the countdown then change back without the sound.
    /// </summary>
    void ShowEnd(bool isWatched)
    {
        (cancelButton.Active, closeButton.Active) = (!isWatched, isWatched);
        countdown.IsDone = isWatched;
        if (!isWatched)
            return;
        Sounds.Play("Reward");
        closeButton.PunchScale(.2f, .4);
    }
}
