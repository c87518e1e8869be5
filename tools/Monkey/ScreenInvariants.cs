using System.Text.RegularExpressions;

namespace Monkey;

/// <summary>Rules that hold on every screen, in any state of the game.</summary>
static partial class ScreenInvariants
{
    /// <summary>Pixels. In narrower windows some texts may be too small or covered.</summary>
    const int MinWidth = 800;

    /// <summary>
    /// Parts of messages about texts that may be covered. The level of an artefact sticks out of its card, a lesson darkens most of the
    /// screen, the goose walks in front of the shelf, and the trap cupboard moves out of the window or is covered by the information about a
    /// trap. An open list covers what lies behind it, and the shop's counter covers goods that are scrolled to the left.
    /// </summary>
    static readonly string[] expectedFaults =
    [
        nameof(LevelBadge), "covered by Spotlight", $"covered by {nameof(Goose)}", "in Niche", "in Choice and ", $"covered by {nameof(CurrencyPill)}",
        $"in {nameof(CurrencyPill)} overlap",
    ];

    /// <summary>One sentence for each broken rule. Includes faults of controls that are still moving into place.</summary>
    public static IEnumerable<string> FindViolations(TestStage stage)
    {
        foreach (var label in stage.Root.FindDescendants<Label>(onlyActive: true))
            if (label.IsVisibleInTree && UnfinishedText.IsMatch(label.Text) && label.FindAncestor<TextInput>() is null)
                yield return $"\"{label.Text}\" in {label.FindAncestor<View>()?.Name} is no text for players";
        if (stage.Window.Size.Width < MinWidth)
            yield break;
        foreach (var fault in TextCheck.FindFaults(stage.Stage, minFontSize: 0))
            if (!expectedFaults.Any(fault.Contains))
                yield return fault;
    }

    /// <summary>Null if the view that is drawn in front is also the top one of the stack.</summary>
    public static string? CheckFrontView(Views views)
    {
        var front = views.Children.OfType<View>()
            .Where(view => view.Visibility == View.VisibilityState.Visible && view.BoundTo is { } shown && views.IsOnStack(shown))
            .Index().MaxBy(view => (view.Item.ZIndex ?? 0, view.Index)).Item;
        return views.GetTop() is not { } top || front?.BoundTo == top ? null : $"{front?.Name ?? "Nothing"} is in front, but it should be {top}";
    }

    /// <summary>A localization key without a text, a placeholder that wasn't filled in, or a number that went wrong.</summary>
    [GeneratedRegex(@"^[a-z0-9]+(_[a-z0-9]+)+$|\{\d|\bNaN\b|∞|^-\d+[smhd]")]
    static partial Regex UnfinishedText { get; }
}
