using System.Net;

namespace Brindlefog;

/// <summary>
/// The player's guild and all operations on guilds. Screens observe it:
/// <code>
/// observe(guilds, its => Balance = its.MyGuild?.CurrentBalance ?? 0);
/// </code>
/// The server decides. The checks here only avoid requests that it would refuse. Whatever the result of an operation,
/// <see cref="MyGuild"/> is soon up to date again.
/// </summary>
public sealed partial class GuildService : Model
{
    /// <summary>Seconds between two attempts to sync, while something is unanswered or outdated or the guild is on screen.</summary>
    const double SyncInterval = 15;

    /// <summary>Everything that changes with <see cref="MyGuild"/>.</summary>
    static readonly string[] guildProperties =
        [nameof(MyGuild), nameof(IsUserInAGuild), nameof(IsUserAdminOfOwnGuild), nameof(UserAsGuildMember), nameof(HasMadeAnyDonations)];

    readonly GuildConfig config;
    readonly BossesConfig bosses;
    readonly GuildSaveData data;
    readonly PlayerProfile player;
    readonly PalomirBackend backend;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Func<bool> isBanned, notifyIfBanned;
    readonly Action save;
    readonly RequestOutbox requests;

    /// <summary>Number of finished requests to change the guild. A read that was sent before the last of them is ignored, because it may be outdated.</summary>
    int changeCount;
    bool isOutdated = true;
    double secondsToNextSync = SyncInterval;

    public GuildService(
        GuildConfig config, BossesConfig bosses, GuildSaveData data, PlayerProfile player, Currencies currencies, IRewardService<RewardConfig> rewards,
        FeatureDependencies dependencies)
    {
        (this.config, this.bosses, this.data, this.player, this.currencies) = (config, bosses, data, player, currencies);
        (backend, getNow, isBanned, save) = (dependencies.Backend, dependencies.Now, dependencies.Bans.CheckIfBannedFromSocialFeatures, dependencies.Save);
        notifyIfBanned = dependencies.Bans.NotifyIfBanned;
        requests = new(data.Requests, backend, currencies.Refund, save);
        BossTicket = new(Currency.GuildBossTicket, currencies, data.Boss.Ticket, save);
        QuestService = new(this, config.QuestsConfig, data, backend, requests, rewards, getNow);
        ChatService = own(new GuildChatService(this, config.ChatConfig, backend, getNow));
        BossTimer = new(getNow);
        TicketTimer = new(getNow);
        // With the arrival of the boss, IsBossFightActive becomes true.
        BossTimer.OnEventOver += RaiseGuildChanged;
        TicketTimer.OnEventOver += RefillBossTickets;
        RefillBossTickets();
        Sync().Forget();
    }

    /// <summary>Raised when the player has joined another guild, or with null when the player is in none any more.</summary>
    public event Action<Guild?>? OnGuildChange;

    /// <summary>Null if the player has none. Replaced whenever the server sends something new.</summary>
    public Guild? MyGuild { get; private set; }

    /// <summary>Whether it is known yet if the player is in a guild.</summary>
    public bool IsSynced { get; private set => setProperty(ref field, value); }

    public GuildQuestService QuestService { get; }

    public GuildChatService ChatService { get; }

    public string UserId => player.ID ?? "";

    /// <summary>Whether the player was kicked out of the guild and hasn't been told yet.</summary>
    public bool WasKicked { get => data.WasKicked; set => setProperty(() => data.WasKicked, wasKicked => data.WasKicked = wasKicked, value); }

    public bool IsUserInAGuild => MyGuild is not null;

    public bool IsUserAdminOfOwnGuild => MyGuild?.IsAdmin(UserId) == true;

    /// <summary>The player's own profile comes from this game, because the server may not have the latest changes yet.</summary>
    public PublicProfileData ProfileOf(GuildMember member) => member.UserID == UserId ? player.PublicProfile : member.Profile;

    public GuildMember? UserAsGuildMember => MyGuild?.FindMember(UserId);

    /// <summary>Set while the guild is on screen. It is then read every few seconds, to show what other members do.</summary>
    public bool IsOnScreen { get; set; }

    /// <summary>Number of guilds on the server. 0 until <see cref="GetGuilds"/> has loaded a part of the list.</summary>
    public int TotalGuildCount { get; private set => setProperty(ref field, value); }

    public DateTime Now => getNow();

    public GuildEmblemSettings Emblems => config.Emblems;

    public GuildProgressionConfig Progression => config.ProgressionConfig;

    public CurrencyData CreationCost => config.CreationCost;

    public CurrencyData EditCost => config.EditCost;

    /// <summary>Call once per frame.</summary>
    public void Update(double seconds)
    {
        BossTimer.Update();
        TicketTimer.Update();
        // If more than a whole interval remains, the system clock was ahead when the timer was started.
        if (TicketTimer.TimeUntilFinished > BossTicketInterval.TotalSeconds)
            RefillBossTickets();
        QuestService.NewMemberTimer.Update();
        ChatService.Update(seconds);
        if (!isOutdated && !requests.NeedsResend && !IsOnScreen)
            return;
        secondsToNextSync -= seconds;
        if (secondsToNextSync <= 0)
            Sync().Forget();
    }

    /// <summary>Sends unanswered requests again and reads the guild. Screens call it when they open.</summary>
    public async Task Sync()
    {
        secondsToNextSync = SyncInterval;
        var previousId = MyGuild?.Id;
        await requests.Resend();
        await Refresh();
        if (MyGuild is not { } guild)
            return;
        if (!guild.HasValidAdmin && guild.FindNewAdmin() is { } member)
            await AssignAdminRole(member.UserID);
        await UnlockBossFights();
        // A change of guild has already started this.
        if (guild.Id == previousId)
            await QuestService.Sync();
    }

    /// <summary>Null if there is no such guild, or no response.</summary>
    public async Task<Guild?> GetGuild(string guildId) => ToGuild(await backend.GetGuild(guildId));

    /// <returns>Whether the server answered, and the guild, or null if the player is in none.</returns>
    public async Task<(bool IsKnown, Guild? Guild)> GetGuildForUser(string userId)
    {
        var response = await backend.GetGuildForUser(userId);
        return (!response.IsOutcomeUnknown, ToGuild(response));
    }

    /// <summary>A part of the list of all guilds, those with the most XP first. Null without a response.</summary>
    public async Task<IReadOnlyList<Guild>?> GetGuilds(int offset, int limit)
    {
        var response = await backend.GetGuilds(offset, limit);
        if (!response.IsSuccess)
            return null;
        TotalGuildCount = response.NumberGuilds;
        return [.. response.Guilds.Select(guild => new Guild(guild.ConvertToGuildDataObject(), config, getNow))];
    }

    /// <summary>Reads the player's guild. If the request fails, the last known one stays.</summary>
    internal async Task Refresh()
    {
        if (isBanned())
        {
            SetMyGuild(null);
            return;
        }
        var previousChangeCount = changeCount;
        var response = await backend.GetGuildForUser(UserId, lastKnownGuild: data.GuildID);
        if (previousChangeCount != changeCount)
            return;
        if (response.StatusCode == HttpStatusCode.NotFound || response.IsSocialBan)
        {
            // Two requests may get this response, but the player is told only once.
            var hadGuild = data.GuildID is not null;
            SetMyGuild(null);
            WasKicked |= hadGuild && response.IsNoLongerMember;
        }
        else if (response.IsSuccess)
            SetMyGuild(ToGuild(response));
        else
            isOutdated = true;
    }

    /// <summary>The response to a change contains the guild's new state. If the server refuses the change, the guild is read again.</summary>
    async Task<GuildResult> Apply(Task<DetailedGuildResponse> change)
    {
        var response = await change;
        changeCount++;
        if (response.IsSuccess)
            SetMyGuild(ToGuild(response));
        else if (response.IsOutcomeUnknown)
            isOutdated = true;
        else
            await Refresh();
        return response.IsSuccess || response.IsUnreadable ? GuildResult.Done
            : response.IsOutcomeUnknown ? GuildResult.Unanswered
            : response.IsSocialBan ? GuildResult.Banned
            : GuildResult.Refused;
    }

    /// <summary>Pays and stores the request in one step, so that no save contains only one of the two.</summary>
    async Task<GuildResult> PayFor(IdempotentRequest request)
    {
        Task<GuildResult>? change = null;
        var decision = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        currencies.Remove(request.Paid!, isPaid =>
        {
            if (isPaid)
                change = Apply(requests.Send<DetailedGuildResponse>(request));
            decision.SetResult();
        });
        await decision.Task;
        return change is null ? GuildResult.NotPaid : await change;
    }

    Guild? ToGuild(DetailedGuildResponse response) => response.IsSuccess ? new(response.ConvertToGuildDataObject(), config, getNow) : null;

    /// <param name="guild">Null for none. A guild without the player counts as none too: it is the one that the player has just left.</param>
    void SetMyGuild(Guild? guild)
    {
        isOutdated = false;
        var previous = MyGuild;
        MyGuild = guild?.IsInGuild(UserId) == true ? guild : null;
        IsSynced = true;
        if (MyGuild is not null && MyGuild.Id != data.GuildID)
            data.GuildJoinedCounter++;
        data.GuildID = MyGuild?.Id;
        if (MyGuild is null && previous is null)
            return;

        if (MyGuild?.BossFight is { } boss)
            BossTimer.Init(boss.StartTime);
        else
            BossTimer.Stop();
        RaiseGuildChanged();
        if (MyGuild?.Id == previous?.Id)
            return;
        OnGuildChange?.Invoke(MyGuild);
        QuestService.Sync().Forget();
        ChatService.JoinGuildChat();
    }

    void RaiseGuildChanged()
    {
        foreach (var property in guildProperties)
            onPropertyChanged(property);
    }
}
