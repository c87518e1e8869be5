namespace Brindlefog;

/// <summary>The signs of all leagues, from the lowest to the highest. The selected one is lit.</summary>
sealed class LeagueStairs : Node
{
    const float Viewed = 176, Other = 134, StepWidth = 148;

    static readonly float[] tops = [908, 784, 660, 536, 412];
    static readonly SKColor shade = new(0xffc9bbe0);

    readonly Image light = new("raids/light") { Size = new(420), Pivot = new(.5f), IgnoresPointer = true };
    readonly Node[] steps;
    readonly Image[] signs;
    readonly DynamicFont[] numbers;
    readonly PlayerPicture own = new(56) { IsOwn = true, Pivot = new(.5f) };
    int viewed = -1, ownLeague = -1;
    bool isFlat;

    /// <param name="choose">Called with the league that was clicked.</param>
    public LeagueStairs(Action<int> choose)
    {
        PinnedTo = Anchors.Fill;
        steps = [.. tops.Select((top, league) => Pressed(new Node { Size = new(StepWidth, FixedLayout.DesignSize.Y - top) }, league))];
        signs = [.. tops.Select((_, league) => Pressed(new Image { Picture = LeagueDisplaySettings.Get(league).Icon, Fit = PictureFit.Within, Pivot = new(.5f, 0) }, league))];
        numbers = [.. tops.Select((_, league) => new DynamicFont(FontStyle.Title1) { FontSize = 44, Pivot = new(.5f), Text = $"{Arena.GetLeagueDisplayNumber(league)}" })];
        Children = [light, .. steps, .. signs, .. numbers, own];

        T Pressed<T>(T part, int league) where T : Node
        {
            part.Pointer.Click = _ =>
            {
                ButtonSFX.Play(ButtonSFX.SoundType.Open);
                choose(league);
            };
            return part;
        }
    }

    /// <summary>Lines the signs up from this position on the edge of the panel; null shows the stairs.</summary>
    public Vector2? Edge
    {
        set
        {
            isFlat = value is not null;
            var (left, top) = value is { } edge ? (edge.X, edge.Y) : (20, 0);
            for (var league = 0; league < signs.Length; league++)
            {
                var (x, y) = isFlat ? (left + 110 + 200 * league, top) : (left + StepWidth * (league + .5f), tops[league]);
                signs[league].At(x, y);
                steps[league].At(left + StepWidth * league, tops[league]);
                steps[league].Active = !isFlat;
                numbers[league].At(x, y + 66);
                numbers[league].Active = !isFlat;
            }
            PlaceOwn();
            PlaceLight();
        }
    }

    public PublicProfileData? Owner { set => own.PictureIndex = value?.ProfilePicture; }

    public int OwnLeague
    {
        set
        {
            ownLeague = value;
            PlaceOwn();
        }
    }

    public int ViewedLeague
    {
        set
        {
            var isFirst = viewed < 0;
            if (viewed == value)
                return;
            viewed = value;
            for (var league = 0; league < signs.Length; league++)
            {
                signs[league].Tint = league == value ? SKColors.White : shade;
                signs[league].Size = new(league == value ? Viewed : Other);
                numbers[league].Color = league == value ? Palette.Gold : Palette.Text;
            }
            if (isFirst)
            {
                PlaceLight();
                return;
            }
            light.MoveTo(LightOf(value), .35);
            signs[value].PunchScale(.15f, .35);
        }
    }

    Vector2 LightOf(int league) => signs[league].Position + new Vector2(0, 80);

    void PlaceLight()
    {
        if (viewed < 0)
            return;
        light.StopAnimations();
        light.At(0, 0);
        light.Position = LightOf(viewed);
    }

    void PlaceOwn()
    {
        own.Active = ownLeague >= 0;
        if (!own.Active)
            return;
        var sign = signs[ownLeague].Position;
        own.At(sign.X + (isFlat ? 66 : 52), -sign.Y + (isFlat ? -18 : 66));
    }
}
