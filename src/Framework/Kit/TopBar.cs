namespace Brindlefog.Framework;

/// <summary>The head of a screen: the way back, where we are, and what we own.</summary>
public class TopBar : Node
{
    const float TitleLeft = 160;

    readonly Row pills;
    readonly Lantern lantern;

    /// <param name="titleKey">Where we are.</param>
    /// <param name="back">The way back.</param>
    /// <param name="currencies">From the left to the right.</param>
    public TopBar(string titleKey = "", Action? back = null, params CurrencyPill[] currencies)
    {
        Anchors = Anchors.WholeTop;
        Pivot = new(.5f, 1);
        Height = 148;
        var backButton = RoundButton.Back(back);
        backButton.Place = Anchors.TopLeft;
        backButton.Position = new(40, -22);
        Children =
        [
            (lantern = new Lantern(112) { Anchors = Anchors.TopLeft }),
            backButton,
            (Label = new KitText(() => Texts.Outlined(56, Palette.Gold, 10).Shrinking() with { Horizontal = Engine.HorizontalAlignment.Left }, titleKey)
            {
                Anchors = Anchors.TopLeft,
                Pivot = new(0, .5f),
                Position = new(TitleLeft, -70),
                Height = 80,
            }),
            (pills = new Row(16) { Place = Anchors.TopRight, Position = new(-40, -36), Children = currencies }),
        ];
    }

    public LocalizedText Label { get; }

    public string Title { get => Label.Text; set => Label.SetLocalizedText(value); }

    protected override void OnUpdate()
    {
        // A narrow window leaves the title less room, and the lantern none.
        var room = Size.X - 40 - pills.Size.X - TitleLeft;
        Label.MaxSize = new(room - 24, 80);
        var free = room - Label.Size.X;
        lantern.Active = free > 160;
        lantern.Position = new(TitleLeft + Label.Size.X + free * .65f, 0);
    }
}
