/*
 * Presents a guild quest task: its localized texts, score, reward and claim state. Values are
 * computed on each read from the task and the quest service, which also receives the claim.
 */
namespace Brindlefog;

public sealed partial class GuildQuestTaskUI
{
    /// <param name="rewardModifier">Factor for the reward.</param>
    public sealed class VM(GuildQuestTask task, GuildQuestService quests, float rewardModifier) : ViewModel
    {
        /// <summary>Numbers from here on are shortened, for example to 100k.</summary>
        const int MinShortenedNumber = 100_000;

        public string Name => Localizer.L($"{Key}_title");

        public string Description => Localizer.LocalizeFormatted($"{Key}_description", FormatNumber(task.RequiredScore));

        public RewardConfig RewardConfig => task.Reward;

        public float GuildQuestRewardModifier => rewardModifier;

        public string ScoreText => $"{FormatNumber(task.CurrentScore)} / {FormatNumber(task.RequiredScore)}";

        /// <summary>
        /// Without the cast, integer division would give 0 for 50 of 200 instead of 0.25.
        /// </summary>
        public float Progress => (float)task.CurrentScore / task.RequiredScore;

        public bool WasClaimed => task.IsFinished && quests.HasClaimedTaskReward(task.TaskID);

        /// <summary>
        /// An unfinished task is neither claimable nor claimed; a finished one is exactly one of
        /// the two.
        /// </summary>
        public bool IsClaimable => task.IsFinished && !WasClaimed;

        /// <summary>
        /// Invariant lower case keeps the key independent of the player's culture.
        /// </summary>
        string Key => $"guild_quest_task_{task.TrackedStatistic.ToLowerInvariant()}";

        public void ClaimReward() => quests.ClaimTaskReward(task.TaskID);

        static string FormatNumber(int number) =>
            number < MinShortenedNumber ? Stringonicer.FormatNumberWithoutUnits(number) : Stringonicer.FormatNumberWithUnits(number);
    }
}
