/*
 * Shows a guild member as a row with chair, profile, name, last activity, donations and admin
 * buttons. Setup fills the controls and switches off the groups that don't apply. Arrange then
 * positions the controls by hand, from the right edge inwards, and gives the texts what is left.
 * OnDraw paints the box behind them.
 */
namespace Brindlefog;

/// <summary>A member, drawn on a chair. The admin's is larger.</summary>
public sealed partial class GuildMemberEntryUI : View<GuildMemberEntryUI.VM>
{
    /// <summary>Below this width, donations are shown under the name instead of beside it.</summary>
    const float Narrow = 760;

    const float DonationsWidth = 190;

    static readonly SKColor background = new(0xff4b3358), adminBackground = new(0xff7a4a2c);

    readonly Image chair = new();
    readonly DynamicFont nameText = new(FontStyle.Value) { FontSize = 36, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont lastActiveText = new(FontStyle.DescriptionLight) { FontSize = 28, Shrinks = true };
    readonly PublicProfileDisplay profile;
    readonly Row donations;
    readonly DynamicFont donationText = new(FontStyle.Value) { FontSize = 34 };
    readonly Row buttons;

    public GuildMemberEntryUI()
    {
        Height = 126;
        profile = new(96) { PlayerNameText = nameText };
        // The view model is read at the time of the click, because none is set yet while the
        // constructor runs.
        Pointer.Click = _ => ViewModel.ShowProfile();
        Children =
        [
            chair,
            profile,
            nameText,
            lastActiveText,
            (donations = new Row(8) { Justify = Alignment.Start, Children = [new Icon(Currency.Diamond), donationText] }),
            (buttons = new Row(10)
            {
                Children =
                [
                    new RoundButton(ButtonColor.Grey, "crown", () => ViewModel.AssignAdminRole(), RoundButton.Small),
                    new RoundButton(ButtonColor.Grey, "close", () => ViewModel.Kick(), RoundButton.Small),
                ],
            }),
        ];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        chair.Picture = Pictures.Get(viewModel.IsAdmin ? "guild/chair_big" : "guild/chair");
        profile.Show(viewModel.Profile);
        profile.IsOwn = viewModel.IsOwn;
        (lastActiveText.Text, donationText.Text) = (viewModel.LastActiveText, viewModel.DonationsText);
        donations.Active = viewModel.HasDonations;
        // One flag is enough for both buttons, as the one for assigning the admin role returns the
        // same value.
        buttons.Active = viewModel.IsKickButtonEnabled;
        Invalidate();
    }

    protected override void Arrange(Vector2 space)
    {
        var isNarrow = space.X < Narrow;
        // The picture comes from Setup, which therefore has to run before the first layout.
        var chairSize = chair.Picture!.Size * .8f;
        // Left edge of the texts, from which the chair and the profile are placed too. In a wide
        // row the profile spans 30 to 126, and the chair is centred on the same 78.
        var left = isNarrow ? 122 : 148;
        Put(chair, left - 70 - chairSize.X / 2, space.Y - 8 - chairSize.Y, chairSize);
        Put(profile, left - 118, 16, new(96));
        // Moves left past each group that is placed, so the order of the blocks decides who is
        // outermost. With a width of 1000, donations and no buttons it goes from 982 to 792 to
        // 780, which leaves 632 for the texts.
        var right = space.X - 18;
        if (buttons.Active)
        {
            var size = buttons.Measure();
            right -= size.X;
            Put(buttons, right, (space.Y - size.Y) / 2, size);
            right -= isNarrow ? 6 : 14;
        }
        if (donations.Active && !isNarrow)
        {
            right -= DonationsWidth;
            Put(donations, right, 0, new(DonationsWidth, space.Y));
            right -= 12;
        }
        var width = MathF.Max(0, right - left);
        // Both texts move up only if the donations need the line below them.
        Put(nameText, left, isNarrow && donations.Active ? 2 : 16, new(width, 50));
        Put(lastActiveText, left, isNarrow && donations.Active ? 46 : 66, new(width, 40));
        if (donations.Active && isNarrow)
            Put(donations, left - 4, 78, new(width, 46));
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        // For the admin, the smaller box drawn on top leaves a golden frame 6 wide.
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 20, ViewModel.IsAdmin ? Palette.Gold : background);
        if (ViewModel.IsAdmin)
            canvas.DrawBox(9, 9, Size.X - 18, Size.Y - 18, 15, adminBackground);
    }
}
