namespace Brindlefog;

public sealed partial class WeeklyQuestsUI
{
    /// <summary>The event, and after its end the rewards that can still be taken.</summary>
    [VMView<WeeklyQuestsUI>]
    public sealed class VM : QuestListVM
    {
        readonly WeeklyQuests model;

        public VM(WeeklyQuests weeklyQuests, Avatars avatars, IViews views) : base(weeklyQuests, avatars, views)
        {
            model = weeklyQuests;
            observe(model.EventTimer, its => ShowTime(its.TimeUntilFinished));
        }

        /// <summary>Time until the event ends, or until the next one.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>A localization key.</summary>
        public string Name { get; private set => setProperty(ref field, value); } = "";

        /// <summary>A localization key.</summary>
        public string Description { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The minion on the stage. Its shards are the last reward.</summary>
        public AvatarConfig? Minion { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the event has ended, so that only rewards can be taken.</summary>
        public bool IsOver { get; private set => setProperty(ref field, value); }

        public string ProgressText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Index of the current step; the last one if all are complete.</summary>
        public int CurrentStage { get; private set; }

        /// <summary>Progress of the current step, from 0 to 1.</summary>
        public float StageProgress { get; private set; }

        /// <summary>One for each step. Set last, so that subscribers can read the progress.</summary>
        public IReadOnlyList<WeeklyQuestRewardData> Rewards { get; private set => setProperty(ref field, value); } = [];

        public void TakeReward(int step)
        {
            model.TakeReward(step);
            Celebrate();
        }

        /// <summary>Closes the screen when the event ends, or when the next one begins.</summary>
        void ShowTime(int seconds)
        {
            TimerText = Stringonicer.FormatTimerUnit(seconds);
            if (seconds < 1)
                Close();
        }

        protected override void Refresh()
        {
            if (model.CurrentQuestType == WeeklyQuestType.NONE)
                return;
            (Name, Description) = WeeklyQuestTexts.Of(model.CurrentQuestType);
            IsOver = model.State != WeeklyQuestState.QuestActive;
            if (IsOver)
                Description = LC.WEEKLYQUEST_POPUP_DESCRIPTION;
            Minion = model.Phases[^1].RewardData.AvatarBoni is [var shards, ..] ? Avatars.GetConfig(shards.ShardId) : null;
            ProgressText = Stringonicer.MakeFancyNumberString(model.CurrentAmount);

            var lastStep = model.Phases.Count - 1;
            CurrentStage = 0;
            while (CurrentStage < lastStep && model.CurrentAmount >= model.TargetOf(CurrentStage))
                CurrentStage++;
            var start = CurrentStage > 0 ? model.TargetOf(CurrentStage - 1) : 0;
            StageProgress = Math.Clamp((float)(model.CurrentAmount - start) / Math.Max(1, model.TargetOf(CurrentStage) - start), 0, 1);
            Rewards = [.. model.Phases.Select((phase, step) => new WeeklyQuestRewardData(phase.RewardData, model.TargetOf(step), model.StateOf(step)))];
        }
    }
}

/// <summary>What a step shows.</summary>
/// <param name="Target">The total for this step and all before it.</param>
public sealed record WeeklyQuestRewardData(RewardConfig RewardData, int Target, WeeklyQuestRewardState State);
