namespace Brindlefog;

/// <summary>A feature in which something happens while nobody plays.</summary>
public interface IReminderSource
{
    /// <summary>Asked when the player goes away.</summary>
    IEnumerable<Reminder> GetReminders();
}
