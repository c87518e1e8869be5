namespace Brindlefog.Framework;

/// <summary>The top of a screen: back button, title and currencies. In a narrow window there is less space for the title.</summary>
public class TopBar : Layout
{
    const float TitleLeft = 120;

    /// <summary>The lantern is hidden if there is less space for it.</summary>
    const float MinLanternSpace = 140;

    readonly RoundButton backButton;
    readonly DynamicFont label;
    readonly Lantern lantern;
    readonly Row pills;

    /// <param name="currencies">From left to right.</param>
    public TopBar(string titleKey = "", Action? back = null, params CurrencyPill[] currencies)
    {
        Height = 148;
        Padding = new(40, 0);
        Children =
        [
            (lantern = new Lantern(112)),
            (backButton = RoundButton.Back(back)),
            (label = new DynamicFont(FontStyle.Title1, titleKey) { Shrinks = true }),
            (pills = new Row(16) { Children = currencies }),
        ];
    }

    public bool CanGoBack { get => backButton.IsEnabled; set => backButton.IsEnabled = value; }

    /// <summary>Off for places with a light of their own.</summary>
    public bool HasLantern { get => lantern.Active; set => lantern.Active = value; }

    public LocalizedText Label => label;

    public string Title { get => label.Text; set => label.Text = value; }

    /// <summary>Whether its right end is covered by the player's currency bar, which is in front of all screens.</summary>
    public bool IsCoveredByCurrencyBar { get; init; }

    /// <summary>The free space between the title and the currencies, from the left edge of the bar.</summary>
    public (float Left, float Width) FreeSpace { get; private set; }

    /// <summary>Whether something else uses the free space, so that the lantern is hidden.</summary>
    public bool IsFreeSpaceUsed
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            InvalidateMeasure();
        }
    }

    protected override Vector2 MeasureChildren(float width) => new(TitleLeft + label.Measure().X + pills.Measure().X, 148);

    protected override void Arrange(Vector2 space)
    {
        Put(backButton, 0, 22, backButton.Measure());
        var pillsSize = pills.Measure();
        if (IsCoveredByCurrencyBar)
            pillsSize.X = CurrencyPill.GetRowWidth(space.X + TotalPadding.X, count: 4, gap: 16);
        Put(pills, space.X - pillsSize.X, 36, pillsSize);

        var maxTitleWidth = space.X - pillsSize.X - TitleLeft - Metrics.Gap;
        var titleSize = new Vector2(MathF.Min(label.Measure().X, maxTitleWidth), 80);
        Put(label, TitleLeft, 30, titleSize);
        var freeWidth = maxTitleWidth - titleSize.X;
        FreeSpace = (TotalPadding.X / 2 + TitleLeft + titleSize.X + Metrics.Gap, freeWidth - Metrics.Gap);
        lantern.IsVisible = freeWidth > MinLanternSpace && !IsFreeSpaceUsed;
        Put(lantern, TitleLeft + titleSize.X + freeWidth * .65f, 0, lantern.Measure());
    }
}
