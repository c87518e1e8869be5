namespace Brindlefog;

public sealed partial class MyGuildQuestUI
{
    /// <summary>What the guild does together, and what everybody gets for it.</summary>
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly GuildQuestService quests;
        readonly IViews views;

        public VM(GuildService guilds, Avatars avatars, IViews views)
        {
            (this.guilds, quests, this.views, Avatars) = (guilds, guilds.QuestService, views, avatars);
            follow(quests, its => Update(its.CurrentGuildQuest));
            follow(quests.NewMemberTimer, its => CooldownTimerText = Stringonicer.FormatTimerUnit(its.TimeUntilFinished));
            follow(guilds, its => Guild = its.MyGuild);
        }

        public Avatars Avatars { get; }

        public Guild? Guild { get; private set => setProperty(ref field, value); }

        public Picture Emblem => guilds.Emblems.Draw(Guild?.PublicGuildProfile.Emblem);

        public string GuildName => Guild?.Name ?? "";

        public GuildLevelText Level => new(Guild);

        /// <summary>In the order of the quest. New ones whenever somebody has done something.</summary>
        public IReadOnlyList<GuildQuestTaskUI.VM> TaskVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>What the guild gets.</summary>
        public string XP => $"+{MathF.Round((quests.CurrentGuildQuest?.RewardGuildXP ?? 0) * GuildQuestRewardModifier)}";

        /// <summary>What each member gets for all of it.</summary>
        public IReadOnlyList<RewardConfig> Rewards => [.. quests.CurrentGuildQuest?.Reward?.SplitIntoSingularConfigs() ?? []];

        /// <summary>The guild may have bargained for more.</summary>
        public float GuildQuestRewardModifier => guilds.MyGuild?.QuestRewardModifier ?? 1;

        public bool IsCompleted => quests.CurrentGuildQuest?.IsFinished == true;

        public bool ShowCollectQuestRewardButton => quests.CanClaimQuestReward;

        /// <summary>The player is too new to take part.</summary>
        public bool ShowNewMemberOverlay { get; private set => setProperty(ref field, value); }

        /// <summary>How long that lasts.</summary>
        public string CooldownTimerText { get; private set => setProperty(ref field, value); } = "";

        public void CompleteQuest() => LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(quests.ClaimQuestReward, views).Forget();

        void Update(GuildQuest? quest)
        {
            ShowNewMemberOverlay = !quests.CanParticipateInQuest;
            TaskVMs = [.. quest?.Tasks.Select(task => new GuildQuestTaskUI.VM(task, quests, GuildQuestRewardModifier)) ?? []];
        }
    }
}
