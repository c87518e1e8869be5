namespace Brindlefog;

/// <summary>The number of tickets, or the time until the next refill if there are none.</summary>
sealed class ArenaTicket : Node
{
    static readonly SKColor gone = new(0xff6d5f85);

    readonly Image paper = new("arena/ticket") { PinnedTo = Anchors.Fill };
    readonly Icon icon = new(Currency.Ticket, 104);
    readonly DynamicFont count = new(FontStyle.Title1) { FontSize = 62, Color = Palette.Text, Shrinks = true, Horizontal = HorizontalAlignment.Center };
    readonly DynamicFont description = new(FontStyle.Description)
    {
        FontSize = 30, Color = Palette.Ink, HasOutline = false, Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Middle,
    };

    public ArenaTicket()
    {
        Size = new(650, 206);
        Children = [paper, icon.At(50, 8), count.At(20, 112), description.At(228, 24)];
        (count.Size, description.Size) = (new(172, 76), new(360, 156));
    }

    public string Description { set => description.Text = value; }

    public void Show(string tickets, string time, bool isGone)
    {
        paper.Picture = Pictures.Get(isGone ? "arena/ticket-gone" : "arena/ticket");
        icon.IconName = isGone ? "clock" : Icon.NameOf(Currency.Ticket);
        count.Text = isGone ? time : tickets;
        count.FontSize = isGone ? 44 : 62;
        description.Color = isGone ? gone : Palette.Ink;
    }
}
