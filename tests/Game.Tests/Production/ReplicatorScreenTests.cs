/*
 * Plays the replicator on a stage without drawn frames: minions are dragged from the list into the
 * glass, buttons are clicked or held, and the first slot is checked afterwards. The constructor
 * gains three minions and opens the replicator screen, whose view model stays the same for the
 * whole test. Most steps begin with Open, which shows the details of the first slot, because the
 * cards and the glass are found there. The helpers look nodes up anew at each call and expect
 * exactly one match.
 */
namespace Brindlefog.Tests;

/// <summary>The replicator, used only with the mouse.</summary>
public sealed class ReplicatorScreenTests : IDisposable
{
    /// <summary>
    /// The point on the canvas where a dropped minion lands in the glass.
    /// </summary>
    static readonly Vector2 glass = new(487, 640);

    readonly TestStage stage = new() { DrawsFrames = false };
    readonly Views views;
    readonly Features features;
    readonly ReplicatorUI.VM screen;

    public ReplicatorScreenTests()
    {
        views = stage.Show(new Views());
        features = new(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views));
        // The last minion has too many shards for a new slot.
        foreach (var (shard, amount) in new[] { (0, 16), (1, 25), (2, 101) })
            features.Avatars.GainSpecificShard(shard, amount);
        var dependencies = new ProductionDependencies(
            features, avatar => new(features.Avatars, avatar, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views),
            new(new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false)), views);
        // The field is set inside the call, so the view model that is shown is the one the tests
        // use and Dispose releases.
        views.NavigateTo(screen = new(dependencies));
        stage.Wait(.5);
    }

    ReplicatorSlot Slot => features.Replicator.Slots[0];

    public void Dispose()
    {
        screen.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    [Theory]
    [InlineData("in", 0, 0)]
    [InlineData("over", 0, null)]
    [InlineData("in, too many shards", 2, null)]
    [InlineData("in and out", 0, null)]
    [InlineData("onto another", 1, 1)]
    public void Only_a_suitable_minion_dropped_into_the_glass_is_selected(string action, int minion, int? selected)
    {
        Open();
        var list = new Vector2(1400, 200);
        // Fills the glass first, so that the second drop has to replace a minion.
        if (action == "onto another")
            Drag(CardOf(0), glass);
        Drag(CardOf(minion), action == "over" ? list : glass);
        // Once selected, the minion is dragged out by its figure in the glass, not by its card in
        // the list.
        if (action == "in and out")
            Drag(stage.Root.FindDescendants<GlassMinion>(onlyActive: true).Single(), list);
        Assert.Empty(stage.Root.FindDescendants<DragPreview>());
        Assert.Equal(selected is { } index ? features.Avatars.AllAvatars[index].Id : null, Slot.SlotAvatar?.Id);
        // A fresh selection stands for one reward card, an empty glass for none.
        Assert.Equal(selected is null ? 0 : 1, Slot.RewardCards);
    }

    [Fact]
    public void Holding_the_plus_button_reaches_the_maximum_number_of_shards_within_two_seconds()
    {
        Open();
        Drag(CardOf(0), glass);
        var (less, more) = (ButtonWithIcon("minus"), ButtonWithIcon("plus"));
        stage.Click(more);
        Assert.Equal(2, Slot.RewardCards);
        // A single click adds one card, while holding the button repeats the step. It has to get
        // from 2 to the maximum of 20 and stop there, even if it is held longer than needed.
        stage.Press(more);
        stage.Wait(2);
        stage.Release();
        Assert.Equal((Slot.MaxSpendAmount, 20), (Slot.AddedSouls, Slot.RewardCards));
        stage.Click(less);
        Assert.Equal(19, Slot.RewardCards);
    }

    [Fact]
    public void Souls_are_paid_after_the_lever_animation_unless_the_screen_was_closed_before()
    {
        Open();
        Drag(CardOf(0), glass);
        var start = ButtonWithText(LC.REPLICATOR_SLOT_BUTTON_START);
        Assert.False(start.IsEnabled);
        // The start button reacts to the currency while the details are open, without being opened
        // again.
        features.Currencies.Souls = 10;
        Assert.True(start.IsEnabled);

        stage.Click(start);
        // Closes the details while the lever is still moving. Nothing may be paid or started then,
        // and the chosen minion is released.
        views.CloseTop();
        stage.Wait(1);
        Assert.Equal((10L, false, null), (features.Currencies.Souls, Slot.IsStarted, Slot.SlotAvatar));

        Open();
        Drag(CardOf(0), glass);
        // The details were opened again, so the button is looked up again. The minion has 16
        // shards, which makes one card cost 4 souls and leaves 6 of 10.
        stage.Click(ButtonWithText(LC.REPLICATOR_SLOT_BUTTON_START));
        stage.Wait(1);
        Assert.Equal((6L, true, true), (features.Currencies.Souls, Slot.IsStarted, views.IsTop(screen)));
        Assert.Equal(ReplicatorSlotUI.State.Running, screen.SlotVMs[0].State);
    }

    [Fact]
    public void The_replicator_shows_the_new_figure_of_a_minion_that_evolves_before_or_while_it_is_copied()
    {
        var minion = features.Avatars.AllAvatars[0];
        Open();
        Drag(CardOf(0), glass);
        stage.Click(stage.Root.FindDescendants<GlassMinion>(onlyActive: true).Single());
        var details = (AvatarDetailedView.VM)views.GetTop()!;
        Evolve();
        Assert.Equal([Figures.Find(minion.Name, 1)], FiguresIn<GlassMinion>());

        features.Currencies.Souls = 10;
        screen.DetailsUiVM!.Replicate();
        // Evolve closes the top view at its end, so the details have to be opened again before the
        // second evolution.
        details.Open();
        Evolve();
        Assert.Equal([Figures.Find(minion.Name, 2)], FiguresIn<ReplicatorSlotUI>());

        void Evolve()
        {
            minion.Evolve(1);
            views.CloseTop();
            stage.Wait(.5);
        }

        // Distinct merges several figures of the same look into one entry. An old figure left
        // beside the new one would still appear as a second entry.
        IEnumerable<FigureLook> FiguresIn<T>() where T : Node => stage.Root.FindDescendants<T>(onlyActive: true)
            .SelectMany(place => place.FindDescendants<FigureNode>()).Select(figure => figure.Figure.Look).Distinct();
    }

    void Open()
    {
        screen.SlotVMs[0].ShowDetails();
        stage.Wait(.5);
    }

    RoundButton ButtonWithIcon(string icon) =>
        stage.Root.FindDescendants<RoundButton>(onlyActive: true).Single(button => button.FindDescendants<Icon>().Single().IconName == icon);

    TextButton ButtonWithText(string key) =>
        stage.Root.FindDescendants<TextButton>(onlyActive: true).Single(button => button.Text == Localizer.L(key));

    AvatarTrainerSmallListItemView CardOf(int minion) => stage.Root
        .FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true)
        .Single(card => card.ViewModel.Avatar.Id == features.Avatars.AllAvatars[minion].Id);

    void Drag(Node item, Vector2 to)
    {
        stage.Drag(item.CanvasCenter, item.CanvasCenter + new Vector2(60, 0), to);
        stage.Release();
        stage.Wait(.6);
    }
}
