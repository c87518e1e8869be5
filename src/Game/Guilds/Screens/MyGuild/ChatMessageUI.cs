/*
 * Lays out one chat message, with the date above a row of picture and bubble. The constructor
 * builds the parts common to both sides, but leaves the row empty because its order depends on the
 * author. Setup then fills in the message and arranges the row for the player or for somebody
 * else. Bubble draws its own background and tip, while clicks on the picture or the report button
 * go to the chat's view model.
 */
namespace Brindlefog;

/// <summary>A message in a bubble beside its author's picture. The player's own are on the right.</summary>
sealed class ChatMessageUI : Stack, IDynamicScrollListEntry<ChatMessage>
{
    const float PictureSize = 92, PictureGap = 32;

    /// <summary>Where the player's own bubbles begin, so that they look shifted to the right.</summary>
    const float OwnLeft = 130;

    static readonly SKColor ownColor = new(0xffffe08a), authorColor = new(0xff7a3fa8), timeColor = new(0xff8d7fb0);

    readonly MyGuildChatUI.VM chat;
    readonly DynamicFont date = new(FontStyle.DescriptionLight) { FontSize = 28, Horizontal = HorizontalAlignment.Center };
    /// <summary>
    /// Names and messages are written by players, so Markup is off here and in textDisplay, and
    /// tags in them appear as plain text.
    /// </summary>
    readonly DynamicFont nameText = new(FontStyle.Value)
    {
        FontSize = 32, Color = authorColor, Markup = false, Shrinks = true, Grow = 1, Horizontal = HorizontalAlignment.Left,
    };
    readonly DynamicFont textDisplay = new(FontStyle.Description) { Color = Palette.Ink, Markup = false, Grow = 1 };
    readonly DynamicFont sentTimeDisplay = new(FontStyle.Description) { FontSize = 27, Color = timeColor, Wrap = false };
    readonly PublicProfileDisplay profileDisplay;
    readonly ReportButton report;
    readonly Bubble bubble;
    readonly Row row, head;
    /// <summary>
    /// Null until Setup. The click handlers read it only when clicked, which is why they can be
    /// created in the constructor.
    /// </summary>
    ChatMessage? message;

    public ChatMessageUI(MyGuildChatUI.VM chat)
    {
        this.chat = chat;
        profileDisplay = new(PictureSize) { PlayerNameText = nameText, Clicked = () => chat.ShowPlayer(message!.UserID) };
        bubble = new Bubble
        {
            Grow = 1,
            Children =
            [
                new Column(2)
                {
                    Align = Alignment.Stretch,
                    Children =
                    [
                        (head = new Row(12) { Children = [nameText, sentTimeDisplay, (report = new ReportButton(() => chat.ReportMessage(message!.MessageID)))] }),
                        textDisplay,
                    ],
                },
            ],
        };
        Add(new Column(14) { Align = Alignment.Stretch, Children = [date, row = new Row(PictureGap) { Align = Alignment.Start }] });
    }

    /// <summary>Set for the first message of each day.</summary>
    public bool ShowsDate { get => date.Active; set => date.Active = value; }

    /// <summary>
    /// Must not be read before Setup.
    /// </summary>
    public ChatMessage Message => message!;

    /// <summary>Called once for each message, because messages never move within the list.</summary>
    public void Setup(ChatMessage item)
    {
        message = item;
        // Decides the side, the colour, the order of the row and whether name and report button
        // are shown.
        var isOwn = chat.IsOwn(item);
        textDisplay.Text = item.Message;
        date.Text = Stringonicer.MakeFancyDateString(item.CreatedAt.ToLocalTime());
        sentTimeDisplay.Text = Stringonicer.MakeFancyTimeString(item.CreatedAt.ToLocalTime());
        profileDisplay.Show(item.UserProfile);
        profileDisplay.IsOwn = isOwn;
        nameText.Active = report.Active = !isOwn;
        // Own messages have no name, so the text takes its place beside the time.
        if (isOwn)
            head.Insert(0, textDisplay);
        bubble.IsOwn = isOwn;
        // Children are added without removing earlier ones, so a second Setup would leave the row
        // with both sets. The row puts its gap of 32 after the spacer of 130 - 32 = 98, and the
        // bubble therefore begins at 130.
        row.Add(isOwn ? [new Node { Width = OwnLeft - PictureGap }, bubble, profileDisplay] : [profileDisplay, bubble]);
    }

    /// <summary>The report button. Small and pale, because every message has one.</summary>
    sealed class ReportButton : Engine.Button
    {
        readonly Icon icon = new("report") { PinnedTo = Anchors.Center };

        public ReportButton(Action clicked)
        {
            Size = new(Metrics.MinIconSize);
            Add(icon);
            Clicked = clicked;
            // Applies the pale look at once, before the pointer or focus has changed anything.
            OnStateChanged();
        }

        protected override void OnStateChanged()
        {
            icon.Alpha = IsHovered || IsFocused ? 1 : .55f;
            this.ScaleOnHover(icon, 1.15f);
        }
    }

    /// <summary>Has a tip towards the author.</summary>
    sealed class Bubble() : Stack(new EdgeInsets(28, 14, 22, 18))
    {
        /// <summary>
        /// The middle is half of PictureSize, 92 / 2 = 46, so the tip points at the centre of the
        /// picture. It reaches 21 beyond the node, which fits in the gap of 32.
        /// </summary>
        const float Tip = 24, TipMiddle = 46;

        public bool IsOwn { get; set; }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            var color = IsOwn ? ownColor : Palette.Text;
            var edge = IsOwn ? Size.X - 3 : 3;
            // 1 points right and -1 left, so the same formulas serve both sides.
            var direction = IsOwn ? 1 : -1;
            canvas.DrawShadow(3, 9, Size.X - 6, Size.Y - 6, 22);
            canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 22, color);
            using var builder = new SKPathBuilder();
            var start = edge - 6 * direction;
            // Left open, so the stroke draws only the two slanted sides and no line across the
            // base. For others' messages the points are (9, 26), (-21, 46) and (9, 66).
            builder.AddPoly([new(start, TipMiddle - 20), new(edge + Tip * direction, TipMiddle), new(start, TipMiddle + 20)], close: false);
            using var tip = builder.Detach();
            canvas.DrawPath(tip, Paints.Fill(color));
            canvas.DrawPath(tip, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
            // Covers the outline of the bubble where the tip begins.
            var left = IsOwn ? edge - 12 : edge + 3;
            // The patch lies from 3 to 12 inside the edge on either side: x from 6 to 15 on the
            // left, and from 485 to 494 for an own bubble 500 wide. It is drawn last, since it has
            // to cover outlines already there.
            canvas.DrawRect(new SKRect(left, TipMiddle - 15, left + 9, TipMiddle + 15), Paints.Fill(color));
        }
    }
}
