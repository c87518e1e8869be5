namespace Brindlefog.Framework;

/// <summary>The top of a screen: back button, title and currencies. In a narrow window there is less room for the title.</summary>
public class TopBar : Layout
{
    const float TitleLeft = 120;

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

    /// <summary>Whether its right end is covered by the player's currency bar, which is above all screens.</summary>
    public bool IsBelowCurrencyBar { get; init; }

    /// <summary>The free space between the title and the currencies.</summary>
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

    protected override void Arrange(Vector2 room)
    {
        Put(backButton, 0, 22, backButton.Measure());
        var owned = pills.Measure();
        if (IsBelowCurrencyBar)
            owned.X = CurrencyPill.WidthIn(room.X + TotalPadding.X, 4, 16);
        Put(pills, room.X - owned.X, 36, owned);

        var free = room.X - owned.X - TitleLeft - 24;
        var title = new Vector2(MathF.Min(label.Measure().X, free), 80);
        Put(label, TitleLeft, 30, title);
        free -= title.X;
        FreeSpace = (TotalPadding.X / 2 + TitleLeft + title.X + 24, free - 24);
        lantern.IsVisible = free > 140 && !IsFreeSpaceUsed;
        Put(lantern, TitleLeft + title.X + free * .65f, 0, lantern.Measure());
    }
}
