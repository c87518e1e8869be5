using Gallery;

namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class ArchivePageLayoutTests
{
    /// <summary>Height by which the boxes of two lines may overlap.</summary>
    const float Closeness = 14;

    /// <summary>Left edge of the right page, and upper edge of its missing corner.</summary>
    const float Spine = 960, Corner = 176;

    [Theory, MemberData(nameof(ReadableTextsTests.Languages), MemberType = typeof(ReadableTextsTests))]
    public void Texts_on_minion_pages_neither_overlap_nor_leave_the_page(string language)
    {
        Sample.Speak(language);
        var game = new TestGame();
        var page = new ArchiveAvatarUI.VM(game.Features.Archive, game.AvatarGenerator, game.Views);
        using var stage = new TestStage { DrawsFrames = false };
        var view = new ArchiveAvatarUI { PinnedTo = Anchors.Fill };
        view.Setup(page);
        stage.Show(view);
        var faults = new List<string>();
        foreach (var avatar in game.Features.Archive.Configs)
        {
            page.ForAvatar(avatar);
            faults.AddRange(FindFaults(view).Select(fault => $"{avatar.Name} at step {avatar.EvolutionLevel}: {fault}"));
            page.ShowSpecialTab();
            faults.AddRange(FindFaults(view).Select(fault => $"{avatar.Name} at step {avatar.EvolutionLevel}, specials: {fault}"));
        }
        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults));
    }

    static IEnumerable<string> FindFaults(Node page)
    {
        var texts = page.FindDescendants<Label>(onlyActive: true).Where(text => text.Text.Length > 0)
            .Select(text => (text.Text, Min: text.LocalToCanvas(text.Bounds.Min), Max: text.LocalToCanvas(text.Bounds.Max)))
            .Where(text => text.Min.X > Spine && text.Max.Y < 930).ToArray();
        foreach (var (index, text) in texts.Index())
        {
            if (text.Min.Y < Corner)
                yield return $"\"{text.Text}\" leaves the paper by {Corner - text.Min.Y:0}";
            foreach (var other in texts.Skip(index + 1))
            {
                var shared = Vector2.Min(text.Max, other.Max) - Vector2.Max(text.Min, other.Min);
                if (shared.X > 2 && shared.Y > Closeness)
                    yield return $"\"{text.Text}\" and \"{other.Text}\" share {shared.Y:0}";
            }
        }
    }
}
