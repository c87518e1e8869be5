namespace Engine;

/// <summary>One of the skeletons: its slots, how they hang on each other, and the animations made for it.</summary>
public sealed class Build
{
    /// <summary>The parent of a slot that stands on the ground, whatever the figure does.</summary>
    internal const int Ground = -1;

    /// <summary>Where there is no other: a body that stands there and does nothing.</summary>
    internal static readonly Build Lump = new("lump", ["body"], [Ground], [new(0, -50)], [default], [null], [0], []);

    /// <summary>How far the head nods for each unit that the eyes look up or down.</summary>
    const float DegreesWithGaze = 1.1f;

    /// <summary>These never reach beyond the others.</summary>
    static readonly string[] inside = ["eyes", "mouth", "missile"];

    readonly string[] slots;
    readonly int eyes, head;
    readonly int[] parents;
    readonly Vector2[] offsets;
    readonly Dictionary<string, FigureAnimation> animations;

    /// <param name="slots">Names, parents before children.</param>
    /// <param name="parents">The index of the slot on which each one hangs, or <see cref="Ground"/>.</param>
    /// <param name="offsets">The way from the pivot of the parent to the own pivot.</param>
    internal Build(string name, string[] slots, int[] parents, Vector2[] offsets, Rest[] rests, string?[] parts, int[] drawOrder, Dictionary<string, FigureAnimation> animations)
    {
        Name = name;
        this.slots = slots;
        this.parents = parents;
        this.offsets = offsets;
        this.animations = animations;
        Rests = rests;
        Parts = parts;
        DrawOrder = drawOrder;
        Shadow = SlotOf("shadow");
        Solid = [.. drawOrder.Where(slot => slot != Shadow)];
        (eyes, head) = (SlotOf("eyes"), SlotOf("head"));
        Outlined = [.. drawOrder.SkipWhile(slot => Shadow >= 0 && slot != Shadow).Where(slot => slot != Shadow && !inside.Contains(slots[slot]))];
    }

    public string Name { get; }

    public IReadOnlyList<string> Slots => slots;

    public IReadOnlyCollection<FigureAnimation> Animations => animations.Values;

    /// <summary>The stance, where a figure has none of its own.</summary>
    internal Rest[] Rests { get; }

    /// <summary>What everybody of this build wears, such as the shadow.</summary>
    internal string?[] Parts { get; }

    internal int[] DrawOrder { get; }

    /// <summary>The same without the shadow.</summary>
    internal int[] Solid { get; }

    /// <summary>The slots that make the shape of the figure.</summary>
    internal int[] Outlined { get; }

    /// <summary>The slot that lies on the ground and takes no part in what happens to the figure, or -1.</summary>
    internal int Shadow { get; }

    /// <summary>The index of a slot, or -1.</summary>
    public int SlotOf(string name) => Array.IndexOf(slots, name);

    public FigureAnimation? Find(string animation) => animations.GetValueOrDefault(animation);

    /// <summary>Turns eyes and head towards something, on top of what they do.</summary>
    internal void Gaze(Span<Joint> joints, Vector2 gaze)
    {
        if (gaze == Vector2.Zero)
            return;
        if (eyes >= 0)
            joints[eyes] = joints[eyes] with { X = joints[eyes].X + gaze.X, Y = joints[eyes].Y + gaze.Y };
        if (head >= 0)
            joints[head] = joints[head] with { Rotation = joints[head].Rotation + gaze.Y * DegreesWithGaze };
    }

    /// <summary>Puts all slots in place. Children follow the position and the turn of their parent; its scale only moves their pivots.</summary>
    internal void Place(ReadOnlySpan<Rest> rests, ReadOnlySpan<Joint> joints, Span<Placement> placements)
    {
        for (var slot = 0; slot < slots.Length; slot++)
        {
            var parent = parents[slot] == Ground ? new Placement(Vector2.Zero, 0, Vector2.One) : placements[parents[slot]];
            ref readonly var rest = ref rests[slot];
            ref readonly var joint = ref joints[slot];
            var way = (offsets[slot] + new Vector2(rest.X + joint.X, rest.Y + joint.Y)) * parent.Scale;
            var (sine, cosine) = MathF.SinCos(parent.Rotation * (MathF.PI / 180));
            placements[slot] = new Placement(
                parent.Position + new Vector2(way.X * cosine - way.Y * sine, way.X * sine + way.Y * cosine),
                parent.Rotation + rest.Rotation + joint.Rotation,
                new Vector2(joint.ScaleX, joint.ScaleY));
        }
    }
}
