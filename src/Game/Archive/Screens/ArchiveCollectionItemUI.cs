/*
 * Shows one family as a row and keeps its reward area in step with the view model's state. Setup
 * hands over what stays fixed for a family: emblem, name, reward and members. The state can change
 * while the row is on screen, so it goes through Observe to ShowReward, which also remembers the
 * view model it showed last.
 */
namespace Brindlefog;

/// <summary>A family: its emblem, its members and the reward for all of them.</summary>
public sealed partial class ArchiveCollectionItemUI : View<ArchiveCollectionItemUI.VM>
{
    static readonly SKColor background = new(0xff43253c);

    readonly Image emblem = new() { Size = new(224) };
    readonly DynamicFont nameText = new(FontStyle.Title3) { FontSize = 42, Shrinks = true, Horizontal = HorizontalAlignment.Left, Grow = 1 };
    readonly CurrencyBonusUI reward = new();
    readonly TextButton claimableReward;
    readonly Icon claimedReward = new("check", 60);
    readonly ListView<ArchiveCollectionEntryItemUI, ArchiveOverviewItemUI.VM> listView = new(() => new());
    VM? shownViewModel;

    public ArchiveCollectionItemUI()
    {
        // The callback reads ViewModel at the time of the click, so a row that was given another
        // family claims the reward of the one it shows now.
        claimableReward = new TextButton(ButtonColor.Gold, LC.ARCHIVE_COLLECTION_BUTTON_COLLECT, () => ViewModel.Claim())
        {
            MinSize = new(240, 0), LayoutScale = .9f,
        };
        Children =
        [
            new Column
            {
                Align = Alignment.Stretch,
                Children =
                [
                    new Row(8)
                    {
                        Padding = new(6, 8, 0, 0),
                        Children =
                        [
                            emblem,
                            new Column(2)
                            {
                                Grow = 1,
                                Children =
                                [
                                    new Row(16)
                                    {
                                        Height = 78,
                                        Padding = new(8, 0, 8, 0),
                                        Children = [nameText, reward, claimableReward, claimedReward],
                                    },
                                    new Grid { CellSize = new(134, 172), Justify = Alignment.Stretch, Children = [listView] },
                                ],
                            },
                        ],
                    },
                    new Image("archive/board") { Slices = new(20, 0), Height = 44 },
                ],
            },
        ];
        Observe(vm => ShowReward(vm.State));
    }

    public override void Setup(VM viewModel)
    {
        // The first member alone decides the emblem, by its faction and rarity, so a family is
        // expected to share both. A family without members gets no picture.
        emblem.Picture = viewModel.Items is [var member, ..] ? Pictures.Get($"family/{Icon.NameOf(member.Faction)}-{Icon.NameOf(member.Rarity)}") : null;
        nameText.SetLocalizationKey(viewModel.Name);
        reward.Setup(viewModel.RewardVM);
        listView.Setup(viewModel.Items);
        base.Setup(viewModel);
    }

    /// <summary>Draws a background that ends behind the board.</summary>
    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(0, 0, Size.X, Size.Y - 20, Paints.Fill(background.MultiplyAlpha(context.Alpha)));

    /// <summary>
    /// A promised reward is shown alone, a claimable one with the button beside it, and a claimed
    /// one dimmed with the check mark.
    /// </summary>
    void ShowReward(RewardState state)
    {
        (claimableReward.Active, claimedReward.Active) = (state == RewardState.Claimable, state == RewardState.Claimed);
        reward.Alpha = state == RewardState.Claimed ? .55f : 1;
        // Animated only if the reward is claimed while the player looks.
        if (shownViewModel == ViewModel && state == RewardState.Claimed && IsActiveInTree)
            claimedReward.PunchScale(.5f, .4);
        // Must stay after the comparison above. If a row gets a family that was claimed earlier,
        // the field still holds the previous view model or null, and nothing moves; if the player
        // claims it in this row, both are the same and the check mark punches.
        shownViewModel = ViewModel;
    }
}
