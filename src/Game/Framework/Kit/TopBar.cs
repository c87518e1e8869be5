using Brindlefog.Localization;
using Engine.Interface;
using Engine.Scene;

namespace Brindlefog.Framework.Kit;

/// <summary>The head of a screen: the way back, where we are, and what we own.</summary>
public class TopBar : Node
{

    /// <param name="titleKey">Where we are.</param>
    /// <param name="back">The way back.</param>
    /// <param name="currencies">From the left to the right.</param>
    public TopBar(string titleKey, Action? back = null, params CurrencyPill[] currencies)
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
            (Label = new KitText(() => Texts.Outlined(56, Palette.Gold, 10), titleKey)
            {
                Anchors = Anchors.TopLeft,
                Pivot = new(0, .5f),
                Position = new(160, -70),
            }),
            new Row(16) { Place = Anchors.TopRight, Position = new(-40, -36), Children = currencies },
        ];
    }

    public LocalizedText Label { get; }

    public string Title { get => Label.Text; set => Label.SetLocalizedText(value); }
}
