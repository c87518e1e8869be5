namespace Brindlefog;

/// <summary>One picture of a present for each range of ranks, starting with the best.</summary>
static class PresentsList
{
    const int Count = 8;

    public static Picture Get(int group) => Pictures.Get($"raids/event-present-{Math.Clamp(group, 0, Count - 1)}");
}
