namespace Gallery;

/// <summary>The fourth day in a row: one quest is collected, one is done, the others have begun.</summary>
sealed class DailyQuestBoard() : Entry("Screens")
{
    public override Node Create() => Open((model, index) =>
    {
        if (index == 0)
            model.ClaimQuestReward(0);
    }, index => index < 2 ? 1 : index * .18f);

    /// <param name="use">Called with the index of each quest, for example to collect its reward.</param>
    /// <param name="getProgress">Gets the progress of the quest with this index, from 0 to 1.</param>
    /// <param name="days">Days since the player's first start.</param>
    public static Node Open(Action<DailyQuests, int> use, Func<int, float> getProgress, int days = 10)
    {
        var shell = new SampleShell(save: Save(days));
        var model = shell.Features.DailyQuests;
        foreach (var (index, quest) in model.ActiveQuests.Index())
        {
            quest.Track(quest.DailyQuestType, (int)(quest.Goal * getProgress(index)));
            use(model, index);
        }
        shell.Features.Save.Rewards.CurrencyRewards.Clear();
        shell.Features.Save.Rewards.ShardRewards.Clear();
        model.Update();
        return shell.Show(shell.Home(), new DailyQuestsUI.VM(model, shell.Features.Avatars, shell.Views));
    }

    static SaveData Save(int days)
    {
        var save = new SampleShell().Features.Save;
        var today = GameTime.ToUnixTime(DateTime.UtcNow.Date);
        save.DailyQuests.CreatedAt = today - days * DailyQuests.DAY_DURATION;
        save.DailyQuests.CurrentDayEndTime = today;
        save.DailyQuests.LastCompletionRewardCollectedDay = today - DailyQuests.DAY_DURATION;
        save.DailyQuests.CompletionRewardTier = 2;
        return save;
    }
}

/// <summary>All six quests are collected, and the lantern can be lit.</summary>
sealed class DailyQuestsDone() : Entry("Screens")
{
    public override Node Create() => DailyQuestBoard.Open((model, index) => model.ClaimQuestReward(index), _ => 1);
}

/// <summary>The first week has its own rewards, and no theme yet.</summary>
sealed class DailyQuestsFirstWeek() : Entry("Screens")
{
    public override Node Create() => DailyQuestBoard.Open((_, _) => { }, _ => 0, days: 3);
}
