/*
 * Lays out a popup with the emblem editor beside a column of name field, description and buttons.
 * A derived form passes in its title, name node and buttons, and reaches the input through Editor
 * and Description. The layout has a fixed size and is scaled down as a whole in narrow windows.
 */
namespace Brindlefog;

/// <summary>A form for a guild's profile: the emblem on the left, the texts on the right.</summary>
public abstract class GuildFormPopup<VM> : Popup<VM> where VM : ViewModel
{
    const float DesignWidth = 1600, ContentHeight = 790;

    /// <summary>Characters that fit on the banner.</summary>
    const int MaxDescriptionLength = 140;

    readonly Column form;

    /// <param name="buttons">All in the same place, so only one may be active at a time.</param>
    protected GuildFormPopup(string titleKey, Node name, params Node[] buttons) : base(titleKey)
    {
        Description.Height = 172;
        Description.IsMultiline = true;
        Content = new Row(38)
        {
            Size = new(1470, ContentHeight),
            Children =
            [
                Editor,
                form = new Column(10)
                {
                    Grow = 1,
                    Height = ContentHeight,
                    Align = Alignment.Stretch,
                    Justify = Alignment.Start,
                    Children = [Heading(LC.GUILD_NAME), name, new Node { Height = 14 }, Heading(LC.GUILD_DESCRIPTION), Description],
                },
            ],
        };
        form.Add(new FigureNode(Figures.Find("Aurorabel")) { Size = new(300), PinnedTo = Anchors.BottomRight, Position = new(20, -14) });
        foreach (var button in buttons)
        {
            (button.PinnedTo, button.Position) = (Anchors.BottomLeft, new(0, 4));
            // Every button gets the same corner, whatever position the caller gave it. Derived
            // forms have to switch them so that they don't cover each other.
            form.Add(button);
        }
    }

    /// <summary>
    /// Created by an initializer, like Description, so both exist before the constructor puts them
    /// into the content.
    /// </summary>
    protected GuildEmblemEditorUI Editor { get; } = new();

    protected TextField Description { get; } = new(MaxDescriptionLength) { Placeholder = Localizer.L(LC.GUILD_DESCRIPTION_PLACEHOLDER) };

    protected override bool ClosesOnOutsideClick => false;

    protected override void Arrange(Vector2 space)
    {
        // Never enlarged, only shrunk: a space of 1200 gives 1200 / 1600 = 0.75, and 2000 gives 1.
        // It is set before base.Arrange, which lays out the frame.
        Frame.LayoutScale = MathF.Min(1, space.X / DesignWidth);
        base.Arrange(space);
    }

    static DynamicFont Heading(string key) => new(FontStyle.SubTitle, key) { FontSize = 32, HasOutline = false };
}
