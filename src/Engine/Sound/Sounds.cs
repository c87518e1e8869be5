namespace Engine;

/// <summary>Lets any part of the game be heard. Silent until the program has set a player: in tests, mostly.</summary>
public static class Sounds
{
    public static SoundPlayer? Player { get; set; }

    /// <summary>Plays a sound once. Unknown and empty names are silent.</summary>
    public static void Play(string? name) => Player?.Play(name);

    /// <inheritdoc cref="SoundPlayer.Play(string?, float, float)"/>
    public static void Play(string? name, float nearness, float side) => Player?.Play(name, nearness, side);
}
