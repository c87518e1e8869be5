/*
 * Adds a headline with the number of guilds and a button to found one to the guild list. The side
 * panel holds the animated building site. Button and headline are children of the screen itself,
 * so they remain when a narrow window hides the panel, and ArrangeHead moves them above the list.
 */
namespace Brindlefog;

/// <summary>The list of guilds, and a house under construction with the button to found one. Narrow windows have no house.</summary>
public sealed partial class GuildOverviewUI : GuildListUI<GuildOverviewUI.VM>
{
    readonly DynamicFont headline = new(FontStyle.Title2) { FontSize = 42, Shrinks = true, Horizontal = HorizontalAlignment.Center };
    readonly TextButton createButton;

    public GuildOverviewUI() : base(LC.GUILD_TITLE)
    {
        SidePanel.Children =
        [
            new Node
            {
                LayoutScale = .88f,
                Children =
                [
                    .. new[] { "walls", "rafters", "scaffold", "nails" }.Select(part => new AnimatedSprite("guild/founding#" + part)),
                    new AnimatedSprite("guild/founding#carpenter") { Transform = Hammer },
                ],
            }.At(168, 290),
            new SpeechBubble(LC.GUILD_OVERVIEW_DESCRIPTION)
            {
                MaxSize = new(560, float.PositiveInfinity), TailPosition = .8f, PinnedTo = Anchors.BottomLeft, Position = new(24, 780),
            },
        ];
        Add(headline);
        Add(createButton = new TextButton(ButtonColor.Gold, LC.GUILD_CREATE_TITLE, () => ViewModel.CreateGuild()) { TextSize = 50 });
        Observe(vm => headline.Text = vm.GuildsHeadline);
        // After a failed request the number of guilds isn't known, so the headline would be
        // misleading.
        Observe(vm => headline.IsVisible = !vm.HasLoadFailed);
    }

    /// <summary>Three blows, then a pause of the same length.</summary>
    static void Hammer(SKCanvas canvas, float time)
    {
        const float Blow = .45f;
        var beat = time / Blow % 6;
        // Each beat is a full sine wave of up to 9 degrees: beat 0.25 gives 9, 0.75 gives -9. It
        // is back at 0 on every whole beat, so the pause from 3 to 6 starts and ends without a
        // jump.
        canvas.RotateDegrees(beat < 3 ? 9 * MathF.Sin(beat * MathF.Tau) : 0, 368, 130);
    }

    protected override void ArrangeHead(float left, float signsLeft)
    {
        // GuildListUI.Arrange has set this for the current width just before the call.
        var hasHouse = SidePanel.Active;
        createButton.Size = hasHouse ? new(494, 112) : new(430, 92);
        createButton.At(hasHouse ? left + 213 : signsLeft + 190, hasHouse ? 940 : 126);
        var headlineLeft = hasHouse ? signsLeft + 190 : signsLeft + 640;
        // The right end is always 982 from the left of the signs, 20 before the report button.
        // That leaves a width of 792 with the house, and 342 without it, where the button takes up
        // 190 to 620.
        headline.Size = new(signsLeft + GuildEntryUI.SignWidth - 108 - headlineLeft, 60);
        headline.At(headlineLeft, 146);
    }
}
