namespace Brindlefog.Tests;

public class BusyMinionTests
{
    public enum Work { Tavern, Mines, Replicator, Squad }

    TestGame game = new();

    Features Game => game.Features;

    IAvatar Tonka => game.Avatars.AllAvatars.Single();

    [Theory]
    [InlineData(Work.Tavern)]
    [InlineData(Work.Mines)]
    [InlineData(Work.Replicator)]
    public void A_working_minion_is_shown_as_busy_and_gets_no_second_job_even_after_a_restart(Work work)
    {
        game.Gain(18, 10);
        Game.Dungeon.ForcedUnlock();
        game.Avatars.AddToActiveSquad(Tonka);
        Employ(work);
        Assert.Equal([work], Jobs());

        game = game.Restart();
        Assert.Equal([work], Jobs());
        Assert.All(Cards(), card => Assert.Equal((work == Work.Tavern, work == Work.Mines, work == Work.Replicator, false),
            (card.MissionIndicatorVM.IsMissionVisible, card.MissionIndicatorVM.IsBuildingVisible, card.MissionIndicatorVM.IsReplicatorVisible, card.CanDrag)));

        foreach (var other in Enum.GetValues<Work>())
        {
            Employ(other);
            Assert.Equal([work], Jobs());
        }
    }

    /// <summary>Tries to give Tonka work, in a place where nobody works yet.</summary>
    void Employ(Work work)
    {
        switch (work)
        {
            case Work.Tavern:
                var place = Game.Tavern.Missions.First(mission => !mission.IsStarted).Slot;
                Game.Tavern.ReplaceMissionByFulfillable(place, [Tonka]);
                Game.Tavern.Missions[place].Slots[0].AddAvatar(Tonka);
                Game.Tavern.Missions[place].Start();
                break;
            case Work.Mines:
                Game.Dungeon.Buildings[0].Slots.First(slot => !slot.HasMinion).UpdateSlotAvatar(Tonka);
                break;
            case Work.Replicator:
                var slot = Game.Replicator.Slots.First(slot => !slot.IsStarted);
                slot.Unlock();
                slot.UpdateSlotAvatar(Tonka);
                slot.Start();
                break;
            default:
                game.Avatars.AddToActiveSquad(Tonka);
                break;
        }
    }

    IEnumerable<Work> Jobs() => new (Work Work, bool IsDone)[]
    {
        (Work.Tavern, Game.Tavern.ActiveMissions.Any(mission => mission.Party.Contains(Tonka))),
        (Work.Mines, Game.Dungeon.Buildings.Any(room => room.Slots.Any(slot => slot.SlotAvatar?.Avatar == Tonka))),
        (Work.Replicator, Game.Replicator.Slots.Any(slot => slot is { IsStarted: true, SlotAvatar: { } minion } && minion.Avatar == Tonka)),
        (Work.Squad, game.Avatars.RaidAvatars.Contains(Tonka)),
    }.Where(job => job.IsDone).Select(job => job.Work);

    /// <summary>The minion's card in the trainer's yard, at a mission, and in the choice of workers and of models for copies.</summary>
    IEnumerable<AvatarTrainerSmallListItemView.VM> Cards()
    {
        var dependencies = new ProductionDependencies(
            Game, _ => throw new InvalidOperationException("Nobody looks at a minion here."), new(new SoundPlayer("", isAudible: false)), game.Views);
        var yard = new AvatarTrainerUI.VM(game.Avatars, game.Artefacts, game.Currencies, dependencies.DetailsOf, game.Views);
        yard.Resume();
        var place = Game.Tavern.Missions.First(mission => !mission.IsStarted).Slot;
        Game.Tavern.ReplaceMissionByFulfillable(place, [Tonka]);
        var free = Game.Dungeon.Buildings[0].Slots.First(slot => !slot.HasMinion);
        return
        [
            yard.SquadSetupViewModel.RosterViewModels.Single(),
            new TavernDetailsUI.VM(Game.Tavern, Game.Tavern.Missions[place], game.Avatars, game.Currencies, dependencies.DetailsOf, game.Views).FilteredMinionsVMs.Single(),
            new BuildingSlotDetailUI.VM(Game.Dungeon.Buildings[0], free, dependencies).Picker.FilteredItems.Single(),
            new ReplicatorSlotDetailUI.VM(Game.Replicator.Slots[^1], dependencies).Picker.FilteredItems.Single(),
        ];
    }
}
