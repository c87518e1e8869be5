namespace Brindlefog;

/// <summary>A present for each group of ranks, the finest first.</summary>
static class PresentsList
{
    const int Count = 8;

    public static Picture Get(int group) => Pictures.Get($"raids/event-present-{Math.Clamp(group, 0, Count - 1)}");
}
