namespace Brindlefog;

public sealed partial class WeeklyQuestsUI
{
    /// <summary>The event, or what can still be taken after it.</summary>
    [VMView<WeeklyQuestsUI>]
    public sealed class VM : QuestListVM
    {
        readonly WeeklyQuests model;

        public VM(WeeklyQuests weeklyQuests, Avatars avatars, IViews views) : base(weeklyQuests, avatars, views)
        {
            model = weeklyQuests;
            follow(model.EventTimer, its => ShowTime(its.TimeUntilFinished));
        }

        /// <summary>Until the event ends, or until the next one.</summary>
        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The key of the title.</summary>
        public string Name { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The key of the task.</summary>
        public string Description { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Who waits on the stage.</summary>
        public AvatarConfig? Minion { get; private set => setProperty(ref field, value); }

        /// <summary>Nobody can climb any more, only take what was reached.</summary>
        public bool IsOver { get; private set => setProperty(ref field, value); }

        public string ProgressText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Which step is being climbed; the last one when all are.</summary>
        public int CurrentStage { get; private set; }

        /// <summary>How much of that step is done, from 0 to 1.</summary>
        public float StageProgress { get; private set; }

        /// <summary>All about the steps. It changes after the progress.</summary>
        public IReadOnlyList<WeeklyQuestRewardData> Rewards { get; private set => setProperty(ref field, value); } = [];

        public void TakeReward(int phase)
        {
            model.TakeReward(phase);
            Celebrate();
        }

        /// <summary>When something begins or ends, whoever looks is led home.</summary>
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

            var last = model.Phases.Count - 1;
            for (CurrentStage = 0; CurrentStage < last && model.CurrentAmount >= model.TargetOf(CurrentStage);)
                CurrentStage++;
            var start = CurrentStage > 0 ? model.TargetOf(CurrentStage - 1) : 0;
            StageProgress = Math.Clamp((float)(model.CurrentAmount - start) / Math.Max(1, model.TargetOf(CurrentStage) - start), 0, 1);
            Rewards = [.. model.Phases.Select((phase, place) => new WeeklyQuestRewardData(phase.RewardData, model.TargetOf(place), model.StateOf(place)))];
        }
    }
}

/// <summary>What a step shows.</summary>
/// <param name="Target">How much must be done for it and all before it.</param>
public sealed record WeeklyQuestRewardData(RewardConfig RewardData, int Target, WeeklyQuestRewardState State);
