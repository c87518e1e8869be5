namespace Brindlefog;

public sealed partial class DailyQuestsUI
{
    /// <summary>Today's list, and the rewards for days in a row.</summary>
    [VMView<DailyQuestsUI>]
    public sealed class VM : QuestListVM
    {
        readonly DailyQuests model;

        public VM(DailyQuests dailyQuests, Avatars avatars, IViews views) : base(dailyQuests, avatars, views)
        {
            model = dailyQuests;
            observe(model.EventTimer, its => TimerText = Stringonicer.FormatTimerUnit(its.TimeUntilFinished));
        }

        /// <summary>Time until the next list.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>In the order of the quests.</summary>
        public IReadOnlyList<DailyQuestRewardParameters> QuestRewardParameters { get; private set => setProperty(ref field, value); } = [];

        /// <summary>One for each day in a row.</summary>
        public IReadOnlyList<DailyQuestRewardParameters> CompletionRewardParameters { get; private set => setProperty(ref field, value); } = [];

        /// <summary>None in the player's first week, and on days for which every quest fits.</summary>
        public DailyQuestTag Theme { get; private set => setProperty(ref field, value); }

        public void ClaimQuestReward(int index)
        {
            model.ClaimQuestReward(index);
            Celebrate();
        }

        public void ClaimCompletionReward()
        {
            model.ClaimCompletionReward();
            Celebrate();
        }

        protected override void Refresh()
        {
            Theme = model.IsFirstWeek || model.CurrentThemeDay == DailyQuestTag.All ? DailyQuestTag.None : model.CurrentThemeDay;
            QuestRewardParameters =
            [
                .. model.ActiveQuests.Select((quest, index) => new DailyQuestRewardParameters(
                    model.QuestRewards[index],
                    IsToday: true,
                    model.StateOf(index),
                    quest.Progress,
                    quest.Goal,
                    DailyQuestTexts.DescriptionOf(quest),
                    DailyQuestTexts.TitleOf(quest))),
            ];
            CompletionRewardParameters =
            [
                .. model.CompletionRewards.Select(
                    (reward, tier) => new DailyQuestRewardParameters(reward, tier == model.CompletionRewardTier, model.StateOfDay(tier))),
            ];
        }
    }
}

/// <summary>One of today's quests, or one of the days in a row, with its reward.</summary>
public sealed record DailyQuestRewardParameters(
    RewardConfig RewardData, bool IsToday, DailyQuestRewardState RewardState, int CurrentProgress = 0, int CurrentGoal = 0,
    string Description = "", string Name = "");
