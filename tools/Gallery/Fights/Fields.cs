/*
 * Shows a small live world for each background, in rows of four.
 */
namespace Gallery;

/// <summary>The eight battlefields side by side, with their animations.</summary>
sealed class Fields() : Entry("Fights")
{
    public override Node Create()
    {
        // Makes a field 470.4 by 264.6, which fits the spacing of 480 by 290.
        const float Scale = .245f;
        var sheet = new Sheet();
        foreach (var (i, background) in Enum.GetValues<Backgrounds>().Index())
        {
            var window = new Node { Size = new(1920, 1080), ClipsChildren = true, Children = [new BattleWorld(background)] };
            // Field 5 is in column 1 of row 1, at 5 + 480 = 485 and 240 + 290 = 530. The outer
            // node has the scaled size, while the window inside keeps its full size and is scaled
            // as a whole.
            sheet.Put(5 + i % 4 * 480, 240 + i / 4 * 290, new Node { Size = new Vector2(1920, 1080) * Scale, Children = [window] });
            window.LayoutScale = Scale;
        }
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), sheet] };
    }
}
