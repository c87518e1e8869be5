namespace Engine;

/// <summary>Sounds that are turned up and down together, and with the group above.</summary>
public sealed class SoundGroup(string name, SoundGroup? parent = null)
{
    /// <summary>At this volume and below nothing is heard.</summary>
    public const float Silence = -80;

    public string Name { get; } = name;

    /// <summary>0 is as loud as written.</summary>
    public float Decibels
    {
        get;
        set
        {
            field = float.IsNaN(value) ? Silence : Math.Clamp(value, Silence, 20);
            OwnLoudness = field <= Silence ? 0 : MathF.Pow(10, field / 20);
        }
    }

    /// <summary>Linear, together with all groups above.</summary>
    internal float Loudness => OwnLoudness * (parent?.Loudness ?? 1);

    float OwnLoudness { get; set; } = 1;
}
