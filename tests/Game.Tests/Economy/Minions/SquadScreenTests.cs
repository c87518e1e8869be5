/*
 * Drives the trainer's squad editor through simulated mouse and key input, then compares the view
 * models with the views on the stage. The constructor builds one stage, one view stack and one set
 * of features from an empty save, and the tests and helpers share these objects. A test acts, lets
 * stage time pass so that drops and screen changes can finish, and only then asserts. Squad
 * membership is read from `Setup` or from the features, while positions and counts come from the
 * active views.
 */
namespace Brindlefog.Tests;

/// <summary>The trainer's yard, used only with the mouse.</summary>
public sealed class SquadScreenTests : IDisposable
{
    /// <summary>
    /// Number of members that fills a squad. The full field test adds this many first, so the
    /// dragged card is the tenth and has to be refused.
    /// </summary>
    const int SquadSize = 9;

    /// <summary>
    /// Drawing stays off because layout and input are enough here. The shelf test turns it on,
    /// since it reads pixel colours.
    /// </summary>
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly Views views;
    readonly Features features;
    readonly AvatarTrainerUI.VM trainer;

    public SquadScreenTests()
    {
        views = stage.Show(new Views());
        features = new(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views));
        // Gives shard ids 0 to 29 between 10 and 39 shards, so that a squad of nine can be filled
        // and the list still has cards to drag and scroll.
        for (var shard = 0; shard < 30; shard++)
            features.Avatars.GainSpecificShard(shard, 10 + shard);
        // The tests count members from zero, so anything that gaining shards put into a squad is
        // taken out before the view model is created.
        features.Avatars.RemoveFromAllSquads(features.Avatars.AllAvatars);
        trainer = CreateTrainer();
        // Lies below the trainer so that Escape has a screen to return to.
        views.NavigateTo(new EmptyScreen.VM());
        views.NavigateTo(trainer);
        stage.Wait(.3);
    }

    static Vector2 Field => new(370, 300);

    static Vector2 Hut => new(1300, 300);

    SquadSetupUI.VM Setup => trainer.SquadSetupViewModel;

    /// <summary>
    /// Searched anew on each access, because the roster changes with each drop: after one drag it
    /// is the card of another minion. `Single` also fails if the card has no active view or two of
    /// them.
    /// </summary>
    AvatarTrainerSmallListItemView FirstCard =>
        stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).Single(card => card.ViewModel == Setup.RosterViewModels[0]);

    /// <summary>
    /// Disposes in reverse order of creation: the trainer uses the features, and the features use
    /// views that live on the stage.
    /// </summary>
    public void Dispose()
    {
        trainer.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    /// <summary>
    /// The number is the expected squad size at the end. A refused card leaves the nine members
    /// that were there before, and an aborted or misplaced drag leaves none.
    /// </summary>
    [Theory]
    [InlineData("onto the field", 1)]
    [InlineData("onto a full field", SquadSize)]
    [InlineData("back into the hut", 0)]
    [InlineData("onto the currency bar", 0)]
    [InlineData("up", 0)]
    [InlineData("until Escape", 0)]
    [InlineData("until the window loses the pointer", 0)]
    public void A_dragged_card_always_ends_up_in_either_the_squad_or_the_list(string where, int members)
    {
        if (where == "onto a full field")
            foreach (var avatar in features.Avatars.AllAvatars.Take(SquadSize).ToArray())
                features.Avatars.AddToActiveSquad(avatar);
        // Lets the views take up the squads filled above before the position of the first card is
        // measured.
        stage.Step();
        var (start, aside) = (FirstCard.CanvasCenter, FirstCard.CanvasCenter - new Vector2(60, 0));
        if (where == "up")
            stage.Drag(start, start + new Vector2(0, 200));
        else
            stage.Drag(start, aside, where switch { "back into the hut" => Hut, "onto the currency bar" => new(1500, 1050), _ => Field });
        // The button is still down at this point. A vertical drag scrolls the list and so has no
        // preview, while the other drags show exactly one.
        Assert.Equal(where == "up" ? 0 : 1, stage.Root.FindDescendants<DragPreview>().Count());

        // Both interruptions happen in mid-drag, so the release that follows comes when the drag
        // is already over and must not drop the card a second time.
        if (where == "until Escape")
            stage.PressKey(Key.Escape);
        if (where == "until the window loses the pointer")
            stage.Stage.Pointer.Cancel();
        stage.Release();
        stage.Wait(.5);
        // Escape has left the trainer, and the checks below count active views, so its screen must
        // be on top again.
        if (where == "until Escape")
            views.NavigateTo(trainer);
        stage.Step();

        Assert.Empty(stage.Root.FindDescendants<DragPreview>());
        Assert.Empty(stage.Root.FindDescendants<DragPlaceholder>(onlyActive: true));
        Assert.Equal(members, Setup.SquadViewModels.Count);
        // A card lost between squad and list would make this distinct count smaller than the
        // number of avatars.
        Assert.Equal(features.Avatars.AllAvatars.Count, Setup.SquadViewModels.Concat(Setup.RosterViewModels).Distinct().Count());
        Assert.Equal(members, stage.Root.FindDescendants<SquadMemberView>(onlyActive: true).Count());
        // Only a refused drop is explained.
        Assert.Equal(
            where == "onto a full field",
            stage.Root.FindDescendants<SpeechBubble>(onlyActive: true).Any(bubble => bubble.Text == Localizer.L(LC.AVATARS_SQUAD_FULL)));
    }

    [Fact]
    public void Squad_members_stand_in_the_order_of_the_squad_wherever_they_were_dropped()
    {
        // The places run from right to left and from y 200 to 400: (570, 200), (370, 300), (170,
        // 400). If the drop point decided where a member stands, both the order and the common
        // height would be wrong.
        foreach (var place in new[] { Field + new Vector2(200, -100), Field, Field + new Vector2(-200, 100) })
        {
            stage.Drag(FirstCard.CanvasCenter, FirstCard.CanvasCenter - new Vector2(60, 0), place);
            stage.Release();
            stage.Wait(.6);
        }
        AssertOrder(3);

        // Removes the first member, so the two others have to stay in order and on one line
        // without it.
        features.Avatars.RemoveFromActiveSquad(Setup.SquadViewModels[0].Avatar);
        stage.Wait(.6);
        AssertOrder(2);

        void AssertOrder(int count)
        {
            // Sorts the views by their horizontal position and compares that with the order of the
            // view models. Heights are rounded, so fractions of a unit don't count as a second
            // row.
            var members = stage.Root.FindDescendants<SquadMemberView>(onlyActive: true).OrderBy(member => member.CanvasCenter.X).ToList();
            Assert.Equal(count, members.Count);
            Assert.Single(members.Select(member => MathF.Round(member.CanvasCenter.Y)).Distinct());
            Assert.Equal(Setup.SquadViewModels, members.Select(member => member.ViewModel));
        }
    }

    [Fact]
    public void The_squad_that_was_selected_last_is_used_for_raids()
    {
        var first = Setup.RosterViewModels[0].Avatar;
        DragToField(FirstCard);

        stage.Click(stage.Root.FindDescendants<RaidSquadToggle>().ElementAt(1));
        stage.Wait(.3);
        Assert.Empty(Setup.SquadViewModels);
        Assert.Equal(1, features.Avatars.RaidSquadIndex);
        // The roster of the second squad starts with the same minion again, as the next assertion
        // shows, so one avatar is now a member of two squads.
        DragToField(FirstCard);
        Assert.Equal([first], features.Avatars.RaidAvatars);
        Assert.Equal(1, features.Avatars.RaidSquadIndex);

        // The squad is emptied again, and the locked one can't be selected.
        stage.Drag(stage.Root.FindDescendants<SquadMemberView>().Single(), stage.Root.FindDescendants<MinionFilterUI>().Single());
        stage.Wait(.5);
        stage.Click(stage.Root.FindDescendants<RaidSquadToggle>().ElementAt(3));
        Assert.Empty(features.Avatars.RaidAvatars);
        // Going back to the first squad shows that emptying the second one did not take the minion
        // out of it.
        stage.Click(stage.Root.FindDescendants<RaidSquadToggle>().First());
        Assert.Equal([first], features.Avatars.RaidAvatars);
    }

    /// <summary>The trainer's yard shows the squad that raids, and the arena's screen the one of the arena.</summary>
    [Fact]
    public void The_selected_squad_is_still_shown_after_visits_to_a_minion_screen_and_the_arena()
    {
        stage.Click(stage.Root.FindDescendants<RaidSquadToggle>().ElementAt(1));
        stage.Wait(.3);
        Assert.Contains(stage.Root.FindDescendants<SpeechBubble>(onlyActive: true), bubble => bubble.Text == Localizer.L(LC.AVATARS_SQUAD_RAIDS_NOW));
        // A click without a movement opens the minion's own screen instead of starting a drag.
        stage.Click(FirstCard);
        stage.Wait(.5);
        Assert.IsType<AvatarDetailedView.VM>(views.GetTop());
        stage.PressKey(Key.Escape);
        stage.Wait(.5);
        var raider = Setup.RosterViewModels[0].Avatar;
        DragToField(FirstCard);

        // This trainer follows the arena's squad index instead of the default, which is why it
        // offers no toggles for raid squads.
        var arena = CreateTrainer(() => features.Avatars.PvPSquadIndex);
        views.NavigateTo(arena);
        stage.Wait(.5);
        Assert.Empty(stage.Root.FindDescendants<RaidSquadToggle>(onlyActive: true));
        // Takes the second card, not the first, so that a mix-up of the raid squad and the arena
        // squad shows in the final assertions.
        var gladiator = arena.SquadSetupViewModel.RosterViewModels[1].Avatar;
        DragToField(stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).Single(card => card.ViewModel.Avatar == gladiator));
        stage.PressKey(Key.Escape);
        stage.Wait(.5);

        Assert.Same(trainer, views.GetTop());
        Assert.Equal([raider], Setup.SquadViewModels.Select(card => card.Avatar));
        Assert.Equal([raider], features.Avatars.RaidAvatars);
        Assert.Equal([gladiator], features.Avatars.PvPAvatars);
        arena.Dispose();
    }

    [Fact]
    public void The_list_keeps_its_scroll_position_after_a_visit_to_a_minion_screen()
    {
        var list = stage.Root.FindDescendants<CardList<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM>>().First();
        list.Offset = new(0, 500);
        stage.Step();
        stage.Click(new Vector2(1300, 500));
        stage.Wait(.5);
        Assert.IsType<AvatarDetailedView.VM>(views.GetTop());
        stage.PressKey(Key.Escape);
        stage.Wait(.5);
        // The list object is the one found before the visit, so this also proves that the screen
        // came back with its offset instead of starting at the top.
        Assert.Equal((trainer, 500f), (views.GetTop(), list.Offset.Y));
    }

    [Theory]
    // The last pixels of the first shelf at the upper edge, and a shelf far down.
    [InlineData(0, 315)]
    [InlineData(70, 10_800)]
    public void Shelves_scroll_with_their_artefacts(int index, float offset)
    {
        for (var seed = 0; seed < 80; seed++)
            features.Artefacts.GainArtefact(features.Artefacts.GenerateRandomArtefact(seed)!);
        trainer.ShowArtefacts();
        stage.DrawsFrames = true;
        stage.Wait(.5);
        var list = stage.Root.FindDescendants<CardList<ArtefactWithCardView, ArtefactWithCardView.VM>>().Single();

        Assert.Equal(GetShelfColor(0, 0), GetShelfColor(index, offset));

        // Reads the pixel at a fixed distance from the card's own corner. The colour can only
        // match the unscrolled reference if the shelf has moved exactly as far as the card.
        SKColor GetShelfColor(int cardIndex, float scrolled)
        {
            list.Offset = new(0, scrolled);
            stage.Step(2);
            var card = list.GetCard(trainer.SquadArtefactViewModel.ArtefactViewModels[cardIndex]);
            return stage.ColorAt(card.LocalToCanvas(card.Bounds.Min + new Vector2(5, 14)));
        }
    }

    /// <summary>Drags sideways first, because a vertical drag scrolls the list.</summary>
    void DragToField(AvatarTrainerSmallListItemView card)
    {
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), Field);
        stage.Release();
        stage.Wait(.5);
    }

    AvatarTrainerUI.VM CreateTrainer(Func<int>? getSquadIndex = null) => new(
        features.Avatars, features.Artefacts, features.Currencies,
        avatar => new(features.Avatars, avatar, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views),
        views, getSquadIndex: getSquadIndex);

    /// <summary>The screen below the tested ones.</summary>
    sealed class EmptyScreen : View<EmptyScreen.VM>
    {
        [VMView<EmptyScreen>]
        public sealed class VM : ViewModel;
    }
}
