/*
 * Shows a party of minions with their squad signs and a choice between no and yes. The constructor
 * builds the frame once, and Setup fills the party row from the view model.
 */
namespace Brindlefog;

/// <summary>Shows the minions, and below each of them the signs of the squads that it would leave.</summary>
public sealed partial class TavernRemoveFromSquadDialog : Popup<TavernRemoveFromSquadDialog.VM>
{
    readonly Row party = new(40);

    public TavernRemoveFromSquadDialog() : base(LC.TAVERN_UNASIGN_GROUP_TITLE)
    {
        // The frame gets no close handler, which leaves the answer to the two buttons below.
        Frame.CloseClicked = null;
        Frame.Position = new(0, -64);
        // Inserted first, so that the frame's other children lie over the landlord.
        Frame.Insert(0, new Image("tavern/landlord-peek")
        {
            PinnedTo = Anchors.Top, Pivot = new(.5f, 0), Position = new(0, 8), Size = new(420, 210), IgnoresPointer = true,
        });
        Content = new Column(Metrics.Gap)
        {
            Children =
            [
                new DynamicFont(FontStyle.Description, LC.TAVERN_UNASIGN_GROUP_DESCRIPTION)
                {
                    // The text wraps at 680 and may grow as tall as it needs.
                    MaxSize = new(680, float.PositiveInfinity), Horizontal = HorizontalAlignment.Center,
                },
                party,
                new Row(60)
                {
                    Children =
                    [
                        new TextButton(ButtonColor.Red, LC.POPUP_BUTTON_NO, () => ViewModel.Close()) { MinSize = new(340, 0), Sound = ButtonSFX.SoundType.Cancel },
                        new TextButton(ButtonColor.Green, LC.POPUP_BUTTON_YES, () => ViewModel.Confirm()) { MinSize = new(340, 0) },
                    ],
                },
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Assigning Children replaces the columns of an earlier party.
        party.Children = [.. viewModel.Party.Select(CreateMinionColumn)];
    }

    /// <summary>
    /// The row of signs keeps its height of 84 even when it is empty, so the columns stay aligned.
    /// Squad ids from PictureNames.Count upwards are left out: with three pictures, squads 0 and 3
    /// would give one sign.
    /// </summary>
    static Node CreateMinionColumn(AvatarAssignment assignment) => new Column(4)
    {
        Width = Card.DefaultSize.X,
        Children =
        [
            new MissionAvatarCardUI(assignment.Avatar),
            new Row(4)
            {
                Height = 84,
                Justify = Alignment.Center,
                Children =
                [
                    // The squad for the arena has no sign.
                    .. assignment.SquadIds.Where(squad => squad < RaidSquadToggle.PictureNames.Count)
                        .Select(squad => new Image(RaidSquadToggle.PictureNames[squad]) { Size = new(64, 81) }),
                ],
            },
        ],
    };
}
