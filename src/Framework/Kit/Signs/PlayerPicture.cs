/*
 * Draws a round player picture as layered circles: an ink disc, a coloured ring, then a gradient
 * and a figure's head clipped to a hole, and an ink line over the clipped edge. Setting Number
 * builds the figure and takes off the parts that would cover the head. OnUpdate asks for a redraw
 * when the figure reports a change, and OnDraw leaves the placing of the head to DrawHead.
 */
namespace Brindlefog.Framework;

/// <summary>The picture that a player has chosen: the head of a minion in a ring.</summary>
public sealed class PlayerPicture : Node
{
    const float Rim = 5;

    /// <summary>By the number of the picture.</summary>
    static readonly string[] heads =
    [
        "nibknuckle", "filchfur", "toastfang", "chipfrost", "clatterby", "pipsling", "dunderpot", "forkbert", "peppernose", "lidwig",
        "snuffwick", "brothilda", "gerkin", "winkwick", "furnagut", "pokerlot", "popsizzle", "scorchley", "embrassa", "grimkettle",
        "hopsnipe", "tonka", "tuskarina", "squillard", "clawdette", "owlbert", "mossback", "mizzlepuff", "cobblethud", "splashington",
        "zapperly", "mudwin", "aurorabel", "tectonius", "boohilda", "slabbert", "rattlebottom", "quillian", "nibblesque", "moanfred",
    ];

    /// <summary>What would be in the way.</summary>
    static readonly string[] hidden = ["arm_left", "arm_right", "hand_left", "hand_right", "weapon", "shadow", "scenery"];

    readonly SKRoundRect hole;
    Figure? figure;

    public PlayerPicture(float size = 80)
    {
        Size = new(size);
        // The radius exceeds half the side, so it is cut down to a circle: at size 80 the square
        // starts at 8, is 64 wide and gets radius 32. OnDraw takes its circles from Size, so both
        // match only while Size stays as set here.
        hole = new(SKRect.Create(3 + Rim, 3 + Rim, size - 6 - 2 * Rim, size - 6 - 2 * Rim), size / 2);
    }

    /// <summary>None for nobody.</summary>
    public int? Number
    {
        get;
        set
        {
            if (field == value && figure is not null)
                return;
            field = value;
            // A number outside the list, negative ones included, falls back to the first head.
            figure = value is null ? null : new(Figures.Find(heads.ElementAtOrDefault(value.Value) ?? heads[0]));
            foreach (var slot in hidden)
                if (figure is not null && figure.Look.Build.SlotOf(slot) >= 0)
                    figure.Wear(slot, null);
            Invalidate();
        }
    }

    /// <summary>A golden ring: it is the player's own.</summary>
    public bool IsOwn { get; set => SetLook(ref field, value); }

    protected override void OnUpdate()
    {
        if (figure?.Update(0) == true)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var radius = Size.X / 2;
        canvas.DrawCircle(radius, radius, radius, Paints.Fill(Palette.Ink.Faded(context.Alpha)));
        canvas.DrawCircle(radius, radius, radius - 3, Paints.Fill((IsOwn ? Palette.Gold : Palette.Rim).Faded(context.Alpha)));
        canvas.Save();
        canvas.ClipRoundRect(hole, SKClipOperation.Intersect, true);
        canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Downwards(Palette.PanelTop, Palette.Rim, 0, Size.Y, context.Alpha));
        if (figure is not null)
            DrawHead(canvas, figure, radius, context.Alpha);
        // Also undoes the translation and scale that DrawHead leaves on the canvas.
        canvas.Restore();
        canvas.DrawCircle(radius, radius, radius - 3 - Rim, Paints.Stroke(Palette.Ink.Faded(context.Alpha), 3));
    }

    static void DrawHead(SKCanvas canvas, Figure figure, float radius, float alpha)
    {
        // How large a head is without its hat.
        var (width, height) = figure.Look.Build.Name switch { "scrapper" => (170, 146), "slinger" => (128, 120), _ => (140, 120) };
        // Moves the centre of the view from half a head above the neck towards the neck: .42
        // leaves .08 of the height.
        var lower = figure.Look.Name.ToLowerInvariant() switch { "zapperly" => .42f, "tectonius" => .1f, "lidwig" => .08f, _ => 0 };
        var unit = figure.Look.Scale;
        var neck = figure.PlaceOf("head");
        canvas.Translate(radius, radius);
        // The head's width fills 1/1.44 of the picture, about 56 of 80 units. The next translation
        // is therefore in the figure's own units.
        canvas.Scale(2 * radius / (1.44f * width * unit));
        canvas.Translate(-neck.X - 6 * unit, -neck.Y + height * unit * (.5f - lower));
        figure.Draw(canvas, alpha);
    }
}
