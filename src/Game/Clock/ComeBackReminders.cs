/*
 * Supplies the same message at five fixed delays, from 15 minutes to 120 days, worded according to
 * whether the tutorial is complete.
 */
namespace Brindlefog;

/// <summary>Reminds players who stay away that the minions miss them.</summary>
public sealed class ComeBackReminders(Func<bool> isTutorialComplete) : IReminderSource
{
    const double Hour = 3600;
    const double Day = 24 * Hour;

    public IEnumerable<Reminder> GetReminders()
    {
        var (title, text) = isTutorialComplete()
            ? (LC.NOTIFICATION_REMINDER_TITLE, LC.NOTIFICATION_REMINDER_DESCRIPTION)
            : (LC.NOTIFICATION_TUTORIAL_TITLE, LC.NOTIFICATION_TUTORIAL_DESCRIPTION);
        // In any order.
        double[] delays = [Hour / 4, Hour, Day, 120 * Day, 5 * Day];
        // Select is lazy: the texts are translated during enumeration, but the tutorial state is
        // read at the call.
        return delays.Select(delay => new Reminder(Localizer.L(title), Localizer.L(text), delay));
    }
}
