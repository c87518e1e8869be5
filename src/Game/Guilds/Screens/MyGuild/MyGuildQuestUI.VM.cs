namespace Brindlefog;

public sealed partial class MyGuildQuestUI
{
    /// <summary>The guild's quest and its rewards.</summary>
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly GuildQuestService quests;
        readonly IViews views;

        public VM(GuildService guilds, Avatars avatars, IViews views)
        {
            (this.guilds, quests, this.views, Avatars) = (guilds, guilds.QuestService, views, avatars);
            observe(quests, its => Update(its.CurrentGuildQuest));
            observe(quests.NewMemberTimer, its => CooldownTimerText = Stringonicer.FormatTimerUnit(its.TimeUntilFinished));
            observe(guilds, its => Guild = its.MyGuild);
        }

        public Avatars Avatars { get; }

        public Guild? Guild { get; private set => setProperty(ref field, value); }

        public Picture Emblem => guilds.Emblems.GetPicture(Guild?.PublicGuildProfile.Emblem);

        public string GuildName => Guild?.Name ?? "";

        public GuildLevelText Level => new(Guild);

        /// <summary>In the order of the quest. Replaced after each change.</summary>
        public IReadOnlyList<GuildQuestTaskUI.VM> TaskVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>For the guild.</summary>
        public string XP => $"+{MathF.Round((quests.CurrentGuildQuest?.RewardGuildXP ?? 0) * GuildQuestRewardModifier)}";

        /// <summary>For each member, when the whole quest is done.</summary>
        public IReadOnlyList<RewardConfig> Rewards => [.. quests.CurrentGuildQuest?.Reward?.SplitIntoSingularConfigs() ?? []];

        /// <summary>Factor for all rewards, from an improvement of the guild.</summary>
        public float GuildQuestRewardModifier => guilds.MyGuild?.QuestRewardModifier ?? 1;

        public bool IsCompleted => quests.CurrentGuildQuest?.IsFinished == true;

        public bool ShowCollectQuestRewardButton => quests.CanClaimQuestReward;

        /// <summary>Whether the player has joined too recently to take part.</summary>
        public bool ShowNewMemberOverlay { get; private set => setProperty(ref field, value); }

        /// <summary>Time until the player may take part.</summary>
        public string CooldownTimerText { get; private set => setProperty(ref field, value); } = "";

        public void CompleteQuest() => LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(quests.ClaimQuestReward, views).Forget();

        void Update(GuildQuest? quest)
        {
            ShowNewMemberOverlay = !quests.CanParticipateInQuest;
            TaskVMs = [.. quest?.Tasks.Select(task => new GuildQuestTaskUI.VM(task, quests, GuildQuestRewardModifier)) ?? []];
        }
    }
}
