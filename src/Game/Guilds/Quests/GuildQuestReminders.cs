namespace Brindlefog;

/// <summary>Reminds the player that the guild is working on a quest.</summary>
public sealed class GuildQuestReminders(GuildService guilds) : IReminderSource
{
    const double Hour = 3600;
    const double Day = 24 * Hour;

    public IEnumerable<Reminder> GetReminders()
    {
        if (guilds.QuestService.CurrentGuildQuest is null or { IsFinished: true })
            return [];
        // Independent of the quest, because it has no deadline. Their order doesn't matter.
        double[] delays = [2 * Hour, 16 * Hour, 180 * Day, 6 * Day];
        return delays.Select(delay => new Reminder(
            Localizer.L(LC.NOTIFICATION_GUILD_QUEST_NEAR_END_TITLE), Localizer.L(LC.NOTIFICATION_GUILD_QUEST_NEAR_END_DESCRIPTION), delay));
    }
}
