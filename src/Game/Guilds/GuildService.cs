using System.Net;

namespace Brindlefog;

/// <summary>
/// The player's guild and everything that can be done about guilds. Screens follow it:
/// <code>
/// follow(guilds, its => Balance = its.MyGuild?.CurrentBalance ?? 0);
/// </code>
/// The server decides; here is only asked first what it would refuse anyway. Whatever an operation comes to,
/// <see cref="MyGuild"/> is soon right again.
/// </summary>
public sealed partial class GuildService : Model
{
    /// <summary>Seconds until the server is asked again that didn't answer, or may have news.</summary>
    const double Patience = 15;

    static readonly string[] ownGuild = [nameof(MyGuild), nameof(IsUserInAGuild), nameof(IsUserAdminOfOwnGuild), nameof(UserAsGuildMember), nameof(HasMadeAnyDonations)];

    readonly GuildConfig config;
    readonly BossesConfig bosses;
    readonly GuildSaveData data;
    readonly PlayerProfile player;
    readonly PalomirBackend backend;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Func<bool> isBanned, refuseIfBanned;
    readonly Action save;
    readonly KeptRequests requests;

    /// <summary>Counts the answers to changes. Who asked for the guild before the last one has heard old news.</summary>
    int changes;
    bool isOutdated = true;
    double untilNextAttempt = Patience;

    public GuildService(
        GuildConfig config, BossesConfig bosses, GuildSaveData data, PlayerProfile player, Currencies currencies, IRewardService<RewardConfig> rewards,
        FeatureSurroundings around)
    {
        (this.config, this.bosses, this.data, this.player, this.currencies) = (config, bosses, data, player, currencies);
        (backend, getNow, isBanned, save) = (around.Backend, around.Now, around.Bans.CheckIfBannedFromSocialFeatures, around.Save);
        refuseIfBanned = around.Bans.RefuseIfBanned;
        requests = new(data.Requests, backend, currencies.Refund, save);
        BossTicket = new(Currency.GuildBossTicket, currencies, data.Boss.Ticket, save);
        QuestService = new(this, config.QuestsConfig, data, backend, requests, rewards, getNow);
        ChatService = own(new GuildChatService(this, config.ChatConfig, backend, getNow));
        BossTimer = new(getNow);
        TicketTimer = new(getNow);
        BossTimer.OnEventOver += Tell;
        TicketTimer.OnEventOver += GainBossTickets;
        GainBossTickets();
        Sync().Forget();
    }

    /// <summary>Raised when the player has come into another guild, or is in none any more.</summary>
    public event Action<Guild?>? OnGuildChange;

    /// <summary>None while the player is in none. A new one whenever the server tells something new of it.</summary>
    public Guild? MyGuild { get; private set; }

    /// <summary>Whether the server has told yet if the player is in a guild.</summary>
    public bool IsSynced { get; private set => setProperty(ref field, value); }

    public GuildQuestService QuestService { get; }

    public GuildChatService ChatService { get; }

    public string UserId => player.ID ?? "";

    /// <summary>Until the player has been told.</summary>
    public bool IsThrownOut { get => data.IsThrownOut; set => setProperty(() => data.IsThrownOut, isOut => data.IsThrownOut = isOut, value); }

    public bool IsUserInAGuild => MyGuild is not null;

    public bool IsUserAdminOfOwnGuild => MyGuild?.IsAdmin(UserId) == true;

    /// <summary>The player's own is here before the server has it.</summary>
    public PublicProfileData ProfileOf(GuildMember member) => member.UserID == UserId ? player.PublicProfile : member.Profile;

    public GuildMember? UserAsGuildMember => MyGuild?.FindMember(UserId);

    /// <summary>Somebody looks at the guild, and sees soon what the others do in it.</summary>
    public bool IsWatched { get; set; }

    /// <summary>How many guilds there are; known once a part of the list was loaded.</summary>
    public int TotalGuildCount { get; private set => setProperty(ref field, value); }

    public DateTime Now => getNow();

    /// <summary>What emblems are made of.</summary>
    public GuildEmblemSettings Emblems => config.Emblems;

    public GuildProgressionConfig Progression => config.ProgressionConfig;

    public CurrencyData CreationCost => config.CreationCost;

    public CurrencyData EditCost => config.EditCost;

    /// <summary>Once a frame.</summary>
    public void Update(double seconds)
    {
        BossTimer.Update();
        TicketTimer.Update();
        // The clock stood ahead when this wait began.
        if (TicketTimer.TimeUntilFinished > BossTicketInterval.TotalSeconds)
            GainBossTickets();
        QuestService.NewMemberTimer.Update();
        ChatService.Update(seconds);
        if (!isOutdated && !requests.AreWaiting && !IsWatched)
            return;
        untilNextAttempt -= seconds;
        if (untilNextAttempt <= 0)
            Sync().Forget();
    }

    /// <summary>Sends what the server has missed and reads the guild anew. Screens call it when they are opened.</summary>
    public async Task Sync()
    {
        untilNextAttempt = Patience;
        var before = MyGuild?.Id;
        await requests.SendAgain();
        await Refresh();
        if (MyGuild is not { } guild)
            return;
        if (!guild.HasValidAdmin && guild.FindNewAdmin() is { } member)
            await AssignAdminRole(member.UserID);
        await UnlockBossFights();
        if (guild.Id == before)
            await QuestService.Sync();
    }

    /// <summary>None when there is no such guild, or no answer.</summary>
    public async Task<Guild?> GetGuild(string guildId) => Describe(await backend.GetGuild(guildId));

    /// <returns>Whether there was an answer, and the guild of somebody who is in one.</returns>
    public async Task<(bool IsKnown, Guild? Guild)> GetGuildForUser(string userId)
    {
        var answer = await backend.GetGuildForUser(userId);
        return (!answer.IsUndecided, Describe(answer));
    }

    /// <summary>A part of the list that begins with the most experienced one; none without an answer.</summary>
    public async Task<IReadOnlyList<Guild>?> GetGuilds(int offset, int limit)
    {
        var answer = await backend.GetGuilds(offset, limit);
        if (!answer.IsSuccess)
            return null;
        TotalGuildCount = answer.NumberGuilds;
        return [.. answer.Guilds.Select(guild => new Guild(guild.ConvertToGuildDataObject(), config, getNow))];
    }

    /// <summary>Reads the own guild. Only who is told to be in none is in none.</summary>
    internal async Task Refresh()
    {
        if (isBanned())
        {
            TakeOver(null);
            return;
        }
        var asked = changes;
        var answer = await backend.GetGuildForUser(UserId, before: data.GuildID);
        if (asked != changes)
            return;
        if (answer.StatusCode == HttpStatusCode.NotFound || answer.IsSocialBan)
        {
            // Who asked twice hears it once.
            var isNews = data.GuildID is not null;
            TakeOver(null);
            IsThrownOut |= isNews && answer.IsOfThrownOutMember;
        }
        else if (answer.IsSuccess)
            TakeOver(Describe(answer));
        else
            isOutdated = true;
    }

    /// <summary>The answer to a change is the guild as it is now. Where there is none, it is read anew.</summary>
    async Task<GuildResult> Apply(Task<DetailedGuildResponse> change)
    {
        var answer = await change;
        changes++;
        if (answer.IsSuccess)
            TakeOver(Describe(answer));
        else if (answer.IsUndecided)
            isOutdated = true;
        else
            await Refresh();
        return answer.IsSuccess || answer.IsUnreadable ? GuildResult.Done
            : answer.IsUndecided ? GuildResult.Unanswered
            : answer.IsSocialBan ? GuildResult.Banned
            : GuildResult.Refused;
    }

    /// <summary>Pays and notes the request in one step, so that no save knows only half of it.</summary>
    async Task<GuildResult> PayFor(KeptRequest request)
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

    Guild? Describe(DetailedGuildResponse answer) => answer.IsSuccess ? new(answer.ConvertToGuildDataObject(), config, getNow) : null;

    /// <param name="guild">One without the player is the one that was left.</param>
    void TakeOver(Guild? guild)
    {
        isOutdated = false;
        var before = MyGuild;
        MyGuild = guild?.IsInGuild(UserId) == true ? guild : null;
        IsSynced = true;
        if (MyGuild is not null && MyGuild.Id != data.GuildID)
            data.GuildJoinedCounter++;
        data.GuildID = MyGuild?.Id;
        if (MyGuild is null && before is null)
            return;

        if (MyGuild?.BossFight is { } boss)
            BossTimer.Init(boss.StartTime);
        else
            BossTimer.Stop();
        Tell();
        if (MyGuild?.Id == before?.Id)
            return;
        OnGuildChange?.Invoke(MyGuild);
        QuestService.Sync().Forget();
        ChatService.JoinGuildChat();
    }

    void Tell()
    {
        foreach (var property in ownGuild)
            onPropertyChanged(property);
    }
}
