/*
 * Shows the guild screens against a sample server whose properties decide what the player finds.
 * Apart from GuildRanking, the entries go through GuildList.Open, which creates the shell, selects
 * a room and puts the guild dialog over the home screen.
 */
namespace Gallery;

/// <summary>For somebody without a guild.</summary>
sealed class GuildList() : Entry("Screens")
{
    public override Node Create() => Open(new() { Members = null });

    /// <summary>
    /// A null server stands for one that doesn't answer, which differs from a server with Members =
    /// null, where the player has no guild.
    /// </summary>
    public static Node Open(SampleServer? server, GuildRoom room = GuildRoom.Overview)
    {
        var shell = new SampleShell(server: server);
        var guilds = new GuildsUI.VM(new(shell.Features, shell.Views) { EditSquad = () => { } });
        guilds.MyGuildUIVM.Show(room);
        return shell.Show(shell.Home(), guilds);
    }
}

/// <summary>The server is away.</summary>
sealed class GuildListUnanswered() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(null);
}

sealed class GuildRanking() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell(server: new() { Guilds = 10_000 });
        return shell.Show(shell.Home(), new GuildLeaderboardUI.VM(shell.Features.Guilds, shell.Views));
    }
}

sealed class GuildDetails() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = null });

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(1);
        // Needs at least two guilds in the list, which the wait gives time to arrive.
        stage.Click(shown.FindBelow<GuildEntryUI>(onlyActive: true).ElementAt(1));
    }
}

sealed class GuildFounding() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new() { Members = null });

    public override void Use(TestStage stage, Node shown) => stage.Click(shown.FindBelow<PillowButton>().First(button => button.Text == Localizer.L(LC.GUILD_CREATE_TITLE)));
}

/// <summary>The admin sees who is there.</summary>
sealed class GuildHall() : Entry("Screens")
{
    public override Node Create() => GuildList.Open(new());
}
