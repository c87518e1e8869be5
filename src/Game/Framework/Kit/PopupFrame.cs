using Engine.Interface;
using Engine.Scene;

namespace Brindlefog.Framework.Kit;

/// <summary>
/// The frame of every popup: a panel with a title ribbon, a lantern, and a way to close it. The content goes below the title;
/// a column of a <see cref="Measures.Gap"/> suits most.
/// </summary>
public class PopupFrame : Panel
{
    readonly Ribbon ribbon;
    readonly RoundButton close;
    readonly Stack room;

    /// <param name="title">On the ribbon.</param>
    /// <param name="content">Below it.</param>
    /// <param name="close">Without it there is no close button.</param>
    public PopupFrame(string title, Node? content = null, Action? close = null)
    {
        Padding = new(Measures.PanelPadding, Measures.BelowRibbon, Measures.PanelPadding, Measures.PanelPadding);
        MinSize = new(600, 0);
        Children =
        [
            (room = new Stack { Justify = Alignment.Center }),
            (ribbon = new Ribbon(title) { Place = Anchors.Top, Position = new(0, 40) }),
            new Lantern { Anchors = Anchors.TopLeft, Position = new(12, -54) },
            (this.close = RoundButton.Close(close)),
        ];
        this.close.Place = Anchors.TopRight;
        this.close.Position = new(18, 26);
        this.close.Active = close is not null;
        Content = content;
    }

    public string Title { get => ribbon.Text; set => ribbon.Text = value; }

    public float TitleSize { set => ribbon.TextSize = value; }

    public Node? Content
    {
        get;
        set
        {
            field?.Destroy();
            room.Add(field = value);
        }
    }

    /// <summary>What the close button does; none takes the button away.</summary>
    public Action? Closed
    {
        get => close.Clicked;
        set
        {
            close.Clicked = value;
            close.Active = value is not null;
        }
    }
}
