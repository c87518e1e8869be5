namespace Brindlefog;

/// <summary>The sign and the text colour of a league.</summary>
public sealed record LeagueDisplaySettings(Picture Icon, SKColor Color)
{
    /// <summary>From the lowest league to the highest.</summary>
    static readonly SKColor[] colors = [new(0xff5f9fc4), new(0xff8a93b0), new(0xff4f9e4a), new(0xff2f63b0), new(0xffc7902a)];

    /// <param name="league">From 0 (lowest). Clamped to the existing leagues.</param>
    public static LeagueDisplaySettings Get(int league)
    {
        var index = Math.Clamp(league, 0, colors.Length - 1);
        return new(Pictures.Get($"arena/league-{index}"), colors[index]);
    }
}
