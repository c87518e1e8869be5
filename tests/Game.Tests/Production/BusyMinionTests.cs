/*
 * Checks that one minion holds one job at a time, both in the game state and on the cards that
 * offer it for work. The test puts Tonka in the raid squad, employs it elsewhere, restarts the
 * game and then tries the kinds of work in turn, expecting the first job to stay the sole one.
 * Employ makes an attempt through the same calls the features offer, Jobs reads the result back
 * from the features, and Cards builds the view models. They share the game field, which the
 * restart replaces.
 */
namespace Brindlefog.Tests;

public class BusyMinionTests
{
    public enum Work { Tavern, Mines, Replicator, Squad }

    TestGame game = new();

    /// <summary>
    /// Read through the field at each use, as is Tonka, so both follow the game that Restart
    /// returns. A reference kept from before would still show the old game.
    /// </summary>
    Features Features => game.Features;

    IAvatar Tonka => game.Avatars.AllAvatars.Single();

    [Theory]
    [InlineData(Work.Tavern)]
    [InlineData(Work.Mines)]
    [InlineData(Work.Replicator)]
    public void A_working_minion_is_shown_as_busy_and_gets_no_second_job_even_after_a_restart(Work work)
    {
        game.Gain(18, 10);
        Features.Dungeon.ForcedUnlock();
        // Tonka starts in the squad, so the first check also proves that taking the new job
        // removes it from there.
        game.Avatars.AddToActiveSquad(Tonka);
        Employ(work);
        Assert.Equal([work], Jobs());

        game = game.Restart();
        Assert.Equal([work], Jobs());
        // The tuple has one flag per kind of work and then CanDrag. For Mines it is (false, true,
        // false, false): the building icon alone is visible and the card can't be dragged.
        Assert.All(Cards(), card => Assert.Equal((work == Work.Tavern, work == Work.Mines, work == Work.Replicator, false),
            (card.MissionIndicatorVM.IsMissionVisible, card.MissionIndicatorVM.IsBuildingVisible, card.MissionIndicatorVM.IsReplicatorVisible, card.CanDrag)));

        foreach (var other in Enum.GetValues<Work>())
        {
            Employ(other);
            Assert.Equal([work], Jobs());
        }
    }

    /// <summary>Tries to give Tonka work in a free slot.</summary>
    void Employ(Work work)
    {
        switch (work)
        {
            case Work.Tavern:
                // Replacing the mission puts another object in the list, so the slot number is
                // kept and the mission is looked up again for the next steps.
                var index = Features.Tavern.Missions.First(mission => !mission.IsStarted).Slot;
                Features.Tavern.ReplaceMissionByFulfillable(index, [Tonka]);
                Features.Tavern.Missions[index].Slots[0].AddAvatar(Tonka);
                Features.Tavern.Missions[index].Start();
                break;
            case Work.Mines:
                Features.Dungeon.Buildings[0].Slots.First(slot => !slot.HasMinion).UpdateSlotAvatar(Tonka);
                break;
            case Work.Replicator:
                var slot = Features.Replicator.Slots.First(slot => !slot.IsStarted);
                // Once the first slot is running, the next free one may still be locked. Unlocking
                // it makes sure that a refusal comes from the busy minion.
                slot.Unlock();
                slot.UpdateSlotAvatar(Tonka);
                slot.Start();
                break;
            default:
                game.Avatars.AddToActiveSquad(Tonka);
                break;
        }
    }

    /// <summary>
    /// A replicator slot counts only once it has started, since choosing a minion there is not yet
    /// a job. Each kind is listed at most once, in the order of the enum, however many places of
    /// that kind hold Tonka.
    /// </summary>
    IEnumerable<Work> Jobs() => new (Work Work, bool HasTonka)[]
    {
        (Work.Tavern, Features.Tavern.ActiveMissions.Any(mission => mission.Party.Contains(Tonka))),
        (Work.Mines, Features.Dungeon.Buildings.Any(room => room.Slots.Any(slot => slot.SlotAvatar?.Avatar == Tonka))),
        (Work.Replicator, Features.Replicator.Slots.Any(slot => slot is { IsStarted: true, SlotAvatar: { } minion } && minion.Avatar == Tonka)),
        (Work.Squad, game.Avatars.RaidAvatars.Contains(Tonka)),
    }.Where(job => job.HasTonka).Select(job => job.Work);

    /// <summary>The minion's card on all screens that could give it work: trainer, tavern, mines and replicator.</summary>
    IEnumerable<AvatarTrainerSmallListItemView.VM> Cards()
    {
        var dependencies = new ProductionDependencies(
            Features, _ => throw new InvalidOperationException("This test opens no details of a minion."), new(new SoundPlayer("", isAudible: false)), game.Views);
        var trainer = new AvatarTrainerUI.VM(game.Avatars, game.Artefacts, game.Currencies, dependencies.DetailsOf, game.Views);
        trainer.Resume();
        // This needs a mission that hasn't started, and it changes the running game: the replaced
        // mission stays in the tavern after the cards have been read.
        var index = Features.Tavern.Missions.First(mission => !mission.IsStarted).Slot;
        Features.Tavern.ReplaceMissionByFulfillable(index, [Tonka]);
        var mission = new TavernDetailsUI.VM(
            Features.Tavern, Features.Tavern.Missions[index], game.Avatars, game.Currencies, dependencies.DetailsOf, game.Views);
        var freeSlot = Features.Dungeon.Buildings[0].Slots.First(slot => !slot.HasMinion);
        return
        [
            trainer.SquadSetupViewModel.RosterViewModels.Single(),
            mission.FilteredMinionsVMs.Single(),
            new BuildingSlotDetailUI.VM(Features.Dungeon.Buildings[0], freeSlot, dependencies).Picker.FilteredItems.Single(),
            new ReplicatorSlotDetailUI.VM(Features.Replicator.Slots[^1], dependencies).Picker.FilteredItems.Single(),
        ];
    }
}
