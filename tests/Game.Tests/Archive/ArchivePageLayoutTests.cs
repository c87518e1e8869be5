/*
 * Looks for layout errors on the minion pages of the archive in each language that the theory
 * supplies. One view is filled with one avatar after another, and FindLayoutErrors measures the
 * labels of the normal and the special tab without drawing a frame. Errors are collected and
 * reported together at the end, so a single run shows the full extent of a problem.
 */
using Gallery;

namespace Brindlefog.Tests;

/// <summary>
/// xUnit does not run classes of one collection in parallel, so their tests don't load different
/// languages at the same time.
/// </summary>
[Collection(TextsFixture.Name)]
public sealed class ArchivePageLayoutTests
{
    /// <summary>Height by which the boxes of two lines may overlap.</summary>
    const float MaxOverlap = 14;

    /// <summary>Left and upper edge of the right page, and the upper edge of its missing corner.</summary>
    const float PageLeft = 960, PageTop = 930, Corner = 176;

    [Theory, MemberData(nameof(ReadableTextsTests.Languages), MemberType = typeof(ReadableTextsTests))]
    public void Texts_on_minion_pages_neither_overlap_nor_leave_the_page(string language)
    {
        Sample.LoadTexts(language);
        var game = new TestGame();
        var page = new ArchiveAvatarUI.VM(game.Features.Archive, game.AvatarGenerator, game.Views);
        using var stage = new TestStage { DrawsFrames = false };
        var view = new ArchiveAvatarUI { PinnedTo = Anchors.Fill };
        view.Setup(page);
        stage.Show(view);
        var errors = new List<string>();
        foreach (var avatar in game.Features.Archive.Configs)
        {
            page.ForAvatar(avatar);
            errors.AddRange(FindLayoutErrors(view).Select(error => $"{avatar.Name} at step {avatar.EvolutionLevel}: {error}"));
            page.ShowSpecialTab();
            errors.AddRange(FindLayoutErrors(view).Select(error => $"{avatar.Name} at step {avatar.EvolutionLevel}, specials: {error}"));
        }
        Assert.True(errors.Count == 0, string.Join(Environment.NewLine, errors));
    }

    static IEnumerable<string> FindLayoutErrors(Node page)
    {
        // Labels of a hidden tab are skipped, and so are empty ones, texts on the left page and
        // texts that reach above the page.
        var texts = page.FindDescendants<Label>(onlyActive: true).Where(text => text.Text.Length > 0)
            .Select(text => (text.Text, Min: text.LocalToCanvas(text.Bounds.Min), Max: text.LocalToCanvas(text.Bounds.Max)))
            .Where(text => text.Min.X > PageLeft && text.Max.Y < PageTop).ToArray();
        foreach (var (index, text) in texts.Index())
        {
            // Canvas y points up, so Min is the lower edge: a text starting at 170 leaves the
            // paper by 6.
            if (text.Min.Y < Corner)
                yield return $"\"{text.Text}\" leaves the paper by {Corner - text.Min.Y:0}";
            // Skipping the texts up to this one reports a pair only once.
            foreach (var other in texts.Skip(index + 1))
            {
                // The size of the shared area, negative on an axis where the boxes are apart.
                // Boxes from 100 to 140 and from 120 to 160 share 20, which is more than the 14
                // allowed.
                var overlap = Vector2.Min(text.Max, other.Max) - Vector2.Max(text.Min, other.Min);
                if (overlap.X > 2 && overlap.Y > MaxOverlap)
                    yield return $"\"{text.Text}\" and \"{other.Text}\" overlap by {overlap.Y:0}";
            }
        }
    }
}
