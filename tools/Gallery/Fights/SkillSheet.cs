/*
 * Lays out pairs of still pictures, one pair for every known kind of skill on the page. Create
 * photographs them in parallel, waits for all, and then fills the grid on its own thread. The
 * sealed classes differ just in their page number.
 */
using System.Collections.Concurrent;

namespace Gallery;

/// <summary>All kinds of skills, 60 on a page: the user on the left, the effect on the right.</summary>
abstract class SkillSheet(int page) : Entry("Fights")
{
    const int Columns = 10, Rows = 6;

    public override double ScreenshotDelay => 0;

    public override Node Create()
    {
        // Up to four threads write here at once. The grid reads by kind, so the order in which
        // duels finish doesn't matter.
        var pictures = new ConcurrentDictionary<ActionType, (SKImage, SKImage)>();
        // Page 1 skips 60 kinds and takes the next 60. A page past the end is empty.
        ActionType[] kinds = [.. Enum.GetValues<ActionType>().Where(ActionFactory.IsKnown).Skip(page * Columns * Rows).Take(Columns * Rows)];
        // Each duel has its own stage and thread.
        Parallel.ForEach(kinds, new ParallelOptions { MaxDegreeOfParallelism = 4 }, kind => pictures[kind] = SkillDuel.Photograph(kind));
        var sheet = new Sheet();
        for (var i = 0; i < kinds.Length; i++)
        {
            // Ten cells of 192 by six of 180 fill 1920 by 1080. Index 13 lands at (576, 180).
            var (left, top) = (i % Columns * 192f, i / Columns * 180f);
            var (cast, hit) = pictures[kinds[i]];
            sheet.Put(left + 2, top + 2, new Image(Picture.FromImage(cast)) { Size = new(93, 150), Fit = PictureFit.Cover });
            sheet.Put(left + 97, top + 2, new Image(Picture.FromImage(hit)) { Size = new(93, 150), Fit = PictureFit.Cover });
            sheet.Write(left + 96, top + 172, $"{kinds[i]}", 17);
        }
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), sheet] };
    }
}

sealed class SkillsOne() : SkillSheet(0);

sealed class SkillsTwo() : SkillSheet(1);

sealed class SkillsThree() : SkillSheet(2);

/// <summary>
/// Four pages hold 240 kinds; more would need another class.
/// </summary>
sealed class SkillsFour() : SkillSheet(3);
