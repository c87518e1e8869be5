namespace Engine;

/// <summary>The slots for the parts of a figure, their hierarchy and their animations.</summary>
public sealed class Skeleton
{
    /// <summary>The parent of a slot that stands on the ground.</summary>
    internal const int Ground = -1;

    /// <summary>A single body without animations, used if no skeleton can be read.</summary>
    internal static readonly Skeleton Placeholder = new(
        "lump", ["body"], [Ground], offsets: [new(0, -50)], restPoses: [default], parts: [null], drawOrder: [0], animations: []);

    /// <summary>Degrees that the head nods per unit that the eyes look up or down.</summary>
    const float HeadDegreesPerGazeUnit = 1.1f;

    /// <summary>Slots that never reach beyond the others.</summary>
    static readonly string[] innerSlots = ["eyes", "mouth", "missile"];

    readonly string[] slots;
    readonly int eyes, head;
    readonly int[] parents;
    readonly Vector2[] offsets;
    readonly Dictionary<string, FigureAnimation> animations;

    /// <param name="slots">Names, parents before children.</param>
    /// <param name="parents">The index of each slot's parent, or <see cref="Ground"/>.</param>
    /// <param name="offsets">From the pivot of the parent to that of the slot.</param>
    internal Skeleton(
        string name, string[] slots, int[] parents, Vector2[] offsets, RestPose[] restPoses, string?[] parts, int[] drawOrder,
        Dictionary<string, FigureAnimation> animations)
    {
        Name = name;
        this.slots = slots;
        this.parents = parents;
        this.offsets = offsets;
        this.animations = animations;
        RestPoses = restPoses;
        Parts = parts;
        DrawOrder = drawOrder;
        ShadowSlot = SlotOf("shadow");
        SolidSlots = [.. drawOrder.Where(slot => slot != ShadowSlot)];
        (eyes, head) = (SlotOf("eyes"), SlotOf("head"));
        OutlinedSlots =
        [
            // Slots behind the shadow are scenery, which gets no outline.
            .. drawOrder
                .SkipWhile(slot => ShadowSlot >= 0 && slot != ShadowSlot)
                .Where(slot => slot != ShadowSlot && !innerSlots.Contains(slots[slot]))
        ];
    }

    public string Name { get; }

    public IReadOnlyList<string> Slots => slots;

    public IReadOnlyCollection<FigureAnimation> Animations => animations.Values;

    /// <summary>The default stance.</summary>
    internal RestPose[] RestPoses { get; }

    /// <summary>The default parts, such as the shadow.</summary>
    internal string?[] Parts { get; }

    /// <summary>Indices of the slots, from back to front.</summary>
    internal int[] DrawOrder { get; }

    /// <summary><see cref="DrawOrder"/> without the shadow.</summary>
    internal int[] SolidSlots { get; }

    /// <summary>The slots that make up the outline of the figure.</summary>
    internal int[] OutlinedSlots { get; }

    /// <summary>The slot of the shadow, or -1. Colour effects leave it as it is.</summary>
    internal int ShadowSlot { get; }

    /// <summary>The index of a slot, or -1.</summary>
    public int SlotOf(string name) => Array.IndexOf(slots, name);

    public FigureAnimation? Find(string animation) => animations.GetValueOrDefault(animation);

    /// <summary>Moves the eyes and turns the head on top of the animation.</summary>
    internal void ApplyGaze(Span<JointTransform> joints, Vector2 gaze)
    {
        if (gaze == Vector2.Zero)
            return;
        if (eyes >= 0)
            joints[eyes] = joints[eyes] with { X = joints[eyes].X + gaze.X, Y = joints[eyes].Y + gaze.Y };
        if (head >= 0)
            joints[head] = joints[head] with { Rotation = joints[head].Rotation + gaze.Y * HeadDegreesPerGazeUnit };
    }

    /// <summary>
    /// Calculates the placements of all slots. Children inherit position and rotation of their parent. Its scale only moves their pivots.
    /// </summary>
    internal void Place(ReadOnlySpan<RestPose> restPoses, ReadOnlySpan<JointTransform> joints, Span<Placement> placements)
    {
        for (var slot = 0; slot < slots.Length; slot++)
        {
            var parent = parents[slot] == Ground ? new Placement(Vector2.Zero, 0, Vector2.One) : placements[parents[slot]];
            ref readonly var rest = ref restPoses[slot];
            ref readonly var joint = ref joints[slot];
            var offset = (offsets[slot] + new Vector2(rest.X + joint.X, rest.Y + joint.Y)) * parent.Scale;
            var (sine, cosine) = MathF.SinCos(parent.Rotation * (MathF.PI / 180));
            placements[slot] = new Placement(
                parent.Position + new Vector2(offset.X * cosine - offset.Y * sine, offset.X * sine + offset.Y * cosine),
                parent.Rotation + rest.Rotation + joint.Rotation,
                new Vector2(joint.ScaleX, joint.ScaleY));
        }
    }
}
