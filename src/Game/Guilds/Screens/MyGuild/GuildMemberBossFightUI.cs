/*
 * Shows a guild member as a row with profile, name and number of won boss fights, and opens the
 * profile on a click. Setup copies the view model's values into the controls, and Arrange moves
 * the number between the row and the column under the name when the width crosses a limit. The
 * view model reads its values from the member and the guild service on each access.
 */
namespace Brindlefog;

/// <summary>How often a member has beaten the boss.</summary>
public sealed class GuildMemberBossFightUI : View<GuildMemberBossFightUI.VM>
{
    /// <summary>Below this width, the number of fights is below the name instead of beside it.</summary>
    const float Narrow = 450;

    static readonly SKColor background = new(0xff4b3358), ownBackground = new(0xff7a4a2c);

    readonly DynamicFont nameText = new(FontStyle.Value) { FontSize = 32, Markup = false, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont bossFightsText = new(FontStyle.Value) { FontSize = 34 };
    readonly PublicProfileDisplay profile;
    readonly Column nameColumn;
    readonly Row row, fights;
    bool isNarrow;

    public GuildMemberBossFightUI()
    {
        Height = 88;
        // Setup never sets the name itself; the text is handed to the profile display here.
        profile = new(72) { PlayerNameText = nameText };
        Pointer.Click = _ => ViewModel.ShowProfile();
        nameColumn = new Column(0) { Grow = 1, Align = Alignment.Start, Children = [nameText] };
        fights = new Row(6) { Children = [new Icon("melee"), bossFightsText] };
        Children = [row = new Row(16) { Padding = new(14, 0, 24, 0), Children = [profile, nameColumn, fights] }];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        profile.Show(viewModel.Profile);
        profile.IsOwn = viewModel.IsOwn;
        bossFightsText.Text = viewModel.BossFightsText;
        Invalidate();
    }

    protected override void Arrange(Vector2 space)
    {
        // The comparison with Narrow binds tighter than the inequality, so the body runs only when
        // the limit is crossed: from 500 to 449, but not from 449 to 400. The initial false
        // matches the constructor, which puts the fights into the row.
        if (isNarrow != space.X < Narrow)
        {
            isNarrow = !isNarrow;
            fights.LayoutScale = isNarrow ? .78f : 1;
            (isNarrow ? nameColumn : (Node)row).Add(fights);
        }
        base.Arrange(space);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 18, ViewModel.IsOwn ? ownBackground : background);

    /// <param name="showTotal">Whether to count all bosses, not only the current one.</param>
    public sealed class VM(GuildMember member, bool showTotal, GuildService guilds, Action<string> showPlayer) : ViewModel
    {
        public PublicProfileData Profile => guilds.ProfileOf(member);

        public bool IsOwn => member.UserID == guilds.UserId;

        public string BossFightsText => $"{(showTotal ? member.WonTotalBossFights : member.WonCurrentBossFights)}";

        public void ShowProfile() => showPlayer(member.UserID);
    }
}
