using System.Text.RegularExpressions;

namespace Monkey;

/// <summary>Rules that hold on every screen, in any state of the game.</summary>
static partial class ScreenInvariants
{
    /// <summary>Pixels. In narrower windows texts needn't all be readable.</summary>
    const int LeastWidth = 800;

    /// <summary>
    /// The level on an artefact hangs over the corner of its card, a lesson lights only a part of the screen, the goose pushes the shelf
    /// past behind her, and the trap cupboard sinks below the edge or is covered by the information about a trap.
    /// </summary>
    static readonly string[] rightfullyHidden = [nameof(LevelBadge), "under Spotlight", $"under {nameof(Goose)}", "in Niche"];

    /// <summary>One sentence for each broken rule. Includes faults of controls that are still moving into place.</summary>
    public static IEnumerable<string> FindViolations(TestStage stage)
    {
        foreach (var label in stage.Root.FindDescendants<Label>(onlyActive: true))
            if (label.IsVisibleInTree && Leftovers.IsMatch(label.Text) && label.FindAncestor<TextInput>() is null)
                yield return $"\"{label.Text}\" in {label.FindAncestor<View>()?.Name} is no text for players";
        if (stage.Window.Size.Width < LeastWidth)
            yield break;
        foreach (var fault in TextCheck.FindFaults(stage.Stage, smallest: 0))
            if (!rightfullyHidden.Any(fault.Contains))
                yield return fault;
    }

    /// <summary>Null if the view that is drawn in front is also the top one of the stack.</summary>
    public static string? FindCover(Views views)
    {
        var seen = views.Children.OfType<View>()
            .Where(view => view.Visibility == View.VisibilityState.Visible && view.BoundTo is { } shown && views.IsOnStack(shown))
            .Index().MaxBy(view => (view.Item.ZIndex ?? 0, view.Index)).Item;
        return views.GetTop() is not { } top || seen?.BoundTo == top ? null : $"{seen?.Name ?? "Nothing"} is in front, but it should be {top}";
    }

    /// <summary>A localization key without a text, a placeholder that wasn't filled in, or a number that went wrong.</summary>
    [GeneratedRegex(@"^[a-z0-9]+(_[a-z0-9]+)+$|\{\d|\bNaN\b|∞|^-\d+[smhd]")]
    static partial Regex Leftovers { get; }
}
