using System.Text.RegularExpressions;

namespace Monkey;

/// <summary>What holds on every screen, in whatever state the game is.</summary>
static partial class ScreenLaws
{
    /// <summary>Pixels. In narrower windows nobody promises that all can be read.</summary>
    const int LeastWidth = 800;

    /// <summary>
    /// A coin with a level hangs over the corner of its card, a lesson lights only a part of the screen, the goose has the shelf pushed
    /// by behind her, and the cupboard with the traps sinks below the edge, or stands behind what is told of one of them.
    /// </summary>
    static readonly string[] rightfullyHidden = [nameof(LevelBadge), "under Spotlight", $"under {nameof(Goose)}", "in Niche"];

    /// <summary>A sentence for each law that is broken. What still moves into its place may be among them.</summary>
    public static IEnumerable<string> FindFaults(TestStage stage)
    {
        foreach (var label in stage.Root.FindBelow<Label>(onlyActive: true))
            if (label.IsShown && Leftovers.IsMatch(label.Text) && label.FindAbove<TextInput>() is null)
                yield return $"\"{label.Text}\" in {label.FindAbove<View>()?.Name} is no text for players";
        if (stage.Window.Size.Width < LeastWidth)
            yield break;
        foreach (var fault in TextCheck.FindFaults(stage.Stage, smallest: 0))
            if (!rightfullyHidden.Any(fault.Contains))
                yield return fault;
    }

    /// <summary>What the eye sees on top is what the game takes for it.</summary>
    public static string? FindCover(Views views)
    {
        var seen = views.Children.OfType<View>()
            .Where(view => view.Visibility == View.VisibilityState.Visible && view.BoundTo is { } shown && views.IsOnStack(shown))
            .Index().MaxBy(view => (view.Item.Order ?? 0, view.Index)).Item;
        return views.GetTop() is not { } top || seen?.BoundTo == top ? null : $"{seen?.Name ?? "Nothing"} lies on top, and not {top}";
    }

    /// <summary>The key of a text that is missing, a number that nobody has filled in or that went wrong.</summary>
    [GeneratedRegex(@"^[a-z0-9]+(_[a-z0-9]+)+$|\{\d|\bNaN\b|∞|^-\d+[smhd]")]
    static partial Regex Leftovers { get; }
}
