namespace Brindlefog.Framework;

/// <summary>The frame of a popup: a panel with a title ribbon, a lantern and a close button.</summary>
public class PopupFrame : Stack
{
    readonly Ribbon ribbon;
    readonly Lantern lantern;
    readonly Stack contentArea;
    RoundButton? closeButton;

    /// <param name="close">Null for no close button.</param>
    public PopupFrame(string titleKey = "", Node? content = null, Action? close = null)
    {
        Padding = new(Metrics.PanelPadding, Metrics.BelowRibbon, Metrics.PanelPadding, Metrics.PanelPadding);
        var panel = new Panel();
        panel.Fill();
        Children =
        [
            panel,
            // Behind the content, so that its light falls on the panel and not on the text.
            (lantern = new Lantern { PinnedTo = Anchors.TopLeft }),
            (contentArea = new Stack { Justify = Alignment.Center }),
            (ribbon = new Ribbon(titleKey) { PinnedTo = Anchors.Top }),
        ];
        Content = content;
        // Also creates the close button.
        IsSmall = false;
        CloseClicked = close;
    }

    public LocalizedText TitleLabel => ribbon.Label;

    public string Title { get => ribbon.Text; set => ribbon.Text = value; }

    /// <summary>Off if something else is at the top of the frame.</summary>
    public bool HasRibbon { get => ribbon.Active; set => ribbon.Active = value; }

    /// <summary>Off if a figure stands in its place.</summary>
    public bool HasLantern { get => lantern.Active; set => lantern.Active = value; }

    /// <summary>For short questions: everything on the frame is smaller.</summary>
    public bool IsSmall
    {
        get;
        set
        {
            field = value;
            MinSize = new(value ? 600 : 720, 0);
            ribbon.TextSize = value ? 46 : 54;
            ribbon.MinSize = new(value ? 300 : 600, 0);
            ribbon.Tail = value ? 40 : 54;
            ribbon.Position = new(0, value ? 38 : 42);
            lantern.Height = value ? 92 : 124;
            lantern.LightRadius = value ? 1.2f : 1.53f;
            lantern.Position = value ? new(4, -34) : new(16, -60);
            CreateCloseButton();
        }
    }

    /// <summary>Whether a figure looks over the frame, at great moments. It can't be switched off again.</summary>
    public bool HasPeeker
    {
        get;
        set
        {
            if (!value || field)
                return;
            field = value;
            // Makes room for the figure above the frame.
            Position = new(0, -40);
            Insert(0, new Peeker());
            Add([Peeker.CreateHand(-162), Peeker.CreateHand(162)]);
        }
    }

    public Node? Content
    {
        get;
        set
        {
            field?.Destroy();
            contentArea.Add(field = value);
        }
    }

    /// <summary>Called by the close button; null hides the button.</summary>
    public Action? CloseClicked
    {
        get => closeButton?.Clicked;
        set
        {
            closeButton?.Clicked = value;
            closeButton?.Active = value is not null;
        }
    }

    protected override bool StretchesByDefault => false;

    /// <summary>A long title makes the frame wider, so that the close button doesn't touch the ribbon.</summary>
    protected override Vector2 MeasureChildren(float width)
    {
        var size = base.MeasureChildren(width);
        if (closeButton is not { Active: true })
            return size;
        var sideWidth = ribbon.Tail + closeButton.Measure().X - closeButton.Position.X + 8;
        return size with { X = MathF.Max(size.X, ribbon.Measure().X + 2 * sideWidth - TotalPadding.X) };
    }

    void CreateCloseButton()
    {
        var clicked = closeButton?.Clicked;
        closeButton?.Destroy();
        Add(closeButton = RoundButton.Close(clicked, IsSmall ? RoundButton.Small : RoundButton.Medium));
        closeButton.PinnedTo = Anchors.TopRight;
        closeButton.Position = IsSmall ? new(14, 20) : new(18, 26);
        closeButton.Active = clicked is not null;
    }
}
