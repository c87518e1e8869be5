/*
 * Builds the popup once and fills it for the hint it is given. The constructor lays out the nodes
 * and keeps references to those that depend on the hint; Setup then copies picture, title and
 * description from the VM. The buttons read ViewModel only when they are clicked, so they can be
 * created before there is a VM.
 */
namespace Brindlefog;

/// <summary>Tonka explains a hint with a picture on a slate.</summary>
public sealed partial class HintUI : Popup<HintUI.VM>
{
    readonly Image slate;
    readonly DynamicFont title;
    readonly SpeechBubble speech;
    readonly FigureNode tonka;

    public HintUI() : base(LC.HINT_TITLE)
    {
        Frame.CloseClicked = null;
        Content = new Node
        {
            Size = new(1150, 610),
            Children =
            [
                (slate = new Image("hint/0") { PinnedTo = Anchors.TopLeft, Position = new(0, 8) }),
                (title = new DynamicFont(FontStyle.Title1)
                {
                    Color = Palette.Text, HasOutline = false, FontSize = 44, Shrinks = true, MaxSize = new(540, 70),
                    PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(340, -70), Rotation = 1,
                }),
                (tonka = new FigureNode(Figures.Find("tonka")) { Size = new(450, 390), PinnedTo = Anchors.BottomRight, Position = new(66, -46) }),
                (speech = new SpeechBubble { MaxSize = new(480, float.PositiveInfinity), PinnedTo = Anchors.TopRight, Pivot = new(1, 1), TailPosition = .9f }),
                new TextButton(ButtonColor.Grey, LC.HINT_DONT_SHOW_AGAIN, () => ViewModel.DontShowAgain())
                {
                    PinnedTo = Anchors.BottomLeft, Position = new(40, 8), Sound = ButtonSFX.SoundType.Cancel,
                },
                new TextButton(ButtonColor.Green, LC.HINT_OK, () => ViewModel.Close())
                {
                    PinnedTo = Anchors.BottomLeft, Position = new(324, 0), MinSize = new(290, 112), TextSize = 50, IsDefault = true,
                },
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Replaces the picture "hint/0" with which the constructor made the slate. This and the
        // two texts are copied once and not observed, so a change of the hint shows only after
        // another Setup.
        slate.Picture = Pictures.Get(viewModel.Sprite);
        title.Text = viewModel.Title;
        speech.Text = viewModel.Description;
        tonka.Figure.Mirrored = true;
    }
}
