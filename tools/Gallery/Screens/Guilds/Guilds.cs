/*
 * Shows the guild screens in the states that a sample server can put them in, from no answer at
 * all to a guild whose boss is awake. Apart from GuildRanking, the entries call GuildList.Open,
 * which creates the shell with that server, runs an optional preparation on it, selects a room and
 * shows the dialog over the home screen. Entries that need clicks make them in Use, once the
 * screen is shown.
 */
namespace Gallery;

/// <summary>For a player without a guild.</summary>
sealed class GuildList() : Entry("Screens")
{
    public override Node Create() => Open(new() { Members = null });

    /// <param name="guildsBefore">Number of guilds that the player has been in.</param>
    public static Node Open(SampleServer? server, GuildRoom room = GuildRoom.Overview, Action<SampleShell>? prepare = null, int guildsBefore = 0)
    {
        var shell = new SampleShell(server: server, guildsBefore: guildsBefore);
        // Runs before the view model is created, so that the dialog starts from the prepared
        // state, such as added chat messages or claimed tasks, and needn't notice a change.
        prepare?.Invoke(shell);
        var guilds = new GuildsUI.VM(new(shell.Features, shell.Views) { EditSquad = () => { }, FightBoss = _ => { } });
        guilds.MyGuildUIVM.Show(room);
        return shell.Show(shell.Home(), guilds);
    }
}

/// <summary>Without a response from the server.</summary>
sealed class GuildListUnanswered() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(null);
}

sealed class GuildRanking() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(server: new() { Guilds = 10_000 });
        // The leaderboard has a view model of its own, so it doesn't go through GuildList.Open.
        return shell.Show(shell.Home(), new GuildLeaderboardUI.VM(shell.Features.Guilds, shell.Views));
    }
}

sealed class GuildDetails() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = null });

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        // Looked up only after the wait, which gives the list time to arrive. ElementAt(1) is the
        // second guild and throws if there are fewer than two.
        stage.Click(shown.FindDescendants<GuildEntryUI>(onlyActive: true).ElementAt(1));
    }
}

sealed class GuildFounding() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = null });

    /// <summary>
    /// Finds the button by its localized title, not by its position, so the layout may change but
    /// the key must stay the one that the button uses.
    /// </summary>
    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindDescendants<TextButton>().First(button => button.Text == Localizer.L(LC.GUILD_CREATE_TITLE)));
}

/// <summary>As the admin sees it.</summary>
sealed class GuildHall() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new());
}

/// <summary>Right after the guild was founded.</summary>
sealed class GuildHallNew() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = 1, Balance = 0, Motto = "" });
}

/// <summary>With as many members as the guild can have.</summary>
sealed class GuildHallFull() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = 16, IsAdmin = false });
}

sealed class GuildChat() : Entry("Screens")
{
    /// <summary>
    /// Chosen to strain the layout: markup inside a message, right-to-left script, and a name and
    /// text of wide letters without a break. The message with SampleServer.Player as its user is
    /// the player's own.
    /// </summary>
    static readonly (string User, string Name, int Picture, string Text)[] talk =
    [
        ("2", "MrsPickle", 3, "Who ate the guild cake? It had a sign on it."), ("5", "NotAToad", 12, "The sign was very tasty too."),
        (SampleServer.Player, "Soggy Turnip", 0, "Boss in ten minutes. Bring forks."),
        ("4", "Lady Crumb", 9, "One does not bring forks. One has them brought."), ("6", "Wick", 15, "I have a <b>candle</b>."),
        ("8", "שלום עולם", 21, "מישהו ראה את המזלג שלי?"),
        ("9", "WWWWWWWWWWWWWWW", 24, "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"),
    ];

    public override Node Create() => GuildList.Open(new(), GuildRoom.Chat, shell =>
    {
        // The index becomes the ID and the hour of the message. The first is dated three hours
        // before midnight UTC, at 21:00 yesterday, and each one after it an hour later, so the
        // seventh, with index 6, gets 03:00 today.
        foreach (var (index, (user, name, picture, text)) in talk.Index())
        {
            // The full name sets the framework's serializer apart from the JsonSerializer that
            // reads the text back below. The property names have to match those that ChatMessage
            // is read from.
            var json = System.Text.Json.JsonSerializer.Serialize(new
            {
                messageID = $"{index}", userID = user, message = text, userProfile = new { name, profilePicture = picture },
                timestamp = DateTime.UtcNow.Date.AddHours(-3 + index),
            });
            shell.Features.Guilds.ChatService.Messages.Add(JsonSerializer.Default.Deserialize<ChatMessage>(json)!);
        }
    });
}

sealed class GuildQuest() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { QuestProgress = [40, 1000, 110, 6] }, GuildRoom.Quest);
}

/// <summary>All tasks are done by the members.</summary>
sealed class GuildQuestDone() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { QuestProgress = [1000, 1000, 1000, 1000] }, GuildRoom.Quest, shell =>
    {
        // Needs the quest to be there as soon as the shell exists, since this runs without a wait.
        foreach (var task in shell.Features.Guilds.QuestService.CurrentGuildQuest!.Tasks)
            shell.Features.Guilds.QuestService.ClaimTaskReward(task.TaskID);
        // Has to follow the loop: it removes currency and shard rewards from the save, so that
        // none from the claimed tasks are still waiting when the screen opens.
        shell.Features.Save.Rewards.CurrencyRewards.Clear();
        shell.Features.Save.Rewards.ShardRewards.Clear();
    });
}

/// <summary>For a player who has been in another guild before.</summary>
sealed class GuildQuestNewMember() : Entry("Screens")
{
    /// <summary>
    /// Both values matter: DaysInGuild = 0 makes the membership fresh, and guildsBefore = 1 tells
    /// the shell of an earlier guild.
    /// </summary>
    public override Node Create() => GuildList.Open(new() { DaysInGuild = 0, IsAdmin = false }, GuildRoom.Quest, guildsBefore: 1);
}

sealed class GuildPot() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new(), GuildRoom.Donations);

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        // Looks up the button anew for each click, so a view rebuilt by the click before does no
        // harm. By their labels the clicks add up to 120.
        foreach (var text in (string[])["+10", "+100", "+10"])
            stage.Click(shown.FindDescendants<TextButton>(onlyActive: true).First(button => button.Text == text));
    }
}

sealed class GuildImprovementShop() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new(), GuildRoom.Donations);

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        stage.Click(shown.FindDescendants<TextButton>(onlyActive: true).First(button => button.Text == Localizer.L(LC.GUILD_IMPROVEMENTS_TITLE)));
    }
}

sealed class GuildBossLocked() : Entry("Screens")
{
    /// <summary>
    /// Leaves HoursToBoss at its default, unlike the boss entries below.
    /// </summary>
    public override Node Create() => GuildList.Open(new(), GuildRoom.Boss);
}

sealed class GuildBossAsleep() : Entry("Screens")
{
    /// <summary>
    /// Positive hours lie ahead, so the boss still sleeps; GuildBossAwake uses -5 for a time that
    /// has passed.
    /// </summary>
    public override Node Create() => GuildList.Open(new() { HoursToBoss = 3.7 }, GuildRoom.Boss);
}

/// <summary>For a member who isn't the admin, with too few diamonds in the pot.</summary>
sealed class GuildBossAsleepForLong() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { HoursToBoss = 20, IsAdmin = false, Balance = 12 }, GuildRoom.Boss);
}

sealed class GuildBossAwake() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { HoursToBoss = -5 }, GuildRoom.Boss);
}
