/*
 * Builds a grid with a column for each boss and a row for each mood. Every cell has its own node,
 * because eyes and pose are states of its figure.
 */
namespace Gallery;

/// <summary>The bosses of the guilds, with all their faces in a fight.</summary>
sealed class BossFaces() : Entry("Elements")
{
    const float FigureScale = .216f;

    /// <summary>
    /// Null keeps the eyes that the figure has by default.
    /// </summary>
    static readonly (string Pose, string? Eyes)[] moods =
        [("idle", null), ("idle", "boss_eyes_wide"), ("attack", "boss_eyes_furious"), ("stunned", "boss_eyes_dizzy"), ("sleep", "boss_eyes_shut")];

    public override Node Create()
    {
        var sheet = new Sheet();
        foreach (var (column, name) in Figures.Library.Factions["bosses"].Index())
            foreach (var (row, (pose, eyes)) in moods.Index())
            {
                var boss = new FigureNode(Figures.Find(name)) { Scale = new(FigureScale) };
                if (eyes is not null)
                    boss.Figure.SetPart("eyes", eyes);
                boss.Figure.Play(pose, loops: true);
                // Column 2 in row 1 is at 960, 412.
                sheet.Put(200 + column * 380, 200 + row * 212, boss);
            }
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), sheet] };
    }
}
