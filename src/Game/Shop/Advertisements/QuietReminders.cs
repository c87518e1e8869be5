/*
 * Builds one reminder, whose time in seconds is what remains of the ad-free time when GetReminders
 * is called.
 */
namespace Brindlefog;

/// <summary>The time without advertisements is over.</summary>
public sealed class QuietReminders(Ads ads) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders() =>
    [
        new(Localizer.L(LC.NOTIFICATION_ADS_FREE_TITLE), Localizer.L(LC.NOTIFICATION_ADS_FREE_DESCRIPTION), ads.RemainingAdsFreeDuration.TotalSeconds),
    ];
}
