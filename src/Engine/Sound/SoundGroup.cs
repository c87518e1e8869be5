namespace Engine;

/// <summary>Sounds with a common volume, which also follows that of the parent group.</summary>
public sealed class SoundGroup(string name, SoundGroup? parent = null)
{
    /// <summary>In decibels. At this volume and below nothing is heard.</summary>
    public const float Silence = -80;

    public string Name { get; } = name;

    /// <summary>0 is the original loudness.</summary>
    public float Decibels
    {
        get;
        set
        {
            field = float.IsNaN(value) ? Silence : Math.Clamp(value, Silence, 20);
            OwnLoudness = field <= Silence ? 0 : MathF.Pow(10, field / 20);
        }
    }

    /// <summary>Linear, including all parent groups.</summary>
    internal float Loudness => OwnLoudness * (parent?.Loudness ?? 1);

    float OwnLoudness { get; set; } = 1;
}
