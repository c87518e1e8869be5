namespace Brindlefog;

/// <summary>A reward of a mission, in dark letters for a note.</summary>
public sealed class MissionRewardUI : Row
{
    public MissionRewardUI(RewardCurrencyConfig reward) : base(10) => Children =
    [
        new Icon(reward.Currency, 52),
        new DynamicFont(FontStyle.Title3)
        {
            FontSize = 36, Color = Palette.Ink, HasOutline = false, Text = Stringonicer.MakePreciseNumberString(reward.TotalAmount),
        },
    ];
}
