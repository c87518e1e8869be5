/*
 * Tests the archive of minions a player has ever owned, from its saved ids to the view models of
 * its screens. Each test works on its own TestGame: Gain and Evolve change what is owned, and
 * Restart shows what survives in the save. The screen tests drive ArchiveUI.VM and
 * ArchiveAvatarUI.VM directly, where Resume plays the part of opening the screen again. Several
 * expectations depend on which values change at once and which only on that occasion.
 */
namespace Brindlefog.Tests;

public class ArchiveTests
{
    readonly TestGame game = new();

    Archive Archive => game.Features.Archive;

    /// <summary>The ids of Pipsling, Dunderpot and Nibknuckle at every evolution step.</summary>
    IReadOnlyList<int> KitchenStaff => game.Config.Archive.Collections[0].Ids;

    /// <summary>The ids of every evolution step.</summary>
    int[] Tonka => [.. Archive.Configs.Where(config => config.Name == "Tonka").Select(config => config.ID)];

    [Fact]
    public void Every_evolution_step_ever_owned_stays_in_the_archive_even_without_the_minion()
    {
        var tonka = game.Gain("Tonka", 1);
        Assert.Equal(Tonka[..1], Archive.Owned);
        tonka.GainShards(99);
        tonka.Evolve(1);
        // The expected ids grow with the evolution: the first one, then two, then the full list
        // after the second Evolve.
        Assert.Equal(Tonka[..2], Archive.Owned);
        tonka.Evolve(1);
        Assert.Equal(Tonka, Archive.Owned);

        // The archive remembers Tonka even in a save without minions.
        var save = new SaveData();
        save.Archive.Owned.AddRange(Archive.Owned);
        Assert.Equal(Tonka, new TestGame(save).Restart().Features.Archive.Owned);
    }

    [Fact]
    public void A_save_without_archive_data_gets_entries_for_all_minions_that_the_player_owns()
    {
        game.Gain("Tonka", 100).Evolve(2);
        // Emptying the list imitates a save from before the archive. The restart has to derive the
        // earlier steps, too, from a minion that is at its last one.
        game.Save.Archive.Owned.Clear();
        Assert.Equal(Tonka, game.Restart().Features.Archive.Owned);
    }

    [Fact]
    public void A_collection_pays_its_reward_once_and_only_when_it_is_complete()
    {
        var counts = new List<int>();
        // Records the count at each notification. The single 1 expected below means that
        // completing the collection notifies once and claiming it does not.
        Archive.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Archive.ClaimableCollectionsCount))
                counts.Add(Archive.ClaimableCollectionsCount);
        };
        var family = Archive.Collections[0];
        GainAll(KitchenStaff.SkipLast(1));
        // One id is still missing, so this claim must have no effect.
        family.Claim();
        Assert.Equal(((KitchenStaff.Count - 1f) / KitchenStaff.Count, false, false), (family.OwnedRatio, family.Claimable, Archive.HasClaimableAchievement()));

        GainAll(KitchenStaff);
        Assert.True(Archive.HasClaimableAchievement());
        var previousDiamonds = game.Currencies.Diamonds;
        family.Claim();
        family.Claim();
        // Claiming only queues the reward; the diamonds arrive when it is taken.
        RewardsTests.TakeAll(game);
        Assert.Equal(previousDiamonds + family.Reward.TotalAmount, game.Currencies.Diamonds);
        // Claimable stays true after the claim, as the collection is still complete. Whether a
        // reward is waiting is told by HasClaimableAchievement.
        Assert.Equal((true, false), (family.Claimable, Archive.HasClaimableAchievement()));
        Assert.Equal([1], counts);

        var restarted = game.Restart();
        restarted.Features.Archive.Collections[0].Claim();
        // The claim is part of the save, so claiming again after a restart queues nothing.
        Assert.Null(restarted.Rewards.NextCurrencyReward);
    }

    [Fact]
    public void Opening_the_archive_again_updates_its_count_and_the_order_of_its_collections()
    {
        var screen = new ArchiveUI.VM(Archive, game.AvatarGenerator, game.Views);
        screen.Resume();
        Assert.Equal($"0/{Archive.Configs.Count()}", screen.OverviewVM.CountText);
        game.Gain("Tonka", 1);
        // This minion can't be won, so the list doesn't show it.
        game.Save.Archive.Owned.Add(game.Config.Avatars.Avatars.First(config => !config.InGameReceivable).ID);
        // The list shows ids from one upwards with three digits, so an id of 7 appears as "008".
        // The entry changes without a Resume.
        Assert.True(screen.OverviewVM.FilteredItems.Single(entry => entry.ID == $"{Tonka[0] + 1:000}").HasOwned);
        screen.Resume();
        // Two ids are owned by now, but the one that can't be won is left out of the count.
        Assert.Equal($"1/{Archive.Configs.Count()}", screen.OverviewVM.CountText);

        screen.ShowCollection();
        Assert.Equal("archive_collection_beast_common", screen.CollectionVM.Items[0].Name);
        GainAll(KitchenStaff);
        // The alert appears as soon as the collection is complete, while its move to the front
        // needs the Resume below.
        Assert.True(screen.ShowCollectionTabAlert);
        screen.Resume();
        Assert.Equal("archive_collection_greenskins_common", screen.CollectionVM.Items[0].Name);
    }

    [Fact]
    public void A_claimed_collection_moves_to_the_end_only_when_the_archive_is_opened_again()
    {
        using var stage = new TestStage { DrawsFrames = false };
        // Real views are needed here, because the test depends on what opening and closing screens
        // does to the view model.
        var views = stage.Show(new Views());
        GainAll(KitchenStaff);
        var screen = new ArchiveUI.VM(Archive, game.AvatarGenerator, views);
        views.NavigateTo(screen);
        screen.ShowCollection();
        var claimed = screen.CollectionVM.Items[0];
        claimed.Claim();
        // Opens the page of a minion, and closes it again.
        claimed.Items[0].ShowDetails();
        views.CloseTop();
        // Returning from a minion's page does not count as opening the archive again, so the
        // claimed collection keeps its place.
        Assert.Equal((claimed, ArchiveCollectionItemUI.RewardState.Claimed, false), (screen.CollectionVM.Items[0], claimed.State, screen.ShowCollectionTabAlert));
        views.CloseTop();
        views.NavigateTo(screen);
        // Reopening builds new items, so the collection is found by its name, and the old item has
        // been disposed.
        Assert.Equal(claimed.Name, screen.CollectionVM.Items[^1].Name);
        Assert.True(claimed.IsDisposed);
    }

    [Fact]
    public void Minion_pages_wrap_around_and_show_the_attack_rate_and_whether_the_minion_is_owned()
    {
        var page = new ArchiveAvatarUI.VM(Archive, game.AvatarGenerator, game.Views);
        // The page starts at the lowest id, so going back wraps around to the highest, and going
        // forward returns.
        page.ShowPrev();
        Assert.Equal(Archive.Configs.Max(config => config.ID), page.Avatar.ID);
        page.ShowNext();
        Assert.Equal((Archive.Configs.Min(config => config.ID), false), (page.Avatar.ID, page.HasOwned));
        game.Gain(page.Avatar.ShardId, 1);
        // Ownership is read again when the page is filled, hence the new call for the same avatar.
        Assert.True(page.ForAvatar(page.Avatar).HasOwned);

        // Attacks per second.
        var rate = page.Stats.Single(stat => stat.Name == LC.AVATARS_STATS_RATE);
        // A cooldown of .4 seconds gives 2.5. Whole numbers have no decimals, and the separator
        // follows the culture of the texts.
        Assert.Equal(string.Format(Localizer.Culture, "{0:0.#}", 1 / page.Avatar.Attack.Cooldown), rate.Value);
    }

    /// <summary>Summoned helpers that can be won have pages, too.</summary>
    [Fact]
    public void Every_minion_page_lists_all_skills_with_their_values()
    {
        var page = new ArchiveAvatarUI.VM(Archive, game.AvatarGenerator, game.Views);
        foreach (var avatar in Archive.Configs)
        {
            page.ForAvatar(avatar);
            // An avatar at step 2 has four evolution specials. Places without a skill are null and
            // are dropped before the rows are checked.
            Assert.Equal(2 * avatar.EvolutionLevel, page.EvolutionSpecials.Count(skill => skill is not null));
            Assert.All(page.EvolutionSpecials.OfType<SkillDescription>().Append(page.Special), skill =>
            {
                Assert.NotEmpty(skill.SkillStatDescriptions);
                Assert.All(skill.SkillStatDescriptions, row => Assert.NotEmpty(row.Value));
            });
        }
    }

    /// <summary>
    /// Gains the minions with these ids and evolves them as far as the ids ask. A config adds at
    /// most one evolution, so the steps of a minion have to come in rising order without gaps.
    /// Steps already reached are not evolved again, so a second call with a longer list only adds
    /// what is missing.
    /// </summary>
    void GainAll(IEnumerable<int> ids)
    {
        foreach (var config in Archive.Configs.Where(config => ids.Contains(config.ID)).ToArray())
        {
            var avatar = game.Gain(config.ShardId, 100);
            if (avatar.EvolutionLevel < config.EvolutionLevel)
                avatar.Evolve(1);
        }
    }
}
