namespace Brindlefog.Tests;

/// <summary>One player's game and its connection to the server.</summary>
sealed class GuildTestPlayer : IDisposable
{
    readonly GuildTestSession session;
    readonly PalomirBackend backend;
    readonly ConfigData config;
    CancellationTokenSource lifetime = new();
    SaveData lastSave;

    public GuildTestPlayer(GuildTestSession session, FaultyProxy proxy, PalomirBackend backend, string id, SaveData save, ConfigData config)
    {
        (this.session, Proxy, this.backend, Id, lastSave, this.config) = (session, proxy, backend, id, save.Clone(), config);
        Features = Start(save);
    }

    public FaultyProxy Proxy { get; }

    public string Id { get; }

    public Features Features { get; private set; }

    public GuildService Guilds => Features.Guilds;

    public GuildQuestService Quests => Guilds.QuestService;

    public GuildChatService Chat => Guilds.ChatService;

    public long Diamonds => Features.Currencies.Diamonds;

    public Guild Guild => Guilds.MyGuild ?? throw new InvalidOperationException("This player is in no guild.");

    /// <summary>Ends the game normally and starts it again.</summary>
    public void Restart() => RestartFrom(Features.Save.Clone());

    /// <summary>Kills the game and starts it again from its last save.</summary>
    public void KillAndRestart() => RestartFrom(lastSave.Clone());

    public void CreateGuild(string name = "Spoons") =>
        Assert.Equal(GuildResult.Done, session.Run(Guilds.CreateGuild(name, new("Cake counts.", new(1, 2, 3, 4, 5, 0)))));

    public void Join(GuildTestPlayer other) => Assert.Equal(GuildResult.Done, session.Run(Guilds.JoinGuild(other.Guild.Id)));

    /// <summary>Buys the next level of the improvement with this id.</summary>
    public GuildResult BuyImprovement(string improvement) => session.Run(Guilds.BuyImprovementLevelAsync(
        Guild.GetCurrentAvailableImprovementLevels().Single(level => level.ID.Value == improvement)));

    /// <summary>Leaves the guild and joins it again on another computer, within one frame of this game.</summary>
    public void RejoinFromOtherComputer()
    {
        var guild = Guild.Id;
        Task.Run(async () =>
        {
            await backend.LeaveGuild(guild);
            await backend.JoinGuild(guild);
        }).Wait();
    }

    /// <summary>Adds to a statistic that guild quests count.</summary>
    public void TrackStatistic(string statistic, int amount) => Features.GuildQuestTracker.Record(Enum.Parse<StatisticType>(statistic), amount);

    /// <summary>Loads what the others have done. Null without a guild.</summary>
    public Guild? Sync()
    {
        session.Run(Guilds.Sync());
        return Guilds.MyGuild;
    }

    public void Dispose()
    {
        End();
        Proxy.Dispose();
    }

    void RestartFrom(SaveData save)
    {
        End();
        lifetime = new();
        Features = Start(save);
    }

    void End()
    {
        lifetime.Cancel();
        Features.Dispose();
    }

    Features Start(SaveData save)
    {
        var dependencies = FeatureDependencies.Offline(session.Views) with
        {
            Backend = backend.WithCancellation(lifetime.Token), Now = () => session.Clock.Now, Save = () => lastSave = save.Clone(),
        };
        dependencies.Account.Set(Id, "pin");
        return new(config, save, dependencies);
    }
}
