namespace Brindlefog;

/// <summary>
/// The player's part in the guild's quests. Until the player has collected the reward of a quest it stays the current one, even
/// if the guild has moved on. Each reward is paid once, multiplied by <see cref="Guild.QuestRewardModifier"/>.
/// </summary>
public sealed class GuildQuestService : Model
{
    static readonly string[] progressProperties =
        [nameof(CurrentGuildQuest), nameof(CanParticipateInQuest), nameof(CanClaimQuestReward), nameof(CanCollectAnyReward)];

    readonly GuildService guilds;
    readonly GuildQuestConfigFactoryConfig<RewardConfig> config;
    readonly GuildQuestConfigFactory<RewardConfig> factory;
    readonly GuildSaveData data;
    readonly PalomirBackend backend;
    readonly RequestOutbox requests;
    readonly IRewardService<RewardConfig> rewards;
    readonly Func<DateTime> getNow;

    /// <summary>Id of the guild that <see cref="CurrentGuildQuest"/> belongs to.</summary>
    string? questGuildId;

    /// <summary>Number of finished contribution requests. A read that was sent before the last of them is ignored, because it may be outdated.</summary>
    int changeCount;

    internal GuildQuestService(
        GuildService guilds, GuildQuestConfigFactoryConfig<RewardConfig> config, GuildSaveData data, PalomirBackend backend,
        RequestOutbox requests, IRewardService<RewardConfig> rewards, Func<DateTime> getNow)
    {
        (this.guilds, this.config, this.data, this.backend) = (guilds, config, data, backend);
        (this.requests, this.rewards, this.getNow) = (requests, rewards, getNow);
        factory = new(config);
        NewMemberTimer = new(getNow);
        NewMemberTimer.OnEventOver += () => Sync().Forget();
    }

    /// <summary>Null without a guild, and while a new member may not take part yet.</summary>
    public GuildQuest? CurrentGuildQuest { get; private set; }

    /// <summary>Runs until a new member may take part.</summary>
    public EventTimer NewMemberTimer { get; }

    /// <summary>How long a player has to wait after joining another guild.</summary>
    public TimeSpan NewMemberParticipationCooldown => TimeSpan.FromSeconds(config.NewMemberQuestParticipationTimeOut);

    public bool CanParticipateInQuest => guilds.IsUserInAGuild && RemainingCooldown <= TimeSpan.Zero;

    /// <summary>The quest's own reward comes after those of all tasks.</summary>
    public bool CanClaimQuestReward => CurrentGuildQuest is { IsFinished: true } quest && guilds.MyGuild is { } guild
        && quest.Tasks.All(task => HasClaimedTaskReward(task.TaskID)) && !data.HasCollectedQuest(guild.Id, quest.QuestID);

    public bool CanCollectAnyReward => CanClaimQuestReward || CurrentGuildQuest?.Tasks.Any(CanClaim) == true;

    /// <summary>There is none in the player's first guild, or in one that the player has founded.</summary>
    TimeSpan RemainingCooldown => guilds.MyGuild?.CreatorUserId == guilds.UserId || data.GuildJoinedCounter == 1 || guilds.UserAsGuildMember is not { } member
        ? TimeSpan.Zero
        : member.JoinedGuildTimestamp + NewMemberParticipationCooldown - getNow();

    /// <summary>Reads the progress of the whole guild.</summary>
    public async Task Sync()
    {
        NewMemberTimer.Stop();
        if (guilds.MyGuild is not { } guild || !CanParticipateInQuest)
        {
            if (guilds.IsUserInAGuild)
                NewMemberTimer.Init(getNow() + RemainingCooldown);
            CurrentGuildQuest = null;
            RaiseProgressChanged();
            return;
        }

        var questId = ChooseQuestId(guild);
        if (CurrentGuildQuest?.QuestID != questId || questGuildId != guild.Id)
            StartQuest(guild, new(questId));
        var previousChangeCount = changeCount;
        var response = await backend.GetGuildQuest(guild.Id, questId);
        if (response.IsSuccess && previousChangeCount == changeCount)
            UpdateProgress(guild, response);
        if (CurrentGuildQuest is not { IsFinished: true } || guilds.MyGuild?.CurrentQuestID != questId)
            return;
        // Usually the server has already completed the quest with the last contribution.
        await backend.CompleteQuest(guild.Id, questId);
        await guilds.Refresh();
    }

    /// <summary>Counts towards the first unfinished task for this statistic.</summary>
    public async Task TrackEvent(QuestContribution contribution)
    {
        if (guilds.MyGuild is not { } guild || CurrentGuildQuest is not { } quest || quest.TaskFor($"{contribution.Statistic}") is not { } task)
            return;
        task.IncrementTrackedScore(guilds.UserId, contribution.Amount);
        RaiseProgressChanged();
        var response = await requests.Send<GuildQuestResponse>(
            PalomirBackend.IncrementGuildQuestScore(guild.Id, quest.QuestID, task.TaskID, contribution.Amount, contribution.Id));
        changeCount++;
        if (response.IsSuccess)
            UpdateProgress(guild, response);
        if (response.IsCompleted && guilds.MyGuild?.CurrentQuestID == quest.QuestID)
            await guilds.Refresh();
    }

    public bool HasClaimedTaskReward(int taskId) =>
        guilds.MyGuild is { } guild && CurrentGuildQuest is { } quest && data.HasCollectedQuestTask(guild.Id, quest.QuestID, taskId);

    public void ClaimTaskReward(int taskId)
    {
        if (guilds.MyGuild is not { } guild || CurrentGuildQuest is not { } quest || quest.GetTask(taskId) is not { } task || !CanClaim(task))
            return;
        data.MarkTaskAsCollected(guild.Id, quest.QuestID, taskId);
        rewards.Enqueue(task.Reward.Multiply(guild.QuestRewardModifier));
        RaiseProgressChanged();
    }

    /// <summary>Also moves on to the guild's current quest.</summary>
    public async Task ClaimQuestReward()
    {
        if (!CanClaimQuestReward)
            return;
        var (guild, quest) = (guilds.MyGuild!, CurrentGuildQuest!);
        data.MarkQuestAsCollected(guild.Id, quest.QuestID);
        if (quest.Reward is { } reward)
            rewards.Enqueue(reward.Multiply(guild.QuestRewardModifier));
        RaiseProgressChanged();
        await guilds.Refresh();
        await Sync();
    }

    bool CanClaim(GuildQuestTask task) => task.IsFinished && !HasClaimedTaskReward(task.TaskID);

    /// <summary>
    /// The quest that the player took part in last, until its reward is collected; then the guild's current one. After the server was restored
    /// from a backup, the save can be ahead of the guild.
    /// </summary>
    long ChooseQuestId(Guild guild)
    {
        var last = data.GetLastParticipatedQuestID(guild.Id);
        return last == 0 || last > guild.CurrentQuestID || data.HasCollectedQuest(guild.Id, last) ? guild.CurrentQuestID : last;
    }

    /// <summary>Ignores the response if the player has meanwhile moved on to another guild or quest.</summary>
    void UpdateProgress(Guild guild, GuildQuestResponse response)
    {
        if (questGuildId != guild.Id || CurrentGuildQuest?.QuestID != response.GuildQuestID)
            return;
        CurrentGuildQuest.SyncData(response.ConvertToQuestDataObject());
        RaiseProgressChanged();
    }

    void StartQuest(Guild guild, GuildQuestData quest)
    {
        questGuildId = guild.Id;
        CurrentGuildQuest = new(quest, factory.GenerateQuestConfigForQuestID(quest.QuestID));
        data.MarkQuestParticipation(guild.Id, quest.QuestID);
        RaiseProgressChanged();
    }

    void RaiseProgressChanged()
    {
        foreach (var property in progressProperties)
            onPropertyChanged(property);
    }
}
