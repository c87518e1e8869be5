using Engine.Interface;
using Engine.Scene;

namespace Brindlefog.Framework.Kit;

/// <summary>The head of a screen: the way back, where we are, and what we own.</summary>
public class TopBar : Node
{
    readonly Label title;

    /// <param name="title">Where we are.</param>
    /// <param name="back">The way back.</param>
    /// <param name="currencies">From the left to the right.</param>
    public TopBar(string title, Action? back = null, params CurrencyPill[] currencies)
    {
        Anchors = Anchors.WholeTop;
        Pivot = new(.5f, 1);
        Height = 148;
        var backButton = RoundButton.Back(back);
        backButton.Place = Anchors.TopLeft;
        backButton.Position = new(40, -22);
        Children =
        [
            new Lantern(112) { Anchors = Anchors.TopLeft, Position = new(682, 0) },
            backButton,
            (this.title = new Label(title, Texts.Outlined(56, Palette.Gold, 10))
            {
                Anchors = Anchors.TopLeft,
                Pivot = new(0, .5f),
                Position = new(160, -70),
            }),
            new Row(16) { Place = Anchors.TopRight, Position = new(-40, -36), Children = currencies },
        ];
    }

    public string Title { get => title.Text; set => title.Text = value; }
}
