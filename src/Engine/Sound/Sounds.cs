namespace Engine;

/// <summary>Plays sounds from any part of the game. Silent while no player is set, as in most tests.</summary>
public static class Sounds
{
    public static SoundPlayer? Player { get; set; }

    /// <summary>Unknown and empty names are silent.</summary>
    public static void Play(string? name) => Player?.Play(name);

    /// <inheritdoc cref="SoundPlayer.Play(string?, float, float)"/>
    public static void Play(string? name, float volume, float pan) => Player?.Play(name, volume, pan);
}
