namespace Brindlefog;

/// <summary>The first three of a ranking have a medal in place of a number.</summary>
static class Medals
{
    const int Count = 3;

    /// <summary>None for everybody else.</summary>
    public static Picture? Find(int? rank) => rank is >= 1 and <= Count ? Pictures.Get($"ranks/medal-{rank}") : null;
}
