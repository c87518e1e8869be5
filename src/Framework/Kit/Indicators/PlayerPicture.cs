namespace Brindlefog.Framework;

/// <summary>The picture that a player has chosen: the head of a minion, in a ring or in a frame.</summary>
public sealed class PlayerPicture : Node
{
    const float RingWidth = 5;

    /// <summary>Frames would be a blur below this size.</summary>
    const float MinSizeForFrame = 128;

    /// <summary>Size of the picture in a frame, relative to the frame.</summary>
    const float PictureToFrame = 180 / 284f;

    /// <summary>Diameter of the picture, relative to the width of the head.</summary>
    const float PictureToHead = 1.44f;

    /// <summary>
    /// Indexed by the number of the picture. Saves store it, so the order must stay: the first member of each faction, then the others,
    /// faction by faction.
    /// </summary>
    static readonly (string Head, AvatarFaction Faction)[] heads =
    [
        ("nibknuckle", AvatarFaction.Greenskins), ("filchfur", AvatarFaction.Beasts), ("toastfang", AvatarFaction.Demons),
        ("chipfrost", AvatarFaction.Elementals), ("clatterby", AvatarFaction.Undead),
        .. CreateHeads(AvatarFaction.Greenskins, "pipsling", "dunderpot", "forkbert", "peppernose", "lidwig", "snuffwick", "brothilda", "gerkin"),
        .. CreateHeads(AvatarFaction.Demons, "winkwick", "furnagut", "pokerlot", "popsizzle", "scorchley", "embrassa", "grimkettle"),
        .. CreateHeads(AvatarFaction.Beasts, "hopsnipe", "tonka", "tuskarina", "squillard", "clawdette", "owlbert", "mossback"),
        .. CreateHeads(AvatarFaction.Elementals, "mizzlepuff", "cobblethud", "splashington", "zapperly", "mudwin", "aurorabel", "tectonius"),
        .. CreateHeads(AvatarFaction.Undead, "boohilda", "slabbert", "rattlebottom", "quillian", "nibblesque", "moanfred"),
    ];

    /// <summary>Indexed by the number of the frame. Saves store it, so the order must stay.</summary>
    static readonly string[] frames =
    [
        "wood", "iron", "rope", "cutlery", "sausages", "flames", "cat", "ice", "bandage", "moss", "duck", "lanterns", "portal", "laurel", "jaws", "crown",
    ];

    /// <summary>Parts of a figure that would cover its head.</summary>
    static readonly string[] hiddenSlots = ["arm_left", "arm_right", "hand_left", "hand_right", "weapon", "shadow", "scenery"];

    readonly SKRoundRect clip = new();
    Figure? figure;
    FactionColor colors = FactionColor.Get(AvatarFaction.None);
    Picture? frame;

    public PlayerPicture(float size = 80) => Size = new(size);

    /// <summary>How many pictures there are to choose from.</summary>
    public static int Count => heads.Length;

    public static int FrameCount => frames.Length;

    /// <summary>Null for no picture. An unknown number shows the first one.</summary>
    public int? PictureIndex
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            var (head, faction) = value is not { } number ? ("", AvatarFaction.None) : heads[number >= 0 && number < heads.Length ? number : 0];
            colors = FactionColor.Get(faction);
            figure = value is null ? null : new(Figures.Find(head));
            foreach (var slot in hiddenSlots)
                if (figure is not null && figure.Look.Skeleton.SlotOf(slot) >= 0)
                    figure.SetPart(slot, null);
            Invalidate();
        }
    }

    /// <summary>Null for a plain ring, which small pictures always have. An unknown number shows the first frame.</summary>
    public int? FrameIndex
    {
        get;
        set
        {
            field = value;
            frame = value is { } number && Size.X >= MinSizeForFrame ? Pictures.Get(NameOfFrame(number)) : null;
            Invalidate();
        }
    }

    /// <summary>Shown instead of the head. The caller that sets it must also dispose it.</summary>
    public Picture? Photo { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Whether it is the player's own picture. That one has a golden ring.</summary>
    public bool IsOwn { get; set => SetAndRedraw(ref field, value); }

    /// <summary>The name of a frame's drawing. An unknown number gives the first one.</summary>
    public static string NameOfFrame(int number)
    {
        var index = number >= 0 && number < frames.Length ? number : 0;
        return $"frame/{index:00}-{frames[index]}";
    }

    protected override void OnUpdate()
    {
        // The figure doesn't move, but must be drawn again until it has been rendered.
        if (figure?.Update(0) == true)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var middle = Size.X / 2;
        var radius = frame is null ? middle - 3 - RingWidth : middle * PictureToFrame;
        if (frame is null)
        {
            canvas.DrawCircle(middle, middle, middle, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
            canvas.DrawCircle(middle, middle, middle - 3, Paints.Fill((IsOwn ? Palette.Gold : Palette.Rim).MultiplyAlpha(context.Alpha)));
        }
        var box = SKRect.Create(middle - radius, middle - radius, 2 * radius, 2 * radius);
        clip.SetOval(box);
        canvas.Save();
        canvas.ClipRoundRect(clip, SKClipOperation.Intersect, true);
        canvas.DrawRect(box, Paints.VerticalGradient(colors.SkyTop, colors.SkyBottom, box.Top, box.Bottom, context.Alpha));
        if (Photo is not null)
            Photo.PaintCovering(canvas, box, context.Alpha);
        else if (figure is not null)
            DrawHead(canvas, figure, middle, radius, context.Alpha);
        canvas.Restore();
        if (frame is null)
            canvas.DrawCircle(middle, middle, radius, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), 3));
        else
            frame.Paint(canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
    }

    static (string, AvatarFaction)[] CreateHeads(AvatarFaction faction, params string[] names) => [.. names.Select(name => (name, faction))];

    static void DrawHead(SKCanvas canvas, Figure figure, float middle, float radius, float alpha)
    {
        // The size of a head without its hat.
        var (width, height) = figure.Look.Skeleton.Name switch { "scrapper" => (170, 146), "slinger" => (128, 120), _ => (140, 120) };
        var fractionBelowNeck = figure.Look.Name.ToLowerInvariant() switch { "zapperly" => .42f, "tectonius" => .1f, "lidwig" => .08f, _ => 0 };
        var figureScale = figure.Look.Scale;
        var neck = figure.GetSlotPosition("head");
        canvas.Translate(middle, middle);
        canvas.Scale(2 * radius / (PictureToHead * width * figureScale));
        // The face is a little to the right of the neck.
        canvas.Translate(-neck.X - 6 * figureScale, -neck.Y + height * figureScale * (.5f - fractionBelowNeck));
        figure.Draw(canvas, alpha);
    }
}
