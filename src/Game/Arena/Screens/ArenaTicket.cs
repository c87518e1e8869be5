/*
 * Shows the ticket count and its description on a paper that changes its look when no tickets are
 * left. The owner sets Description once and calls Show whenever the numbers change.
 */
namespace Brindlefog;

/// <summary>The number of tickets, or the time until the next refill if there are none.</summary>
sealed class ArenaTicket : Node
{
    /// <summary>
    /// ArenaUI divides its column width by this to get the scale, so a column of 460 shows the
    /// ticket at about .71.
    /// </summary>
    public static readonly Vector2 DesignSize = new(650, 206);

    static readonly SKColor mutedText = new(0xff6d5f85);

    readonly Image paper = new("arena/ticket") { PinnedTo = Anchors.Fill };
    readonly Icon icon = new(Currency.Ticket, 104);
    readonly DynamicFont count = new(FontStyle.Title1) { FontSize = 62, Color = Palette.Text, Shrinks = true, Horizontal = HorizontalAlignment.Center };
    readonly DynamicFont description = new(FontStyle.Description)
    {
        FontSize = 30, Color = Palette.Ink, HasOutline = false, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
    };

    public ArenaTicket()
    {
        Size = DesignSize;
        Children = [paper, icon.At(50, 8), count.At(20, 112), description.At(228, 24)];
        (count.Size, description.Size) = (new(172, 76), new(360, 156));
    }

    public string Description { set => description.Text = value; }

    /// <summary>
    /// Writes each property in both cases, so a refill undoes the clock, the smaller digits and the
    /// muted text.
    /// </summary>
    public void Show(string tickets, string time, bool hasNone)
    {
        paper.Picture = Pictures.Get(hasNone ? "arena/ticket-gone" : "arena/ticket");
        icon.IconName = hasNone ? "clock" : Icon.NameOf(Currency.Ticket);
        count.Text = hasNone ? time : tickets;
        count.FontSize = hasNone ? 44 : 62;
        description.Color = hasNone ? mutedText : Palette.Ink;
    }
}
