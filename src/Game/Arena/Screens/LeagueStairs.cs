/*
 * Lays the league signs out either as stairs, each with a step and a number, or in a single line,
 * and passes clicks on a sign or step to the callback. The constructor builds the parts without
 * placing them; setting LineStart gives them their positions, so it must be set at least once,
 * even to null. The light and the player's own picture take their places from the signs. LineStart
 * therefore places both again after moving the signs, and the three setters LineStart, OwnLeague
 * and ViewedLeague can come in any order.
 */
namespace Brindlefog;

/// <summary>The signs of all leagues, from the lowest to the highest. The selected one is lit.</summary>
sealed class LeagueStairs : Node
{
    const float ViewedSize = 176, OtherSize = 134, StepWidth = 148;

    /// <summary>
    /// The index is the league. Steps, signs and numbers are all built from this array, so their
    /// lengths match. LeagueDisplaySettings clamps its index, so a sixth entry here would repeat
    /// the icon of the fifth league.
    /// </summary>
    static readonly float[] stepTops = [908, 784, 660, 536, 412];
    static readonly SKColor unselectedTint = new(0xffc9bbe0);

    readonly Image light = new("raids/light") { Size = new(420), PinnedTo = Anchors.TopLeft, Pivot = new(.5f), IgnoresPointer = true };
    readonly Node[] steps;
    readonly Image[] signs;
    readonly DynamicFont[] numbers;
    readonly PlayerPicture ownPicture = new(56) { IsOwn = true, PinnedTo = Anchors.TopLeft, Pivot = new(.5f) };
    /// <summary>
    /// -1 means not set yet: PlaceLight then does nothing, and the own picture stays hidden.
    /// </summary>
    int viewedLeague = -1, ownLeague = -1;
    bool isInLine;

    /// <param name="chooseLeague">Called with the league that was clicked.</param>
    public LeagueStairs(Action<int> chooseLeague)
    {
        PinnedTo = Anchors.Fill;
        steps = [.. stepTops.Select((top, league) => MakeClickable(new Node { Size = new(StepWidth, FixedLayout.DesignSize.Y - top) }, league))];
        signs = [.. stepTops.Select((_, league) => MakeClickable(
            new Image { Picture = LeagueDisplaySettings.Get(league).Icon, Fit = PictureFit.Within, Pivot = new(.5f, 0) }, league))];
        numbers = [.. stepTops.Select((_, league) => new DynamicFont(FontStyle.Title1)
        {
            FontSize = 44, Pivot = new(.5f), Text = $"{Arena.GetLeagueDisplayNumber(league)}",
        })];
        Children = [light, .. steps, .. signs, .. numbers, ownPicture];

        // Returns the part with its own type, so that the results fit into Node[] as well as
        // Image[]. Each handler keeps the league it was made for.
        T MakeClickable<T>(T part, int league) where T : Node
        {
            part.Pointer.Click = _ =>
            {
                ButtonSFX.Play(ButtonSFX.SoundType.Open);
                chooseLeague(league);
            };
            return part;
        }
    }

    /// <summary>Lines the signs up from this position on the edge of the panel; null shows the stairs.</summary>
    public Vector2? LineStart
    {
        set
        {
            isInLine = value is not null;
            var (left, top) = value is { } edge ? (edge.X, edge.Y) : (20, 0);
            for (var league = 0; league < signs.Length; league++)
            {
                // League 2 stands at x = 20 + 148 * 2.5 = 390 and y = 660 on the stairs. In a line
                // that starts at x = 100 it stands at 100 + 110 + 400 = 610.
                var (x, y) = isInLine ? (left + 110 + 200 * league, top) : (left + StepWidth * (league + .5f), stepTops[league]);
                signs[league].At(x, y);
                steps[league].At(left + StepWidth * league, stepTops[league]);
                steps[league].Active = !isInLine;
                numbers[league].At(x, y + 66);
                numbers[league].Active = !isInLine;
            }
            PlaceOwnPicture();
            PlaceLight();
        }
    }

    public PublicProfileData? Owner { set => ownPicture.PictureIndex = value?.ProfilePicture; }

    /// <summary>
    /// A negative value hides the picture. Other values index the signs directly, so they must be
    /// existing leagues.
    /// </summary>
    public int OwnLeague
    {
        set
        {
            ownLeague = value;
            PlaceOwnPicture();
        }
    }

    public int ViewedLeague
    {
        set
        {
            // Has to be read before the field is overwritten. The first league gets its light at
            // once, while later ones let it glide over from the previous sign.
            var isFirst = viewedLeague < 0;
            if (viewedLeague == value)
                return;
            viewedLeague = value;
            for (var league = 0; league < signs.Length; league++)
            {
                signs[league].Tint = league == value ? SKColors.White : unselectedTint;
                signs[league].Size = new(league == value ? ViewedSize : OtherSize);
                numbers[league].Color = league == value ? Palette.Gold : Palette.Text;
            }
            if (isFirst)
            {
                PlaceLight();
                return;
            }
            light.MoveTo(GetLightPosition(value), .35);
            signs[value].PunchScale(.15f, .35);
        }
    }

    Vector2 GetLightPosition(int league) => signs[league].Position + new Vector2(0, 80);

    void PlaceLight()
    {
        if (viewedLeague < 0)
            return;
        // A glide that is still running would otherwise carry the light on to a position from the
        // old layout.
        light.StopAnimations();
        light.Position = GetLightPosition(viewedLeague);
    }

    void PlaceOwnPicture()
    {
        ownPicture.Active = ownLeague >= 0;
        if (!ownPicture.Active)
            return;
        ownPicture.Position = signs[ownLeague].Position + (isInLine ? new Vector2(66, 18) : new Vector2(52, -66));
    }
}
