/*
 * Checks in every language that texts fit their space, on the screens of the gallery and on others
 * that it doesn't show completely. The tests load the texts of a language, build screens from
 * sample or shipped data, let them settle on a stage that draws no frames, and search them with
 * TextCheck. Tests over many gallery entries run in parallel through ForAll and collect their
 * faults, so that one run reports all of them. The loaded texts are static, so they have to be
 * loaded before any screen is created and must not change while screens are in use.
 */
using System.Collections.Concurrent;
using Gallery;

namespace Brindlefog.Tests;

/// <summary>
/// All tests of this collection run one after another, because each of them replaces the texts that
/// the whole process uses.
/// </summary>
[Collection(TextsFixture.Name)]
public sealed class ReadableTextsTests : IDisposable
{
    /// <summary>Seconds in which moving texts must have reached their final positions.</summary>
    const double MaxSettleTime = 3;

    /// <summary>Overviews for developers, without texts for players.</summary>
    static readonly HashSet<string> developerEntries = ["cards", "minions", "states", "text-styles", "skills-one", "skills-two", "skills-three", "skills-four"];

    /// <summary>Screens with smaller text: all films at once, and artefacts with generated names.</summary>
    static readonly HashSet<string> entriesWithSmallText =
        ["films", "artefact-cards", "artefact-wrapped", "artefact-unwrapped", "artefact-of-many-talents", "artefact-forge", "minion-artefacts"];

    /// <summary>One window of each aspect ratio, because the size doesn't change a layout.</summary>
    static readonly (int Width, int Height)[] windows = [(1280, 720), (1280, 800), (800, 600)];

    /// <summary>
    /// Writes its files to a temporary folder, which Dispose deletes after each case.
    /// </summary>
    readonly LanguageTaggedTexts texts = new();

    public void Dispose()
    {
        texts.Dispose();
        // The loaded texts outlive this instance, so English is restored for the tests that
        // follow.
        Sample.LoadTexts("en");
    }

    public static TheoryData<string> Languages => [.. LanguageTaggedTexts.Languages];

    /// <summary>Creates all entries in another language first, because a text could be kept from then, for example in a static field.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void All_texts_in_the_gallery_fit_their_space_and_change_with_the_language(string language)
    {
        // The lessons are pictures without texts.
        var entries = Entry.FindAll().Where(entry => entry.Kind != "Tutorial" && !developerEntries.Contains(entry.Name)).ToList();
        // Any other language will do for the first pass, so English is preceded by German and all
        // others by English.
        Sample.LoadTexts(language == "en" ? "de" : "en", texts.Folder);
        // Only creates and shows the screens, without checking them. ForAll returns when all are
        // done, so the next language is never loaded while a screen is still being built.
        ForAll(entries, (stage, entry) => stage.Show(entry.Create()));

        Sample.LoadTexts(language, texts.Folder);
        // Filled by several threads at once. The faults are sorted before they are reported,
        // because their order depends on the timing.
        var faults = new ConcurrentBag<string>();
        ForAll(entries, (stage, entry) =>
        {
            var node = stage.Show(entry.Create());
            entry.Use(stage, node);
            // Waits at least a second, or longer for entries whose content appears later.
            stage.Wait(Math.Max(1, entry.ScreenshotDelay));
            foreach (var (width, height) in windows)
            {
                stage.Window.Resize(width, height);
                stage.Step(2);
                // In a narrower window some screens are scaled down as a whole.
                var smallest = (width, height) == windows[0] && !entriesWithSmallText.Contains(entry.Name) ? Metrics.MinTextSize : 0;
                // A fault counts only if it is still there after the settle time, since a text
                // that is moving may stick out for a moment.
                var deadline = stage.Loop.RealTime + MaxSettleTime;
                var windowFaults = TextCheck.FindFaults(stage.Stage, smallest);
                // Checks again every quarter of a second and stops at the first check without
                // faults. A text that fits after half a second costs two more checks, and only a
                // real fault takes the full three seconds.
                while (windowFaults.Count > 0 && stage.Loop.RealTime < deadline)
                {
                    stage.Wait(.25);
                    windowFaults = TextCheck.FindFaults(stage.Stage, smallest);
                }
                foreach (var fault in windowFaults)
                    faults.Add($"{entry.Name}, {width}x{height}: {fault.ReplaceLineEndings(" ")}");
            }
            // Done once per entry, after all windows, since the language of a text doesn't depend
            // on the size.
            foreach (var fault in LanguageTaggedTexts.FindTextsInOtherLanguages(stage.Stage.Root, language))
                faults.Add($"{entry.Name}: {fault.ReplaceLineEndings(" ")}");
        });
        Assert.True(faults.IsEmpty, string.Join(Environment.NewLine, faults.Order()));
    }

    /// <summary>The date decides which event runs and which is announced.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void The_texts_of_every_event_fit_while_it_runs_and_while_it_is_announced(string language)
    {
        Sample.LoadTexts(language);
        var raids = ShippedConfiguration.Shared.Raids;
        // Each pass moves the clock on by one event, so every event has its turn.
        for (var period = 1; period <= raids.EventRaids.Count; period++)
        {
            // Hours and minutes take more space than days.
            var now = GameTime.ReleaseDate.AddSeconds(period * raids.GeneralConfig.EventRaidDuration).AddHours(-22.8);
            // The clock stands still 22.8 hours before the end of a period, so a countdown to that
            // moment reads 22 hours and 48 minutes however long the stage waits.
            var shell = new SampleShell(server: new(), change: dependencies => dependencies with { Now = () => now });
            using var stage = new TestStage(1280, 720) { DrawsFrames = false };
            stage.Show(shell.Show(new EventRaidVM(shell.Raids(), shell.Features.EventRaidLeaderboard)));
            stage.Wait(4);
            Assert.Empty(TextCheck.FindFaults(stage.Stage, Metrics.MinTextSize));
        }
    }

    /// <summary>The gallery shows only one guild quest and the daily quests of one day. Each weekday has its own theme.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void The_texts_of_all_guild_tasks_and_daily_quests_fit_their_notes(string language)
    {
        Sample.LoadTexts(language);
        using var stage = new TestStage(1280, 720) { DrawsFrames = false };
        var config = ShippedConfiguration.Shared;
        var guild = new SampleShell(server: new()).Features;
        // Puts up to nine tasks on a screen, and the last screen may have fewer.
        foreach (var tasks in config.Guilds.QuestsConfig.GlobalTaskPool.Chunk(9))
        {
            var notes = tasks.Select((task, index) =>
            {
                var note = new GuildQuestTaskUI(guild.Avatars);
                // Every task gets the first reward of the pool, because only the texts of the
                // tasks vary here.
                note.Setup(new(new(new(index, task, config.Guilds.QuestsConfig.GlobalRewardPool[0]), new(index)), guild.Guilds.QuestService, rewardModifier: 1));
                return note;
            });
            // The notes are created here, when the lazy query is spread into the children.
            // Enumerating it a second time would create them again.
            Check(new WrappingRow(0) { PinnedTo = Anchors.Fill, Children = [.. notes] });
        }

        IReadOnlyList<DailyQuestConfig> quests =
            [.. config.DailyQuests.StarterDailyQuests, .. config.DailyQuests.GuaranteedDailyQuests, .. config.DailyQuests.DailyQuestPool];
        var save = new SampleShell().Features.Save;
        // Seven days in a row include each weekday once, and with it each theme.
        for (var day = 0; day < 7; day++)
        {
            var begin = GameTime.ReleaseDate.Date.AddDays(100 + day);
            save.DailyQuests.CreatedAt = GameTime.ToUnixTime(GameTime.ReleaseDate);
            // The day ends 24 hours after it begins, and the clock below is set to one hour after
            // the beginning, so the quests set here belong to the current day.
            save.DailyQuests.CurrentDayEndTime = GameTime.ToUnixTime(begin.AddDays(1));
            // Each day takes the next group of quests and starts again at the front when the list
            // is used up. With three quests a day, day 2 would take the indexes 6, 7 and 8.
            save.DailyQuests.ActiveQuests =
            [
                .. Enumerable.Range(day * DailyQuests.QuestsPerDay, DailyQuests.QuestsPerDay).Select(index => quests[index % quests.Count])
                    .Select(quest => new DailyQuestData { Id = quest.Id, Statistic = quest.TargetStatistic, Goal = quest.Goal }),
            ];
            // The shell is created after the save has been changed, once per day, so it starts
            // from the quests of that day.
            var shell = new SampleShell(save: save, change: dependencies => dependencies with { Now = () => begin.AddHours(1) });
            Check(shell.Show(new DailyQuestsUI.VM(shell.Features.DailyQuests, shell.Features.Avatars, shell.Views)));
        }

        // Shows a screen, checks it in two window heights and destroys it, so that it can't cover
        // the next one or add its texts to that check.
        void Check(Node screen)
        {
            stage.Show(screen);
            // The theme has less space in the second window.
            foreach (var height in (int[])[720, 800])
            {
                stage.Window.Resize(1280, height);
                stage.Wait(1);
                Assert.Empty(TextCheck.FindFaults(stage.Stage, Metrics.MinTextSize));
            }
            screen.Destroy();
        }
    }

    /// <summary>The names are generated, so the gallery shows only some of them.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void The_longest_artefact_names_fit_beside_four_values(string language)
    {
        Sample.LoadTexts(language);
        var artefacts = ShippedConfiguration.Shared.Artefacts;
        var shell = new SampleShell();
        // Combines every rarity, prefix, base and suffix, but keeps only those where at least one
        // of the three parts can give each of health, speed, attack and special. All four values
        // then take up space beside the name.
        var all = from rarity in artefacts.Rarities
                  from prefix in artefacts.Prefixes
                  from kind in artefacts.FilteredBases(isPremium: rarity.Rarity == Rarity.Epic)
                  from suffix in artefacts.Suffixes
                  let parts = new[] { prefix, kind, suffix }
                  where parts.Any(part => part.HealthMax > 0)
                  where parts.Any(part => part.SpeedMax > 0)
                  where parts.Any(part => part.AttackMax > 0)
                  where parts.Any(part => part.SpecialMax > 0)
                  select new ArtefactData($"{rarity.Name};{prefix.Name};{kind.Name};{suffix.Name}", kind.Type, rarity.Rarity, 40, 40, 40, 40, 25);
        // Sorts by the length of the localized name, so the six longest differ between languages,
        // and the texts must be loaded before.
        foreach (var data in all.OrderByDescending(data => Artefact.TryLocalizeArtefact(new(data, artefacts.Progression)).Length).Take(6))
            shell.Features.Artefacts.GainArtefact(data);
        var minion = shell.Features.Avatars.AllAvatars[0];
        // Equips the first minion in all its slots, so that its details page shows artefacts too.
        foreach (var slot in minion.ArtefactSlots)
        {
            slot.Unlock();
            shell.Features.Artefacts.AddToSlot(shell.Features.Artefacts.AllArtefacts[0], slot);
        }
        var trainer = shell.Trainer();
        trainer.ShowArtefacts();
        using var stage = new TestStage(1280, 720) { DrawsFrames = false };
        stage.Show(shell.Show(trainer));
        stage.Wait(2);
        // A minimum size of 0 leaves only the check that the texts fit, because these long names
        // may be shrunk.
        Assert.Empty(TextCheck.FindFaults(stage.Stage, minFontSize: 0));

        // The same artefacts have to fit on a second screen, the details of the minion.
        shell.Views.NavigateTo(shell.Details(minion, AvatarDetailedView.Tab.Artefacts));
        stage.Wait(2);
        Assert.Empty(TextCheck.FindFaults(stage.Stage, minFontSize: 0));
    }

    /// <summary>The gallery shows a notice about only one of them.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void The_notice_of_every_unlocked_feature_has_enough_space_for_its_text(string language)
    {
        Sample.LoadTexts(language);
        using var stage = new TestStage(1280, 720) { DrawsFrames = false };
        // Finds the notices by the prefix of their keys, so a notice for a new feature is tested
        // without a change here.
        foreach (var key in Sample.Texts[language]!.Keys.Where(key => key.StartsWith("raid_rewards_notification_description_", StringComparison.Ordinal)))
        {
            var notice = new UnlockNotificationPopup();
            notice.Setup(new("map#tavern", key, () => { }));
            stage.Show(notice);
            stage.Wait(.5);
            var button = notice.FindDescendants<TextButton>().Single();
            // A long text pushes the button down, so its lower left corner would be the first to
            // leave the notice.
            Assert.True(notice.Contains(button.LocalToCanvas(button.Bounds.Min)), $"The button is outside the notice \"{Localizer.L(key)}\"");
        }
    }

    [Fact]
    public void The_longest_name_that_players_can_choose_is_never_cut_off()
    {
        var profile = ShippedConfiguration.Shared.Profile;
        // Joins the longest first name and the longest second name, even if no player has chosen
        // this pair.
        var longestName = $"{profile.FirstNames.MaxBy(name => name.Length)} {profile.SecondNames.MaxBy(name => name.Length)}";
        string[] screens = ["home", "arena-page", "arena-ranking", "arena-victory", "event-raid", "event-ranking", "guild-boss-awake", "guild-hall", "own-profile"];
        var faults = new ConcurrentBag<string>();
        ForAll([.. Entry.FindAll().Where(entry => screens.Contains(entry.Name))], (stage, entry) =>
        {
            stage.Show(entry.Create());
            stage.Wait(Math.Max(1, entry.ScreenshotDelay));
            foreach (var (width, height) in windows)
            {
                stage.Window.Resize(width, height);
                stage.Step(2);
                var names = stage.Root.FindDescendants<PublicProfileDisplay>(onlyActive: true)
                    .Select(display => display.PlayerNameText).OfType<DynamicFont>().Where(name => name.IsVisibleInTree).ToList();
                // Without this check, a screen that shows no name at all would pass unnoticed.
                Assert.NotEmpty(names);
                // The names are searched and replaced again for each window, because a screen may
                // set its labels anew after a resize.
                names.ForEach(name => name.Text = longestName);
                stage.Step(2);
                // Read two steps after the change, when the layout has been computed for the new
                // text.
                if (names.Exists(name => name.Layout.IsTruncated))
                    faults.Add($"{entry.Name}, {width}x{height}");
            }
        });
        Assert.True(faults.IsEmpty, string.Join(Environment.NewLine, faults.Order()));
    }

    [Theory, MemberData(nameof(Languages))]
    public void The_description_of_every_trap_fits_on_its_card(string language)
    {
        Sample.LoadTexts(language);
        var shell = new SampleShell();
        using var stage = new TestStage(1280, 720) { DrawsFrames = false };
        stage.Show(shell.Show());
        foreach (var trap in ShippedConfiguration.Shared.Traps.Traps)
        {
            var reward = new TrapRewardVM(new(trap.Id, 25), trap, shell.Features.Rewards, shell.Views);
            shell.Views.NavigateTo(reward);
            // The description is on the revealed card, so the wait that follows has to cover the
            // turning of the card as well.
            reward.Reveal();
            stage.Wait(2.5);
            Assert.Empty(TextCheck.FindFaults(stage.Stage, Metrics.MinTextSize));
            // Returns to the starting view, so that the reward screens don't pile up and each
            // check sees only one trap.
            shell.Views.NavigateBack(reward);
        }
    }

    /// <summary>He describes every item that the player points at. His bubble is narrowest in a narrow window.</summary>
    [Theory, MemberData(nameof(Languages))]
    public void Everything_the_shopkeeper_says_fits_in_his_bubble(string language)
    {
        Sample.LoadTexts(language);
        var shell = new SampleShell();
        // The shop has to be the one that is shown below, because its shopkeeper is handed to
        // every item.
        var (shop, features) = (shell.Home().Shop, shell.Features);
        using var stage = new TestStage(800, 600) { DrawsFrames = false };
        stage.Show(shell.Show(shop));
        foreach (var config in features.Config.Shop.Tabs.SelectMany(tab => tab.All))
        {
            var item = features.Shop.FindItem(config.PackageId)!;
            // The view model of the item is never shown itself. Describe makes the shopkeeper on
            // the visible screen speak, and two steps later his bubble has its new layout.
            new ShopItemUI.VM(item, features.Reset, features.Avatars, features.Currencies, shop.ShopDude).Describe();
            stage.Step(2);
            Assert.Empty(TextCheck.FindFaults(stage.Stage, minFontSize: 0));
        }
    }

    /// <summary>Without buffering, because a thread that took several screens at once would still work when the others are done.</summary>
    static void ForAll(IReadOnlyList<Entry> entries, Action<TestStage, Entry> action)
    {
        var partitioner = Partitioner.Create(entries, EnumerablePartitionerOptions.NoBuffering);
        // Blocks until every entry is done. Callers rely on this when they load another language
        // or read the collected faults afterwards.
        Parallel.ForEach(partitioner, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, entry =>
        {
            // Every entry has a stage of its own, so the threads share only static state, such as
            // the loaded texts, and what the action captures.
            using var stage = new TestStage(1280, 720) { DrawsFrames = false };
            action(stage, entry);
        });
    }
}
