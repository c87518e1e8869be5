/*
 * Draws one guild as a slightly tilted wooden sign with its place, emblem, name, level, XP and
 * member count. The constructor lays out the nodes, and Setup fills them from a view model and
 * picks the board. Boards are composed once per picture name and tilt, and are shared by all signs
 * through a static cache. A click anywhere, even on the join button, only opens the details, where
 * the player can really join.
 */
using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>A guild in the list, drawn as a sign.</summary>
public sealed partial class GuildEntryUI : View<GuildEntryUI.VM>
{
    public const float SignWidth = 1090;

    const float SignHeight = 140;

    /// <summary>Degrees.</summary>
    const float Tilt = .4f;

    /// <summary>Space above and below the sign for its rotated corners.</summary>
    const float Margin = 10;

    /// <summary>
    /// Shared by all signs and never emptied. It stays small: three winner boards with one tilt
    /// each and the plain board with two make five pictures.
    /// </summary>
    static readonly ConcurrentDictionary<(string Name, float Tilt), Picture> boards = [];

    /// <summary>
    /// At 160 the picture is higher than the sign's 140. Being centred, it reaches 10 beyond the
    /// sign above and below, which is where the rotated corners go.
    /// </summary>
    readonly Image sign = new() { PinnedTo = Anchors.Center, Size = new(SignWidth, SignHeight + 2 * Margin) };
    readonly DynamicFont place = new(FontStyle.Title1)
    {
        Color = Palette.Text, Shrinks = true, Size = new(84, 76), Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
    };
    readonly Image emblem = new() { Size = new(118) };
    readonly DynamicFont name = new(FontStyle.Title2) { FontSize = 42, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont level = CreateSmallText(), experience = CreateSmallText();
    readonly DynamicFont members = new(FontStyle.Title2) { FontSize = 36 };
    readonly TextButton join;

    public GuildEntryUI()
    {
        Height = SignHeight;
        Children =
        [
            sign,
            new Row(14)
            {
                Padding = new(42, 0, 76, 4),
                Children =
                [
                    place,
                    emblem,
                    new Column(-6)
                    {
                        Grow = 1,
                        Align = Alignment.Start,
                        Children = [name, new Row(8) { Justify = Alignment.Start, Children = [level, new Icon("guildxp"), experience] }],
                    },
                    new Row(6) { Children = [new Icon("squad", 56), members] },
                    new Stack
                    {
                        Width = 166,
                        Children = [(join = new TextButton(ButtonColor.Green, LC.GUILD_JOIN, () => ViewModel.ShowDetails()) { Size = new(166, 92) })],
                    },
                ],
            },
        ];
        // Not only the button opens the details, but the whole sign.
        Pointer.Click = _ => ViewModel.ShowDetails();
        Pointer.Cursor = PointerCursor.Hand;
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        var isWinner = viewModel.Place < GuildLeaderboardUI.VM.WinnerCount;
        // Neighbours lean in opposite directions. Place 0 gets "guild/sign_1" at -0.4 degrees,
        // place 3 the plain "guild/sign" at 0.4.
        sign.Picture = GetBoard(isWinner ? $"guild/sign_{viewModel.Place + 1}" : "guild/sign", viewModel.Place % 2 == 0 ? -Tilt : Tilt);
        place.Text = viewModel.PlaceText;
        name.Text = viewModel.NameText;
        (level.Text, experience.Text, members.Text) = (viewModel.LevelText, viewModel.XPText, viewModel.MemberCountText);
        // Set for both cases, so a sign that showed a winner before gets the normal colour back.
        level.Color = experience.Color = isWinner ? Palette.Ink : Palette.Text;
        emblem.Picture = viewModel.Emblem;
        // The Stack around the button keeps its width of 166 without it, so the member counts of
        // all rows stay aligned.
        join.IsVisible = join.IsEnabled = viewModel.ShowJoinButton;
    }

    /// <summary>
    /// GuildScrollList calls this for the visible signs when scrolling ends. A sign that is still
    /// animating is left alone, so swings don't pile up.
    /// </summary>
    public void Swing()
    {
        if (!this.IsAnimating())
            this.PunchRotation(.7f, .8, 3);
    }

    /// <summary>The board is rotated once and cached, because rotating it in every frame of a scrolling list is slow.</summary>
    static Picture GetBoard(string name, float tilt)
    {
        // The lambda is static and takes everything from the key, so nothing that affects the
        // picture can be missing from the key.
        return boards.GetOrAdd((name, tilt), static key => Picture.Compose(new(SignWidth, SignHeight + 2 * Margin), canvas =>
        {
            // Turns around the middle of the picture, (545, 80). At 0.4 degrees the ends move up
            // or down by about 545 * sin(0.4°) = 3.8, well within the margin of 10.
            canvas.RotateDegrees(key.Tilt, SignWidth / 2, SignHeight / 2 + Margin);
            Pictures.Get(key.Name).PaintSliced(canvas, SKRect.Create(0, Margin, SignWidth, SignHeight), new(60, 0, 110, 0));
        }));
    }

    static DynamicFont CreateSmallText() => new(FontStyle.Description) { FontSize = 30, HasOutline = false, Wrap = false };
}
