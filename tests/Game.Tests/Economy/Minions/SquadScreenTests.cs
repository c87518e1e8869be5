namespace Brindlefog.Tests;

/// <summary>The trainer's yard, with the mouse alone.</summary>
public sealed class SquadScreenTests : IDisposable
{
    const int SquadSize = 9;

    readonly TestStage stage = new() { IsWatched = false };
    readonly Views views;
    readonly Features features;
    readonly AvatarTrainerUI.VM trainer;

    public SquadScreenTests()
    {
        views = stage.Show(new Views());
        features = new(ShippedConfiguration.Whole, new SaveData(), FeatureSurroundings.Offline(views));
        for (var shard = 0; shard < 30; shard++)
            features.Avatars.GainSpecificShard(shard, 10 + shard);
        features.Avatars.RemoveFromAllSquads(features.Avatars.AllAvatars);
        trainer = new(
            features.Avatars, features.Artefacts, features.Currencies,
            avatar => new(features.Avatars, avatar, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views), views);
        views.NavigateTo(new Porch.VM());
        views.NavigateTo(trainer);
        stage.Wait(.3);
    }

    static Vector2 Field => new(370, 300);

    static Vector2 Hut => new(1300, 300);

    SquadSetupUI.VM Setup => trainer.SquadSetupViewModel;

    AvatarTrainerSmallListItemView FirstCard => stage.Root.FindBelow<AvatarTrainerSmallListItemView>(onlyActive: true).Single(card => card.ViewModel == Setup.RosterViewModels[0]);

    PillowButton Offer => stage.Root.FindBelow<PillowButton>().Single(button => button.Label.Text == Localizer.L(LC.AVATARS_SQUAD_CATCH_UP));

    public void Dispose()
    {
        trainer.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    [Theory]
    [InlineData("onto the field", 1)]
    [InlineData("onto a full field", SquadSize)]
    [InlineData("back into the hut", 0)]
    [InlineData("onto the purse", 0)]
    [InlineData("up", 0)]
    [InlineData("until Escape", 0)]
    [InlineData("until the window loses the pointer", 0)]
    public void A_card_that_is_dragged_about_is_in_one_place_afterwards(string where, int members)
    {
        if (where == "onto a full field")
            foreach (var avatar in features.Avatars.AllAvatars.Take(SquadSize).ToArray())
                features.Avatars.AddToActiveSquad(avatar);
        stage.Step();
        var (start, aside) = (FirstCard.CanvasCenter, FirstCard.CanvasCenter - new Vector2(60, 0));
        if (where == "up")
            stage.Drag(start, start + new Vector2(0, 200));
        else
            stage.Drag(start, aside, where switch { "back into the hut" => Hut, "onto the purse" => new(1500, 1050), _ => Field });
        Assert.Equal(where == "up" ? 0 : 1, stage.Root.FindBelow<Ghost>().Count());

        if (where == "until Escape")
            stage.PressKey(Key.Escape);
        if (where == "until the window loses the pointer")
            stage.Stage.Pointer.Lose();
        stage.Release();
        stage.Wait(.5);
        if (where == "until Escape")
            views.NavigateTo(trainer);
        stage.Step();

        Assert.Empty(stage.Root.FindBelow<Ghost>());
        Assert.Empty(stage.Root.FindBelow<Gap>(onlyActive: true));
        Assert.Equal(members, Setup.SquadViewModels.Count);
        Assert.Equal(features.Avatars.AllAvatars.Count, Setup.SquadViewModels.Concat(Setup.RosterViewModels).Distinct().Count());
        Assert.Equal(members, stage.Root.FindBelow<SquadMemberView>(onlyActive: true).Count());
        // A refusal needs a word.
        Assert.Equal(where == "onto a full field", stage.Root.FindBelow<SpeechBubble>(onlyActive: true).Any(words => words.Text == Localizer.L(LC.AVATARS_SQUAD_FULL)));
    }

    [Fact]
    public void Two_squads_are_put_together_and_the_last_one_goes_to_the_raids()
    {
        var first = Setup.RosterViewModels[0].Avatar;
        stage.Drag(FirstCard.CanvasCenter, FirstCard.CanvasCenter - new Vector2(60, 0), Field);
        stage.Release();
        stage.Wait(.5);

        stage.Click(stage.Root.FindBelow<RaidSquadToggle>().ElementAt(1));
        stage.Wait(.3);
        Assert.Empty(Setup.SquadViewModels);
        Assert.Equal(0, features.Avatars.RaidSquadIndex);
        stage.Drag(FirstCard.CanvasCenter, FirstCard.CanvasCenter - new Vector2(60, 0), Field);
        stage.Release();
        stage.Wait(.5);
        Assert.Equal([first], features.Avatars.RaidAvatars);
        Assert.Equal(1, features.Avatars.RaidSquadIndex);

        // Out again, and nobody was in the way of the locked squad.
        stage.Drag(stage.Root.FindBelow<SquadMemberView>().Single(), stage.Root.FindBelow<MinionFilterUI>().Single());
        stage.Wait(.5);
        stage.Click(stage.Root.FindBelow<RaidSquadToggle>().ElementAt(3));
        Assert.Empty(features.Avatars.RaidAvatars);
        stage.Click(stage.Root.FindBelow<RaidSquadToggle>().First());
        Assert.Equal([first], features.Avatars.RaidAvatars);
    }

    [Theory]
    [InlineData(15, 10)]
    [InlineData(4, 4)]
    [InlineData(0, 0)]
    public void One_click_brings_a_squad_back_to_its_levels_before_the_reset_as_far_as_the_gold_reaches(int affordable, int level)
    {
        long CostOf(int steps) => 2 * features.Avatars.AvatarGenerator.Costs.Levels.Take(steps).Sum(step => step.NormalUpgradeCost.Amount);
        IAvatar[] squad = [.. features.Avatars.AllAvatars.Take(2)];
        foreach (var minion in squad)
        {
            features.Avatars.AddToActiveSquad(minion);
            minion.UpgradeHealth(10);
        }
        features.Currencies.Gold = CostOf(affordable);
        stage.Step();
        Assert.False(Offer.IsActive);

        features.Avatars.Reset();
        trainer.Resume();
        stage.Step();
        if (Offer.IsActive)
            stage.Click(Offer);
        stage.Wait(1);
        Assert.All(squad, minion => Assert.Equal(level, minion.HealthUpgradeLevel));
        Assert.Equal(CostOf(affordable) - CostOf(level), features.Currencies.Gold);
        Assert.False(Offer.IsActive);
    }

    [Fact]
    public void After_a_look_at_a_minion_the_list_stands_where_it_stood()
    {
        var list = stage.Root.FindBelow<CardList<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM>>().First();
        list.Offset = new(0, 500);
        stage.Step();
        stage.Click(new Vector2(1300, 500));
        stage.Wait(.5);
        Assert.IsType<AvatarDetailedView.VM>(views.GetTop());
        stage.PressKey(Key.Escape);
        stage.Wait(.5);
        Assert.Equal((trainer, 500f), (views.GetTop(), list.Offset.Y));
    }

    [Fact]
    public void A_squad_is_looked_through_without_a_way_back_between_two_minions()
    {
        foreach (var avatar in features.Avatars.AllAvatars.Take(3).ToArray())
            features.Avatars.AddToActiveSquad(avatar);
        Setup.ShowDetails(Setup.SquadViewModels[1]);
        ((AvatarDetailedView.VM)views.GetTop()!).ShowArtefacts();
        List<IAvatar> seen = [];
        for (var i = 0; i < 3; i++)
        {
            stage.Wait(.2);
            stage.PressKey(Key.Right);
            stage.Step();
            seen.Add(Assert.IsType<AvatarDetailedView.VM>(views.GetTop()).Avatar);
        }
        Assert.Equal([2, 0, 1], seen.Select(avatar => Setup.SquadViewModels.ToList().FindIndex(card => card.Avatar == avatar)));
        Assert.Equal(AvatarDetailedView.Tab.Artefacts, ((AvatarDetailedView.VM)views.GetTop()!).OpenTab);
        stage.PressKey(Key.Escape);
        stage.Wait(.3);
        Assert.Same(trainer, views.GetTop());
    }

    /// <summary>Where one comes from.</summary>
    sealed class Porch : View<Porch.VM>
    {
        [VMView<Porch>]
        public sealed class VM : ViewModel;
    }
}
