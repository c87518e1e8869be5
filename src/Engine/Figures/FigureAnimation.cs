namespace Engine;

/// <summary>An animation of one skeleton: the joints of each moving slot over time.</summary>
public sealed class FigureAnimation
{
    readonly Key[]?[] keys;

    internal FigureAnimation(string name, float length, float peak, bool loops, Key[]?[] keys)
    {
        Name = name;
        Length = length;
        Peak = peak;
        Loops = loops;
        this.keys = keys;
    }

    public string Name { get; }

    /// <summary>Seconds of one pass at normal speed.</summary>
    public float Length { get; }

    /// <summary>Seconds until the decisive moment: the blow lands, the projectile leaves the hand, the magic goes off.</summary>
    public float Peak { get; }

    public bool Loops { get; }

    internal FigureAnimation WithName(string name) => new(name, Length, Peak, Loops, keys);

    /// <summary>Writes the joints at this time. Slots without keys keep their value.</summary>
    internal void Sample(float time, Span<JointTransform> joints)
    {
        for (var slot = 0; slot < keys.Length; slot++)
        {
            if (keys[slot] is { } track)
                joints[slot] = Sample(track, time);
        }
    }

    static JointTransform Sample(Key[] track, float time)
    {
        if (time <= track[0].Time)
            return track[0].Joint;
        for (var i = 1; i < track.Length; i++)
        {
            ref readonly var next = ref track[i];
            if (time > next.Time)
                continue;
            ref readonly var previous = ref track[i - 1];
            var progress = (time - previous.Time) / (next.Time - previous.Time);
            return JointTransform.Lerp(previous.Joint, next.Joint, Ease.SmoothStep(progress));
        }
        return track[^1].Joint;
    }

    internal readonly record struct Key(float Time, JointTransform Joint);
}
