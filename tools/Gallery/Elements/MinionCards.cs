/*
 * Builds a stage with two halves: a field of six example cards under a drop highlight, and a
 * picker that lists the sample minions. One drag controller ties them together, as it makes each
 * card of the picker draggable and knows the highlight as a target. Use then drags a card from the
 * picker towards the field and does not release it, so the picture shows the drag in progress.
 */
namespace Gallery;

/// <summary>The small card of a minion in all its states, the list to choose from, and a drag with preview, placeholder and drop target.</summary>
sealed class MinionCards() : Entry("Elements")
{
    public override Node Create()
    {
        var avatars = SampleMinions.Fill(new SampleShell().Features);
        var stage = new Node { PinnedTo = Anchors.Fill };
        var highlight = new DropHighlight { PinnedTo = Anchors.Fill };
        DragDropController<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> controller = new(stage, () => new());
        controller.AddHighlight(highlight, _ => true);
        // The controller has to exist before the picker, because the picker's factory hands each
        // new card to it. The example cards in the field are made elsewhere and stay fixed.
        var picker = new MinionPicker(() => controller.MakeDraggable(new()));
        var field = new Panel { Width = 620, Children = [new WrappingRow(40) { Children = CreateCards(avatars) }, highlight] };
        var drop = new DropUI();
        drop.AddDropBehaviour(highlight);
        field.Add(drop);
        stage.Children =
        [
            new NightSky(),
            new Row(Metrics.Gap)
            {
                PinnedTo = Anchors.Fill, Padding = new(30), Align = Alignment.Stretch,
                Children = [field, new Panel { Grow = 1, Padding = new(20), Children = [picker] }],
            },
        ];

        var filter = new MinionFilterUI.VM(new(SortType.Usability, AvatarType.All, AvatarFaction.All));
        picker.Filter.Setup(filter);
        // The filter works on view models here, so it needs the selector to reach the minion
        // inside each one.
        picker.Cards.Setup(filter.FilterAndSort(avatars.Select(avatar => new AvatarTrainerSmallListItemView.VM(avatar)), item => item.Avatar));
        return stage;
    }

    /// <summary>An ordinary minion, a busy one, one that isn't recruited yet, one with too many shards, one about to evolve, and a fully evolved one.</summary>
    static Node[] CreateCards(IReadOnlyList<IAvatar> avatars)
    {
        // First and Last throw if no sample minion matches, so the sample data must cover each of
        // these states. The fourth card differs from the first only if there are at least two
        // ordinary minions.
        IAvatar[] examples =
        [
            avatars.First(IsOrdinary), avatars.First(avatar => !avatar.IsAvailable), avatars.First(avatar => !avatar.IsRecruitable),
            avatars.Last(IsOrdinary), avatars.First(avatar => avatar.CanEvolve), avatars.First(avatar => avatar.MaxEvolutionStepReached),
        ];
        // ToArray is needed. A lazy query would create new cards each time it is enumerated, and
        // the flag set below would be lost with the old ones.
        var shown = examples.Select(avatar =>
        {
            var item = new AvatarTrainerSmallListItemView();
            item.Setup(new(avatar));
            return item;
        }).ToArray();
        // Index 3 is the last ordinary minion. The flag is set on the inner card after Setup, not
        // through the minion's data.
        shown[3].FindDescendants<MinionCard>().Single().HasTooManyShards = true;
        return shown;

        static bool IsOrdinary(IAvatar avatar) => avatar is { IsRecruitable: true, IsAvailable: true, CanEvolve: false, MaxEvolutionStepReached: false };
    }

    public override void Use(TestStage stage, Node shown)
    {
        // Indexes 0 to 5 are the example cards in the field, which comes first in the row, so 6 is
        // the first card in the picker. Change this number when an example is added or removed.
        var card = shown.FindDescendants<AvatarTrainerSmallListItemView>().ElementAt(6);
        var target = shown.FindDescendants<DropHighlight>().First().CanvasCenter - new Vector2(200, 400);
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), target);
    }
}
