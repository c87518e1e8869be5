namespace Brindlefog;

/// <summary>A feature in which something happens while the player is away.</summary>
public interface IReminderSource
{
    /// <summary>Called when the player leaves.</summary>
    IEnumerable<Reminder> GetReminders();
}
