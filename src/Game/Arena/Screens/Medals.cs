namespace Brindlefog;

/// <summary>The medals for the first three ranks.</summary>
static class Medals
{
    const int Count = 3;

    /// <summary>Null for all other ranks.</summary>
    public static Picture? Find(int? rank) => rank is >= 1 and <= Count ? Pictures.Get($"ranks/medal-{rank}") : null;
}
