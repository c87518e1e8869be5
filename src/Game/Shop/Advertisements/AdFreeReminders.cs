namespace Brindlefog;

/// <summary>Reminds the player when the ad-free time is over.</summary>
public sealed class AdFreeReminders(Ads ads) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders() => ads.IsAdsFreeForever ? [] :
    [
        new(Localizer.L(LC.NOTIFICATION_ADS_FREE_TITLE), Localizer.L(LC.NOTIFICATION_ADS_FREE_DESCRIPTION), ads.RemainingAdsFreeDuration.TotalSeconds),
    ];
}
